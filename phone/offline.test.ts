import {
  addItem,
  answerAlert,
  chooseStore,
  endApp,
  isSeen,
  practice,
  press,
  salesMade,
  sees,
  setInFront,
  setOnline,
  signIn,
  startApp,
  startSelling,
  waitUntil,
} from './app';
import { phone } from './device';

async function sell(item: string) {
  await addItem(item);
  await press('Finish');
  await press('Complete Sale');
  await sees('Sale saved on this phone');
  await press('New sale');
}

test('records each sale once that the line, and then Android, cut short', async () => {
  startApp();
  await signIn();
  await chooseStore();
  await startSelling();
  const before = await salesMade();
  await practice('faults', { path: '/store/*/sales/make', kind: 'answer-lost' });
  await sell('Toothpaste');
  setOnline(false);
  await sell('Washing Powder');
  await endApp();

  startApp();
  await chooseStore();
  await sees(/^Sale • OFF-/);
  setOnline(true);
  await waitUntil(() => !isSeen(/^Sale • OFF-/));
  expect(await salesMade()).toBe(before + 2);
});

test.each([
  { store: 'Chilenje Mini Mart', title: 'Your last sale is saved' },
  // Here it may not wait.
  { store: 'Kamwala Hardware', title: 'An earlier sale went through' },
])('tells in $store of a sale that was on its way when Android ended the app', async (told) => {
  await endApp();
  startApp();
  await chooseStore(told.store);
  await startSelling();
  await press('Item');
  await press(/^Reorder/);
  await press('Finish');
  const before = await salesMade();
  phone.slowAnswers = /sales\/make/;
  await press('Complete Sale');
  await waitUntil(async () => (await salesMade()) > before);
  await endApp();
  phone.slowAnswers = null;

  startApp();
  await chooseStore(told.store);
  await answerAlert(told.title, 'OK');
  expect(await salesMade()).toBe(before + 1);
});

test('tells of a sale that ended behind another app, unless the cashier came back to see it', async () => {
  const sellBehind = async () => {
    await startSelling();
    await press('Item');
    await press(/^Reorder/);
    await press('Finish');
    await practice('faults', { path: '/store/*/sales/make', kind: 'delay', ms: 1000 });
    await press('Complete Sale');
    setInFront(false);
    await waitUntil(() => isSeen('Sale complete'));
  };
  await endApp();
  startApp();
  await chooseStore();
  await sellBehind();
  setInFront(true);
  await press('New sale');
  await press('Back');
  await sellBehind();
  await endApp();
  setInFront(true);

  startApp();
  await chooseStore();
  await answerAlert('Your last sale is saved', 'OK');
  expect(phone.alert).toBeNull();
});
