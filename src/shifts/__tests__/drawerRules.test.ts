/*
 * Checks the cash rules of a shift through plain tables of values: the lines from opening to
 * expected cash, the limits on an amount typed for the drawer, and who may pay in, pay out or
 * delete such a transaction. The tests use no mocks and share no state, so a case can be added
 * without touching the others.
 */
import type { Shift } from '../../state/records';
import { cashLines, shownCashLines } from '../cashLines';
import {
  drawerAmountProblem,
  drawerPermissions,
  mayDeleteDrawerTransaction,
  parseDrawerAmount,
} from '../drawer/drawerRules';

it('leads from the opening to the expected cash, or shows the opening cash alone', () => {
  const shift = { shiftOpeningCash: 50, shiftPaidIn: '15.50', shiftExpectedCash: '65.5' } as Shift;
  // Absent fields count as 0 and text becomes a number, so '15.50' gives 15.5. The order is that
  // of cashLines, and the last amount is read from the shift, not added up.
  expect(cashLines(shift).map(({ amount }) => amount)).toEqual([50, 0, 0, 0, 15.5, 0, 65.5]);
  const shown = shownCashLines(cashLines(shift), { ...shift, cashHidden: true });
  expect(shown.map(({ label }) => label)).toEqual(['Opening cash']);
});

it('says what is wrong with an amount for the drawer', () => {
  const more = 'Enter an amount more than 0.';
  const cases: [typed: string, direction: 'in' | 'out', problem: string | null][] = [
    ['12.', 'in', null],
    [' .5 ', 'out', null],
    ['0', 'in', more],
    ['1,000', 'in', null],
    ['1,000', 'out', "The amount can't be more than the cash in the drawer."],
    ['-5', 'in', more],
    ['0.001', 'in', 'Use at most 2 decimal places.'],
    ['100000000', 'out', "The amount can't be more than 99,999,999.99."],
    ['45.10', 'out', null],
    ['45.11', 'out', "The amount can't be more than the cash in the drawer."],
    ['45.11', 'in', null],
  ];
  for (const [typed, direction, problem] of cases) {
    // The typed text stands on both sides so that a failure names its case. With 45.1 in the
    // drawer, '45.10' may go out because it is equal, while '45.11' may come in but not go out.
    expect([typed, drawerAmountProblem(typed, direction, 45.1)]).toEqual([typed, problem]);
  }
  // With null for the cash in the drawer there is nothing to compare with, so the amount refused
  // above passes.
  expect(drawerAmountProblem('45.11', 'out', null)).toBeNull();
  expect(['.5', '1,234', '1.234', ''].map(parseDrawerAmount)).toEqual([0.5, 1234, null, null]);
});

// Own shift, manages, may open, may pay out: pay in, pay out,
// delete a pay in (own row, another's), delete a pay out (own row, another's).
it.each([
  ['YnYY', 'YY YnYn'],
  ['YnYn', 'Yn Ynnn'],
  ['YnnY', 'nY nnYn'],
  ['YYnn', 'nn nnnn'],
  ['nYnn', 'Yn YYnn'],
  ['nYnY', 'YY YYYY'],
  ['nnYY', 'nn nnnn'],
])('gives the drawer rights of %s', (held, expected) => {
  const [isOwnShift = false, canManage = false, canOpen = false, canPayOut = false] = [...held].map(
    (letter) => letter === 'Y',
  );
  const rights = { isOwnShift, canManage, canOpen, canPayOut, shiftOpen: true, online: true };
  const may = drawerPermissions(rights);
  // Gives the answers in the order in/own, in/another's, out/own, out/another's. For 'YnYY' that
  // is YnYn: own rows of both kinds, nobody else's.
  const mayDelete = (['in', 'out'] as const).flatMap((type) =>
    [true, false].map((isOwnTransaction) =>
      mayDeleteDrawerTransaction({ ...rights, isOwnTransaction, type }),
    ),
  );
  const letters = (answers: boolean[]) => answers.map((yes) => (yes ? 'Y' : 'n')).join('');
  expect(`${letters([may.canPayIn, may.canPayOut])} ${letters(mayDelete)}`).toBe(expected);
  // Being offline takes both rights away, whatever the letters grant.
  expect(drawerPermissions({ ...rights, online: false })).toEqual({
    canPayIn: false,
    canPayOut: false,
  });
});
