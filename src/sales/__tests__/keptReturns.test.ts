import { openTestStore } from '../../offline/testing/nodeSqlite';
import { keepReturn, recallReturn } from '../returns/keptReturns';
import { createNewSalesReturn } from '../returns/returnLines';

let mockPhone: Awaited<ReturnType<typeof openTestStore>>;
jest.mock('../../offline/offlineStore', () => ({ offlineStore: async () => mockPhone }));

test('a return that is just being forgotten is not told of again', async () => {
  mockPhone = await openTestStore();
  const sent = { ...createNewSalesReturn(), storeId: 3, saleId: 7 };
  await keepReturn(sent, { sent, idsBefore: [] });
  expect(await recallReturn(sent)).toMatchObject({ sent });
  void keepReturn(sent, undefined);
  expect(await recallReturn(sent)).toBeUndefined();
});
