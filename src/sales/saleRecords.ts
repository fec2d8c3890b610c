import type { RecordId } from '../state/ids';
import type { SaleItem, SaleRequestBody } from '../state/records';
import { SALE_METHOD_MOBILE_MONEY } from '../ui';

export const createNewSaleItem = (): SaleItem => ({
  saleItemId: 0,
  saleId: 0,
  businessItemId: '',
  businessItemName: '',
  businessItemMeasurementUnit: '',
  itemQuantity: 0,
  itemPrice: 0,
  itemDiscount: 0,
  itemTaxCode: '',
  itemTaxRate: 0,
  itemTaxAmount: 0,
  itemTotal: 0,
});

type BlankSale = Omit<
  SaleRequestBody,
  'clientSaleId' | 'customerId' | 'mobileMoneyProviderId' | 'soldAt' | 'madeOffline'
>;

export const createNewSale = (): BlankSale => ({
  storeId: 0,
  saleId: '',
  saleType: '',
  paymentMethod: '',
  amountPaid: '',
  amountPaidAt: '',
  saleItems: [],
  saleMadeBy: 0,
  saleMadeByPerson: '',
  saleCreatedAt: '',
  saleUpdatedAt: '',
  saleDeletedAt: '',
});

/** An id that the service can know: a whole number above 0. */
export function recordId(value: unknown): number | null {
  if (value == null || typeof value === 'boolean') return null;
  const id = Number(value);
  return Number.isInteger(id) && id > 0 ? id : null;
}

/** What the cart doesn't tell. */
type FilledElsewhere =
  | 'saleId'
  | 'saleType'
  | 'saleMadeBy'
  | 'saleMadeByPerson'
  | 'saleCreatedAt'
  | 'saleUpdatedAt'
  | 'saleDeletedAt'
  | 'soldAt'
  | 'madeOffline';

type GivenIds = Record<'customerId' | 'mobileMoneyProviderId', RecordId | null>;

/** All else must be given, so that nothing of a sale is lost between the cart and the service. */
type SaleBodyInput = GivenIds & Required<Omit<SaleRequestBody, FilledElsewhere | keyof GivenIds>>;

/** The body that makes the sale. Ids that can't be real are left out instead of being sent. */
export function buildSaleBody(
  blank: BlankSale,
  { customerId, mobileMoneyProviderId, ...sale }: SaleBodyInput,
): SaleRequestBody {
  const customer = recordId(customerId);
  const provider =
    sale.paymentMethod === SALE_METHOD_MOBILE_MONEY ? recordId(mobileMoneyProviderId) : null;
  return {
    ...blank,
    ...sale,
    saleType: 'physical',
    ...(customer !== null && { customerId: customer }),
    ...(provider !== null && { mobileMoneyProviderId: provider }),
  };
}
