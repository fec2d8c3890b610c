import { useCurrency } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import { DetailScreen, dayMonthYear, paddedId, RecordSummary, SectionTitle } from '../../ui';
import { TradedItem } from '../list/TradedItem';
import { saleTotal } from '../money';

/** One saved return with its items. */
export function SalesReturnScreen() {
  const currency = useCurrency();
  const salesReturn = useAppSelector((state) => state.salesReturns.activeSalesReturn);
  return (
    <DetailScreen title="Sales Return" kind="salesReturn" record={salesReturn}>
      {({ salesReturnId, salesReturnItems = [], returnReason, returnCreatedAt }) => (
        <>
          <RecordSummary
            icon="account-cash-outline"
            code={`Return • ${paddedId(salesReturnId)}`}
            codeNote={`Items • ${salesReturnItems.length}`}
            amount={`${currency} ${saleTotal(salesReturnItems)}`}
            facts={[`Reason • ${returnReason}`, `Return on • ${dayMonthYear(returnCreatedAt)}`]}
          />
          <SectionTitle style={{ marginTop: 8 }}>Returned Items</SectionTitle>
          {salesReturnItems.map((line) => (
            <TradedItem
              key={line.salesReturnItemId}
              code={`SROI • ${paddedId(line.salesReturnItemId)}`}
              line={line}
            />
          ))}
        </>
      )}
    </DetailScreen>
  );
}
