import { changeDraft, resetDrafts } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { lostByLeaving } from '../useExitStore';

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
  ['a move that was made', { 'centerMove:3': { form: { lines: [] } } }, /^$/],
])('leaving the store names what is lost: %s', (_, drafts, named) => {
  store.dispatch(resetDrafts());
  for (const [name, changes] of Object.entries(drafts))
    store.dispatch(changeDraft({ name, changes }));
  expect(lostByLeaving()).toMatch(named);
});
