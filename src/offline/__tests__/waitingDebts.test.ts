import type { Sale } from '../../state/records';
import { setWaitingDebts } from '../../state/slices/offlineSlice';
import { setSales } from '../../state/slices/saleSlice';
import { store } from '../../state/store';
import { queueRow } from '../testing/queueRow';
import { selectWaitingDebts, waitingDebts } from '../waitingDebts';

test("another user's sale is owed once, whether or not the service has it", () => {
  const body = { customerId: 7, saleItems: [{ itemTotal: 29 }] } as ReturnType<
    typeof queueRow
  >['body'];
  const rows = [5, 6, 6].map((userId, place) =>
    queueRow(`AB-${place}`, { userId, body, madeOffline: true, wasSent: true }),
  );
  store.dispatch(setWaitingDebts(waitingDebts(rows, ({ userId }) => userId === 5)));
  store.dispatch(setSales([{ saleId: 1 }, { saleId: 2, saleClientId: 'ab-2' }] as Sale[]));
  expect(selectWaitingDebts(store.getState())).toMatchObject([
    { cents: 2900, isInDoubt: true },
    { cents: 2900, isInDoubt: false, othersSaleId: 'ab-1' },
  ]);
});
