import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useCurrency } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  DetailScreen,
  dayMonthYear,
  paddedId,
  RecordSummary,
  returnReasonLabel,
  SectionTitle,
  shortRecordTotal,
  useReadNow,
} from '../../ui';
import { TradedItem } from '../list/TradedItem';

/** One saved return with its items. */
export function SalesReturnScreen() {
  const currency = useCurrency();
  const salesReturn = useAppSelector((state) => state.salesReturns.activeSalesReturn);
  useReadNow(useAppDataLoader().loadSalesReturns);
  const lines = salesReturn?.salesReturnItems ?? [];
  return (
    <DetailScreen title="Sales Return" kind="salesReturn" record={salesReturn}>
      {({ salesReturnId, returnReason, returnCreatedAt }) => (
        <>
          <RecordSummary
            icon="account-cash-outline"
            code={`Return • ${paddedId(salesReturnId)}`}
            codeNote={`Items • ${lines.length}`}
            amount={shortRecordTotal(lines, currency)}
            facts={[
              `Reason • ${returnReasonLabel(returnReason)}`,
              `Return on • ${dayMonthYear(returnCreatedAt)}`,
            ]}
          />
          <SectionTitle style={{ marginTop: 8 }}>Returned Items</SectionTitle>
          {lines.map((line) => (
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
