import type { Sale, SaleQueueRow } from '../../state/records';
import { withUnsentSales } from '../list/unsentSales';

const row = (clientSaleId: string) =>
  ({
    clientSaleId,
    storeId: 1,
    status: 'waiting',
    localSale: { saleId: 0, saleClientId: clientSaleId },
  }) as SaleQueueRow;

test('a sale that the service has recorded without its answer coming is listed once', () => {
  const recorded = { saleId: 7, saleClientId: 'ab-1' } as Sale;
  const listed = withUnsentSales([recorded], [row('AB-1'), row('ab-2')], 1);
  expect(listed.map(({ saleClientId }) => saleClientId)).toEqual(['ab-2', 'ab-1']);
});
