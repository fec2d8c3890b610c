import { Button } from 'react-native-paper';
import { offlineRef } from '../../offline/offlineSales';
import { runSync } from '../../offline/sender';
import { waitingList } from '../../offline/waitingList';
import { logFailure } from '../../platform/log';
import { finiteNumber, roundToCents } from '../../state/money';
import { useCurrency } from '../../state/openStore';
import type { Sale, SaleItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  DetailScreen,
  FieldError,
  Muted,
  paddedId,
  RecordLine,
  RecordSummary,
  SectionTitle,
  saleCustomerName,
  saleDateTime,
  showMessage,
  useAppNavigation,
} from '../../ui';
import { salePaymentText } from '../list/SaleCard';
import { SaleStatusPills } from '../list/SaleStatusPills';
import { saleTotal } from '../money';

/** One sale with its lines. */
export function SaleScreen() {
  const sale = useAppSelector((state) => state.sales.activeSale);
  return (
    <DetailScreen title="Sale" kind="sale" record={sale}>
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
        amount={`${currency} ${saleTotal(lines)}`}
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
        <SoldItem key={line.saleItemId} line={line} currency={currency} />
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

const SoldItem = ({ line, currency }: { line: SaleItem; currency: string }) => (
  <RecordLine
    code={`SOI • ${paddedId(line.saleItemId)}`}
    name={line.businessItemName}
    facts={[
      `Price • ${currency} ${line.itemPrice}`,
      `Qty • ${roundToCents(finiteNumber(line.itemQuantity))} ${line.businessItemMeasurementUnit ?? ''}`,
    ]}
    lastFact={`Discount • ${currency} ${line.itemDiscount}`}
    total={`${currency} ${line.itemTotal}`}
  />
);
