import { idAsNumber } from '../../state/ids';
import type { PurchasesReturn } from '../../state/records';
import { paddedId } from '../../ui';

const NO_PURCHASE = 'No purchase';
export const NO_SUPPLIER = 'No supplier';

type Named = Partial<PurchasesReturn> | null | undefined;

/** The id when it can be a record's, else nothing. */
export const realId = (id: Parameters<typeof idAsNumber>[0]): number | null => {
  const number = idAsNumber(id);
  return number !== null && number > 0 ? number : null;
};

const returnPurchaseText = (made: Named): string => {
  const id = realId(made?.purchaseId);
  return id === null ? NO_PURCHASE : `Purchase ${paddedId(id)}`;
};

/** Nothing for a supplier that is known by its id alone. */
const returnSupplierText = (made: Named): string | null =>
  made?.supplierName?.trim() || (realId(made?.supplierId) === null ? NO_SUPPLIER : null);

export const returnCenterText = (made: Named): string | null =>
  made?.storageCenterName?.trim() || null;

/** "Purchase 00042 • Zambezi Traders". */
export const returnOriginText = (made: Named): string =>
  [returnPurchaseText(made), returnSupplierText(made)].filter(Boolean).join(' • ');
