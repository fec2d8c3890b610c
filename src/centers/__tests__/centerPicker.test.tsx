/*
 * Checks the hook that tells which storage center an action works on, run in a redux store built
 * for the test and against a mocked list call. The tests mount the hook for a role and read its
 * result again after a pick or a recheck. Fetched lists are kept outside the redux store, so they
 * are forgotten before each test.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { StorageCenter } from '../../state/records';
import { setOffline } from '../../state/slices/offlineSlice';
import { createAppStore } from '../../state/store';
import { forgetStorageCenters } from '../picker/keptCenters';
import { CENTER_ARCHIVED_NOTE, useCenterPicker } from '../picker/useCenterPicker';

const shop: StorageCenter = {
  storageCenterId: 1,
  storageCenterName: 'Shop',
  storageCenterIsPrimary: 1,
  storageCenterStatus: 'active',
};
const yard: StorageCenter = {
  storageCenterId: 2,
  storageCenterName: 'Yard',
  storageCenterStatus: 'active',
};

const list = jest.spyOn(StorageCenterService, 'list');
/**
 * The answer holds for later calls too until it is replaced, so calling this again in mid-test
 * changes what the next recheck gets.
 */
const answerWith = (...storageCenters: StorageCenter[]) =>
  list.mockResolvedValue({ success: true, data: { storageCenters } });

/**
 * The first store only supplies a complete default state; the second is built from it with the
 * role and feature replaced. Each call makes a store of its own.
 */
function pickerOf(role: string, preset: StorageCenter | null = null) {
  const appStore = createAppStore();
  const state = appStore.getState();
  const open = createAppStore({
    ...state,
    deriziZudire: {
      ...state.deriziZudire,
      activeStore: { storeId: 5, storeName: 'Shop', role },
    },
    storeNavigation: { ...state.storeNavigation, navigation: { features: ['storageCenter.list'] } },
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={open}>{children}</Provider>
  );
  return { store: open, ...renderHook(() => useCenterPicker(preset), { wrapper }) };
}

beforeEach(() => {
  // 5 is the id of the store that pickerOf opens.
  forgetStorageCenters(5);
  list.mockReset();
});

test('an action goes to the primary center until another one is picked', async () => {
  answerWith(yard, shop);
  const { result } = pickerOf('Store Owner');
  await waitFor(() => expect(result.current.showPicker).toBe(true));
  // Shop comes second in the answer but is the primary center, so its id 1 is the value;
  // otherCenter stays null while the primary one is meant.
  expect(result.current).toMatchObject({ value: 1, otherCenter: null });
  act(() => result.current.pick(yard));
  expect(result.current.otherCenter).toEqual(yard);

  // The next screen within the minute needs no request.
  expect(pickerOf('Store Owner').result.current.centers).toHaveLength(2);
  expect(list).toHaveBeenCalledTimes(1);
});

test('a choice that was archived meanwhile is void until the user picks again', async () => {
  answerWith(shop, yard);
  const { result, store } = pickerOf('Store Owner', yard);
  await waitFor(() => expect(result.current.centers).toHaveLength(2));

  // Yard is missing from this answer, and that alone voids the pick. The value becomes null
  // instead of falling back to Shop.
  answerWith(shop);
  await act(() => result.current.recheck());
  expect(result.current).toMatchObject({
    mustPick: true,
    showPicker: true,
    value: null,
    note: CENTER_ARCHIVED_NOTE,
  });
  act(() => result.current.pick(shop));
  expect(result.current).toMatchObject({ mustPick: false, value: 1, otherCenter: null });

  // Offline, a recheck leaves the pick alone, though the answer prepared next no longer contains
  // Shop. `void` drops the returned action, since act expects a callback that returns nothing or a
  // promise.
  act(() => void store.dispatch(setOffline('now')));
  answerWith(yard);
  await act(() => result.current.recheck());
  expect(result.current.mustPick).toBe(false);
});

test('who may not pick acts on the center they were sent to, and asks for no list', () => {
  const { result } = pickerOf('Store Assistant', yard);
  expect(result.current).toMatchObject({ otherCenter: yard, showPicker: false, centers: [] });
  expect(list).not.toHaveBeenCalled();
});
