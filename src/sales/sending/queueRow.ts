import { saleMadeByName } from '../../assistants/names';
import {
  isoWithOffset,
  isZraStore,
  localDateTime,
  offlineRef,
  withSoldAt,
} from '../../offline/offlineSales';
import type { Sale, SaleQueueRow, SaleRequestBody, Store } from '../../state/records';
import { buildSaleBody, createNewSale } from '../saleRecords';
import type { SaleSubmission } from './submission';

/** The outbox row of a new sale, with every time in it taken from the one moment it was made. */
export function newQueueRow(
  submission: SaleSubmission,
  clientSaleId: string,
  now: Date,
  assistedStores: readonly Store[],
): SaleQueueRow {
  const { store, user, saleItems, amountPaid, paymentMethod } = submission;
  const { customerId, mobileMoneyProviderId } = submission;
  const soldAt = isoWithOffset(now);
  const writtenAt = localDateTime(now);
  const body = withSoldAt(
    buildSaleBody(createNewSale(), {
      storeId: store.storeId,
      saleItems,
      amountPaid,
      paymentMethod,
      amountPaidAt: writtenAt,
      clientSaleId,
      customerId,
      mobileMoneyProviderId,
    }),
    soldAt,
  );
  const localSale: Sale = {
    ...body,
    ...localSaleExtras(body, submission),
    saleId: offlineRef(clientSaleId),
    saleMadeBy: user.id,
    saleMadeByPerson: saleMadeByName(store.storeId, user, assistedStores),
    saleCreatedAt: writtenAt,
    saleClientId: clientSaleId,
    zraReceipt: null,
  };
  return {
    clientSaleId,
    userId: user.id,
    storeId: Number(store.storeId),
    zra: isZraStore(store),
    body,
    soldAt,
    madeOffline: false,
    status: 'sending',
    lastError: null,
    attempts: 0,
    createdAt: now.toISOString(),
    localSale,
  };
}

/** What the lists show of an unsent sale, though the service is told ids alone. */
function localSaleExtras(
  body: Pick<SaleRequestBody, 'mobileMoneyProviderId'>,
  {
    customer,
    mobileMoneyProviderName,
  }: Pick<SaleSubmission, 'customer' | 'mobileMoneyProviderName'>,
): Pick<Sale, 'customer' | 'saleMobileMoneyProviderId' | 'saleMobileMoneyProvider'> {
  const provider = body.mobileMoneyProviderId ?? null;
  return {
    customer,
    saleMobileMoneyProviderId: provider,
    saleMobileMoneyProvider: provider === null ? null : mobileMoneyProviderName,
  };
}
