import { useMemo } from 'react';
import { offlineRef } from '../../offline/offlineSales';
import { runSync } from '../../offline/sender';
import { waitingList } from '../../offline/waitingList';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { useCurrency } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { store, useAppSelector } from '../../state/store';
import {
  Button,
  DetailScreen,
  FieldError,
  type FloatingButton,
  hideMessage,
  Muted,
  paddedId,
  RecordSummary,
  SectionTitle,
  saleCustomerName,
  saleDateTime,
  shortRecordTotal,
  showMessage,
  useAppNavigation,
  useReadNow,
} from '../../ui';
import { salePaymentText } from '../list/SaleCard';
import { SaleStatusPills } from '../list/SaleStatusPills';
import { TradedItem } from '../list/TradedItem';
import { asItStands } from '../list/unsentSales';
import { PrinterUpdateDialog } from '../printing/PrinterUpdateDialog';
import { useSaleReceipt } from '../printing/useSaleReceipt';
import { startReturnFromSale } from '../returns/returnLines';

const say = (text: string) => showMessage(text, { ms: 3000, action: 'Close' });

/** One sale with its lines, its receipt and the way to its return. */
export function SaleScreen() {
  const opened = useAppSelector((state) => state.sales.activeSale);
  const sales = useAppSelector((state) => state.sales.sales);
  const rows = useAppSelector((state) => state.offline.rows);
  const sale = useMemo(() => asItStands(opened, sales, rows), [opened, sales, rows]);
  useReadNow(useAppDataLoader().loadSales);
  const receipt = useSaleReceipt(say);
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const sent = sale !== null && !sale.offlineStatus;

  const buttons: FloatingButton[] = [];
  if (sale) {
    buttons.push(
      {
        icon: 'printer',
        label: 'Print Receipt',
        onPress: () => receipt.printReceipt({ sale, sent }),
      },
      {
        icon: 'share-variant',
        label: sent ? 'Share PDF' : 'Available once sent',
        busy: receipt.sharing,
        disabled: !sent,
        onPress: () => void receipt.shareReceipt(sale),
      },
    );
  }
  if (sale && sent) {
    buttons.push({
      icon: 'file-percent-outline',
      label: 'Tax Invoice',
      onPress: () => navigation.navigate('ZraTaxInvoiceScreen', { saleId: sale.saleId }),
    });
  }
  if (sale && sent && canUserDo('salesReturn.create')) {
    buttons.push({
      icon: 'keyboard-return',
      label: 'Return Items',
      onPress: () => {
        hideMessage();
        const nothingLeft = startReturnFromSale(store, sale);
        if (nothingLeft) say(nothingLeft);
        else navigation.navigate('NewSalesReturnScreen');
      },
    });
  }

  return (
    <DetailScreen
      title="Sale"
      kind="sale"
      record={sale}
      buttons={buttons}
      dialogs={<PrinterUpdateDialog {...receipt.promptProps} />}
    >
      {(shown) => <SaleDetails sale={shown} />}
    </DetailScreen>
  );
}

function SaleDetails({ sale }: { sale: Sale }) {
  const currency = useCurrency();
  const lines = sale.saleItems ?? [];
  const madeOffline = !sale.offlineStatus && Number(sale.saleMadeOffline) === 1;
  return (
    <>
      <RecordSummary
        icon="cash-100"
        code={`Sale • ${paddedId(sale.saleId)}`}
        codeNote={`Items • ${lines.length}`}
        amount={shortRecordTotal(lines, currency)}
        facts={[
          `Customer • ${saleCustomerName(sale)}`,
          `Sold by • ${sale.saleMadeByPerson ?? ''}`,
          salePaymentText(sale),
          `Sold on • ${saleDateTime(sale.saleCreatedAt)}`,
        ]}
      >
        {sale.offlineStatus === 'failed' || sale.offlineStatus === 'waiting' ? (
          <SaleStatusPills sale={sale} />
        ) : null}
        {sale.offlineStatus === 'failed' ? <SendAgain sale={sale} /> : null}
        {madeOffline && sale.saleClientId ? (
          <Muted>Offline ref {offlineRef(sale.saleClientId).replace('OFF-', '')}</Muted>
        ) : null}
      </RecordSummary>
      <SectionTitle style={{ marginTop: 8 }}>Sold Items</SectionTitle>
      {lines.map((line) => (
        <TradedItem key={line.saleItemId} code={`SOI • ${paddedId(line.saleItemId)}`} line={line} />
      ))}
    </>
  );
}

function SendAgain({ sale }: { sale: Sale }) {
  const navigation = useAppNavigation();
  const tryAgain = async () => {
    if (!sale.saleClientId) return;
    try {
      await waitingList.retryFailed(sale.saleClientId);
    } catch (error) {
      logFailure('Could not queue the sale again', error);
      showMessage('Phone storage problem. Please try again.');
      return;
    }
    void runSync(true);
    navigation.goBack();
  };
  return (
    <>
      {sale.offlineError ? <FieldError>{sale.offlineError}</FieldError> : null}
      <Button mode="outlined" icon="refresh" onPress={() => void tryAgain()}>
        Try again
      </Button>
    </>
  );
}
