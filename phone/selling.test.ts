import {
  addItem,
  answerAlert,
  back,
  canPress,
  chooseStore,
  isSeen,
  practice,
  press,
  redrawApp,
  salesMade,
  sees,
  setInFront,
  signIn,
  startApp,
  startSelling,
  type,
  waitUntil,
} from './app';
import { phone } from './device';

// One cashier's day: each test begins at the till where the one before has left it.
beforeAll(async () => {
  startApp();
  await signIn();
  await chooseStore();
});

test('sells and prints', async () => {
  await startSelling();
  await addItem('Washing Powder');
  await press('Finish');
  await type('Amount paid', '60');
  await press('Complete Sale');
  await sees('Sale complete');
  await press('Print receipt');
  await waitUntil(() => phone.startedApps.length > 0);
  expect(phone.startedApps).toMatchObject([{ packageName: 'doz.orazuruzovir.uzuzaze' }]);
  await press('New sale');
  await sees('No items yet');
});

test('sells a cart once although Android draws the app anew in the middle of its sale', async () => {
  const before = await salesMade();
  await addItem('Toothpaste');
  await press('Finish');
  phone.slowAnswers = /sales\/make/;
  await press('Complete Sale');
  await waitUntil(async () => (await salesMade()) > before);
  await redrawApp();
  await startSelling();
  await press('Finish');
  await sees(/^An earlier request for the same thing/);
  expect(canPress('Complete Sale')).toBe(false);
  phone.slowAnswers = null;
  await answerAlert('Sale complete', 'OK');
  back();
  await sees('No items yet');
  expect(await salesMade()).toBe(before + 1);
});

test('goes back from the checkout to the stores', async () => {
  await addItem('Toothpaste');
  await press('Finish');
  await sees('Complete Sale');
  back();
  await sees('Finish');
  back();
  await sees('Overview');
  // Another app comes in front before this one gets to the key.
  setInFront(false);
  back();
  await sees('Overview');
  expect(phone.alert).toBeNull();
  setInFront(true);
  await sees('Overview');
  expect(phone.alert).not.toBeNull();
  await redrawApp();
  await answerAlert('Hold on!', 'Exit Store');
  await press('Menu of Chilenje Mini Mart');
  await sees('Archive');
  back();
  await waitUntil(() => !isSeen('Archive'));
  expect(phone.timesLeft).toBe(0);
});

test('asks again about a sale that got no answer, where Android has put the question away', async () => {
  // Reports its sales to the tax authority, so none may wait on the phone.
  await chooseStore('Kamwala Hardware');
  await startSelling();
  await press('Item');
  await press(/^Reorder/);
  await press('Finish');
  const before = await salesMade();
  await practice('faults', { path: '/store/*/sales/make', kind: 'answer-lost' });
  await press('Complete Sale');
  await sees("Couldn't reach the server");
  await redrawApp();
  await startSelling();
  await press('Finish');
  await press('Try again');
  await answerAlert('Sale complete', 'OK');
  back();
  await sees('No items yet');
  expect(await salesMade()).toBe(before + 1);
});
