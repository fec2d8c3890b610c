import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { store } from '../../../state/store';
import { contactRowRules, useReviewedRows } from '..';

const people = contactRowRules({
  code: 'id',
  updateNotAllowed: 'Not yours',
  columns: [{ field: 'name', label: 'Name' }],
});

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

/** Opens the review, as whoever has stepped back does once more. */
function review(draft: string, errorOfBen?: string) {
  const checked = [
    { row: 2, name: 'Ann' },
    { row: 3, name: 'Ben', errors: errorOfBen ? { row: errorOfBen } : {} },
    { row: 4, name: 'Cleo' },
  ];
  const { result, unmount } = renderHook(
    () =>
      useReviewedRows(
        draft,
        () => people.toReviewRows(checked),
        (rows, { rowId, field, text }) =>
          field === undefined
            ? people.removeRow(rows, rowId)
            : rows.map((row) =>
                row.rowId === rowId ? people.applyEdit(row, { ...row, [field]: text }, true) : row,
              ),
      ),
    { wrapper },
  );
  return {
    change: (change: Parameters<typeof result.current.change>[0]) =>
      act(() => result.current.change(change)),
    shown: () => result.current.rows.map(({ name, errors }) => [name, errors.row]),
    leave: unmount,
  };
}

test('what was done to the rows of a file is there again, over what the service has found since', () => {
  const first = review('file 1', 'Taken');
  first.change({ rowId: 'row-0-2' });
  first.change({ rowId: 'row-1-3', field: 'name', text: 'Be' });
  first.change({ rowId: 'row-1-3', field: 'name', text: 'Bea' });
  const mended = [
    ['Bea', 'Taken'],
    ['Cleo', undefined],
  ];
  expect(first.shown()).toEqual(mended);
  first.leave();
  expect(review('file 1').shown()).toEqual([
    ['Bea', undefined],
    ['Cleo', undefined],
  ]);
  expect(review('file 2').shown()).toHaveLength(3);
});
