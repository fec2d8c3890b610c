import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { store } from '../../state/store';
import { editImportRow, fromCheckRow } from '../import/itemImportRow';
import { useItemImport } from '../import/useItemImport';

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

test('the result of an import says when rows were changed meanwhile', async () => {
  store.dispatch(setActiveStore({ storeId: 4, storeName: 'Shop' }));
  const rows = [fromCheckRow({ businessItemName: 'Soap', businessItemSellingPrice: '12' }, 0)];
  const changed = rows.map((row) => editImportRow(row, 'businessItemSellingPrice', '13'));
  let answer: (body: object) => void = () => {};
  jest
    .spyOn(BusinessItemService, 'importBusinessItems')
    .mockImplementation(() => new Promise((done) => (answer = done)));
  const { result, rerender } = renderHook(
    ({ shown }: { shown: typeof rows }) => useItemImport(shown, null, () => {}),
    {
      wrapper,
      initialProps: { shown: rows },
    },
  );
  const run = async (shown: typeof rows) => {
    act(() => result.current.handleImport());
    rerender({ shown });
    await act(async () => answer({ success: true }));
    return result.current.result;
  };
  expect(await run(rows)).toBe('Added 1 item.');
  expect(await run(changed)).toMatch(/^Added 1 item\.\n\n.*without what you have changed since/);
});
