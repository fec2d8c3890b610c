/*
 * Shows the return held in the state as `activePurchasesReturn`, with its reason, origin and
 * returned items. PurchasesReturnScreen selects the record and passes the loader of the returns to
 * `useReadNow`; DetailScreen then hands the record to ReturnDetails, which formats it and changes
 * nothing.
 */
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useCurrency } from '../../state/openStore';
import type { PurchasesReturn } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  DetailScreen,
  dayMonthYear,
  paddedId,
  plainQuantity,
  RecordLine,
  RecordSummary,
  returnReasonLabel,
  SectionTitle,
  shortRecordTotal,
  useReadNow,
} from '../../ui';
import { returnCenterText, returnOriginText } from '../returns/returnTexts';

/** One return of goods to a supplier. */
export function PurchasesReturnScreen() {
  const purchasesReturn = useAppSelector(
    (state) => state.purchasesReturnsSlice.activePurchasesReturn,
  );
  // The loader is handed over, not called here, and it is the one for the list of returns rather
  // than for this record. What is drawn still comes from `activePurchasesReturn`.
  useReadNow(useAppDataLoader().loadPurchasesReturns);
  return (
    <DetailScreen title="Purchases Return" kind="purchasesReturn" record={purchasesReturn}>
      {(shown) => <ReturnDetails purchasesReturn={shown} />}
    </DetailScreen>
  );
}

function ReturnDetails({ purchasesReturn }: { purchasesReturn: PurchasesReturn }) {
  const currency = useCurrency();
  // Missing items count as none: the summary then says "Items • 0" and the list below its title
  // stays empty.
  const lines = purchasesReturn.purchasesReturnItems ?? [];
  // Worked out ahead of the facts because it decides whether there is one: without a center the
  // "Taken from" entry is the falsy value itself, not a label with nothing behind it.
  const center = returnCenterText(purchasesReturn);
  return (
    <>
      <RecordSummary
        icon="account-cash-outline"
        code={`Purchases Return •  ${paddedId(purchasesReturn.purchasesReturnId)}`}
        codeNote={`Items • ${lines.length}`}
        amount={shortRecordTotal(lines, currency)}
        facts={[
          `Reason • ${returnReasonLabel(purchasesReturn.returnReason)}`,
          returnOriginText(purchasesReturn),
          center && `Taken from • ${center}`,
          `Return On • ${dayMonthYear(purchasesReturn.returnCreatedAt)}`,
        ]}
      />
      <SectionTitle style={{ marginTop: 8 }}>Returned Items</SectionTitle>
      {lines.map((line) => (
        <RecordLine
          key={line.purchasesReturnItemId}
          code={`PROI ${paddedId(line.purchasesReturnItemId)}`}
          name={line.businessItemName}
          facts={[
            `Price ${currency} ${line.itemPrice}`,
            `Quantity ${plainQuantity(line.itemQuantity)} ${line.businessItemMeasurementUnit ?? ''}`,
          ]}
          lastFact={`Discount ${currency} ${line.itemDiscount}`}
          total={shortRecordTotal([line], currency)}
        />
      ))}
    </>
  );
}
