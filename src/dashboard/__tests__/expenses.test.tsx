/*
 * Drives the screens that add, change and delete expenses against the app's real store, with the
 * expense service mocked. Each test presses what a user would and then compares two things: what
 * the screen says and which names the store lists. The setup starts every test with Rent and Fuel
 * listed and Rent active, so a changed list shows what the screen did with the answer.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ExpenseService } from '../../server/services/ExpenseService';
import type { Expense, StoreNavigation } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setActiveExpense, setExpenses } from '../../state/slices/expensesSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen, SCREEN_BEFORE } from '../../ui/testing/renderScreen';
import { AddExpenseScreen } from '../screens/expenses/AddExpenseScreen';
import { EditExpenseScreen } from '../screens/expenses/EditExpenseScreen';
import { ExpenseScreen } from '../screens/expenses/ExpenseScreen';

/**
 * The amount is text here, as in the records, whereas the add screen sends a number.
 */
const expense = (expenseId: number, expenseName: string): Expense => ({
  expenseId,
  storeId: 1,
  expenseName,
  expenseDescription: 'For the shop',
  expenseAmount: '150.00',
  expenseCreatedAt: '2026-03-05 10:00:00',
  expenseUpdatedAt: '2026-03-05 10:00:00',
});
const rent = expense(1, 'Rent');
const fuel = expense(2, 'Fuel');
/**
 * Read from the store at each call, so it can be compared before and after an answer.
 */
const listed = () => store.getState().expenses.expenses.map((row) => row.expenseName);

// The edit and delete tests rely on Rent being active, since nothing else tells those screens
// which expense is meant. The two features stand for the rights to delete and update.
beforeEach(() => {
  const features = ['expense.delete', 'expense.update'];
  store.dispatch(setActiveStore({ storeId: 1, storeName: 'Shop', storeCurrency: 'ZMW' }));
  store.dispatch(setStoreNavigation({ features } as StoreNavigation));
  store.dispatch(setExpenses([rent, fuel]));
  store.dispatch(setActiveExpense(rent));
  jest.spyOn(console, 'error').mockImplementation();
  // Any reading of the list gets these two rows instead of reaching the service. The deletion test
  // therefore can't get its shorter list from here.
  jest
    .spyOn(ExpenseService, 'getExpenses')
    .mockResolvedValue({ success: true, data: { expenses: [rent, fuel] } });
});
afterEach(() => jest.restoreAllMocks());

test('records what was typed, with the thousands that its comma separates', async () => {
  const add = jest
    .spyOn(ExpenseService, 'addExpense')
    .mockResolvedValue({ success: true, data: { expense: expense(3, 'Taxi') } });
  renderScreen('AddExpenseScreen', AddExpenseScreen);
  const save = () => fireEvent.press(screen.getByText('Add Expense'));
  // The first press meets an empty form. It must stop at the check, before the service is called,
  // and leave the form usable for the second press.
  save();
  expect(screen.getByText('Amount is required and must be greater than 0')).toBeTruthy();
  expect(add).not.toHaveBeenCalled();

  fireEvent.changeText(screen.getByLabelText('Expense name'), 'Taxi');
  fireEvent.changeText(screen.getByLabelText('Amount'), '1,500');
  fireEvent.changeText(screen.getByLabelText('Description'), 'Bread and milk');
  save();
  // The screen before comes into view only after the save has gone through, so the call and the
  // list are looked at after this wait.
  expect(await screen.findByText(SCREEN_BEFORE)).toBeTruthy();
  // The second argument is the expense itself. It carries id 0, as the service has yet to number
  // it; the answer's record, with id 3, is what joins the list. The typed '1,500' went out as the
  // number 1500.
  expect(add.mock.calls[0]?.[1]).toMatchObject({ storeId: 1, expenseId: 0, expenseAmount: 1500 });
  expect(listed()).toEqual(['Rent', 'Fuel', 'Taxi']);
});

test('a change that is answered late leaves the expense now on screen alone', async () => {
  // The resolver is kept so that the answer can be given by hand, after the user has moved on to
  // another expense.
  let answer: (changed: Expense) => void = () => {};
  jest.spyOn(ExpenseService, 'updateExpense').mockReturnValue(
    new Promise((resolve) => {
      answer = (changed) => resolve({ success: true, data: { expense: changed } });
    }),
  );
  renderScreen('EditExpenseScreen', EditExpenseScreen);
  fireEvent.press(screen.getByText('Update Expense'));
  // The order matters: Rent's change is sent, Fuel is opened, and only then does the answer for
  // Rent come. Its row in the list must take the new name while Fuel stays active.
  act(() => void store.dispatch(setActiveExpense(fuel)));
  await act(async () => answer({ ...rent, expenseName: 'Rent of March' }));
  expect(listed()).toEqual(['Rent of March', 'Fuel']);
  expect(store.getState().expenses.activeExpense).toEqual(fuel);
});

// The first answer has no success field, so nobody can tell whether the deletion happened, and the
// message says so. The second is a clear refusal, whose own reason is shown. In both cases the row
// stays listed.
test.each([
  [
    'an error page',
    { message: 'Server Error' },
    /^The answer didn't come. The expense may have been deleted/,
  ],
  ['a refusal', { success: false, errors: ['It was paid out.'] }, 'It was paid out.'],
])('%s deletes nothing', async (_, answer, text) => {
  jest.spyOn(ExpenseService, 'deleteExpense').mockResolvedValue(answer);
  renderScreen('ExpenseScreen', ExpenseScreen);
  fireEvent.press(screen.getByLabelText('Delete'));
  // Deleting takes two presses, as the service is called only after the question is confirmed.
  fireEvent.press(await screen.findByText("Yes, I'm sure"));
  expect(await screen.findByText(text)).toBeTruthy();
  expect(listed()).toEqual(['Rent', 'Fuel']);
});

test('takes a deleted expense off the list and goes back', async () => {
  jest.spyOn(ExpenseService, 'deleteExpense').mockResolvedValue({ success: true });
  renderScreen('ExpenseScreen', ExpenseScreen);
  fireEvent.press(screen.getByLabelText('Delete'));
  fireEvent.press(await screen.findByText("Yes, I'm sure"));
  expect(await screen.findByText('Expense Successfully Deleted')).toBeTruthy();
  // The message and the way back needn't come in the same moment, so the screen before is waited
  // for separately.
  await waitFor(() => expect(screen.getByText(SCREEN_BEFORE)).toBeTruthy());
  expect(listed()).toEqual(['Fuel']);
});
