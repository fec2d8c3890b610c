import type { Sale } from '../../state/records';
import { StatusPill } from '../../ui';

/** How an unsent sale stands, or what was odd about one that was made offline. */
export function SaleStatusPills({ sale }: { sale: Sale }) {
  switch (sale.offlineStatus) {
    case 'waiting':
      return <StatusPill icon="cloud-upload-outline" label="Waiting to send" variant="pending" />;
    case 'sending':
      return <StatusPill icon="progress-upload" label="Sending…" variant="neutral" />;
    case 'failed':
      return <StatusPill icon="alert-circle-outline" label="Couldn't send" variant="danger" />;
  }
  return (
    <>
      {Number(sale.saleMadeOffline) === 1 ? (
        <StatusPill icon="wifi-off" label="Made offline" variant="neutral" />
      ) : null}
      {Number(sale.saleStockShortOnSync) === 1 ? (
        <StatusPill icon="alert-outline" label="Stock went below zero" variant="pending" />
      ) : null}
    </>
  );
}
