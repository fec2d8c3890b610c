/*
 * Checks the rules for assistants' names: how they are joined, which typed text is worth sending,
 * which name a sale gets and what a search looks through.
 */
import type { StoreAssistant } from '../../state/records';
import { assistantSearchText, inviteName, nameToSave, ownName, saleMadeByName } from '../names';

/**
 * The spaces around "Mary" are deliberate: the expected "Mary Banda" shows that they are trimmed.
 */
const mary = { firstName: ' Mary ', lastName: 'Banda' };
const assistant = { ...mary, email: 'mary@pembra.test', role: 'Cashier' } as StoreAssistant;

it('writes a name without gaps, and sends only one that differs', () => {
  expect([ownName(mary), ownName({ firstName: 'Mary ' }), ownName({})]).toEqual([
    'Mary Banda',
    'Mary',
    '',
  ]);
  // Text that equals the own name after trimming, or is blank, gives undefined, so no separate
  // name goes with the invitation.
  expect(
    ['Mary Banda ', ' ', undefined, ' Till 1 '].map((typed) => inviteName(typed, mary)),
  ).toEqual([undefined, undefined, undefined, 'Till 1']);
});

it.each([
  ['nothing for somebody without another name', { personnelName: null }, ' ', undefined],
  ['the own name back', { personnelName: 'Till 1', displayName: 'Till 1' }, '', null],
  ['the own name back, as older records tell it', { displayName: 'Till 1' }, '', null],
  ['the shown name as it is', { displayName: 'Till 1' }, ' Till 1 ', undefined],
  ['the own name as a name for the store', { displayName: 'Till 1' }, 'Mary Banda', 'Mary Banda'],
])('saves %s', (_what, has, typed, name) => {
  // In the table, undefined means that nothing is sent, while null is a real change that gives the
  // own name back.
  expect(nameToSave({ ...assistant, ...has }, typed)).toEqual(
    name === undefined ? { changed: false } : { changed: true, name },
  );
});

it("sells under the name of the store's choice", () => {
  // Store "12" is a string yet must match the number 12. Store 13 has a blank name and 14 isn't
  // listed, so both fall back to the own name.
  const stores = [
    { storeId: '12', displayName: ' Till 1 ' },
    { storeId: 13, displayName: ' ' },
  ];
  expect([12, 13, 14].map((id) => saleMadeByName(id, mary, stores))).toEqual([
    'Till 1',
    'Mary Banda',
    'Mary Banda',
  ]);
});

it('is found by every name, the email and the role', () => {
  expect(assistantSearchText(assistant)).toBe('Mary Banda mary@pembra.test Cashier');
  expect(assistantSearchText({ ...assistant, displayName: 'Till 1' })).toMatch(
    /^Till 1 Mary Banda/,
  );
});
