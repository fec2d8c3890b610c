import { deliveryDraft } from '../../purchasing/deliveries/receivedQuantities';
import type { Purchase } from '../../state/records';
import { changeDraft, resetDrafts } from '../../state/slices/draftsSlice';
import { setPurchases } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';
import { lostByLeaving } from '../useExitStore';

const ORDERED = {
  purchaseId: 6,
  purchaseItems: [{ purchaseItemId: 1, quantity: 5 }],
} as unknown as Purchase;

test.each([
  [
    'a counted delivery',
    { 'delivery:5:1': { texts: { 1: '7' } } },
    / The delivery you have begun /,
  ],
  [
    'a return and a move',
    { returnWithoutPurchase: { lines: [{}] }, 'centerMove:3': { form: { lines: [{}] } } },
    / The return and move you have begun /,
  ],
  [
    'a counted transfer',
    { 'receiveTransfer:4:1=10': { said: {} } },
    / The transfer you have begun /,
  ],
  ['a delivery that is still to come', { [deliveryDraft(ORDERED)]: {} }, / The delivery you /],
  ['a delivery that has arrived since', { 'delivery:6:1=8': {} }, /^$/],
  ['a move that was made', { 'centerMove:3': { form: { lines: [] } } }, /^$/],
])('leaving the store names what is lost: %s', (_, drafts, named) => {
  store.dispatch(setPurchases([ORDERED]));
  store.dispatch(resetDrafts());
  for (const [name, changes] of Object.entries(drafts))
    store.dispatch(changeDraft({ name, changes }));
  expect(lostByLeaving()).toMatch(named);
});
