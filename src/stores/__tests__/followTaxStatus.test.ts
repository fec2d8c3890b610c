import { act } from '@testing-library/react-native';
import { isZraStore } from '../../offline/offlineSales';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { Sale, Store, ZraStatus } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setActiveStore, setStores } from '../../state/slices/deriziZudireSlice';
import { addSale } from '../../state/slices/saleSlice';
import { setZraStatus } from '../../state/slices/zraSlice';
import { store } from '../../state/store';
import { followTaxStatus } from '../followTaxStatus';

const shop = (storeZraStatus: string): Store => ({
  storeId: 5,
  storeName: 'Shop',
  role: 'Store Owner',
  storeZraStatus,
});
const reading = jest.spyOn(appDataLoader, 'loadUserStores');

/** What the service holds by now. */
let status = 'disabled';
const statusComes = () => store.dispatch(setZraStatus({ status } as ZraStatus));
const saleComes = (saleId: number) => {
  const zraReceipt = status === 'approved' ? {} : null;
  store.dispatch(addSale({ saleId, storeId: 5, saleItems: [], zraReceipt } as unknown as Sale));
};

test('the open store follows its tax status, and is read again only where that differs', async () => {
  followTaxStatus();
  reading.mockImplementation(async () => void store.dispatch(setStores([shop(status)])));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(setActiveStore(shop(status)));
  const after = async (answer: () => void) => {
    await act(async () => answer());
    return [isZraStore(store.getState().deriziZudire.activeStore), reading.mock.calls.length];
  };

  expect(await after(statusComes)).toEqual([false, 0]);
  expect(await after(() => saleComes(1))).toEqual([false, 0]);
  status = 'approved';
  expect(await after(() => saleComes(2))).toEqual([true, 1]);
  expect(await after(() => saleComes(3))).toEqual([true, 1]);
  status = 'disabled';
  expect(await after(statusComes)).toEqual([false, 2]);

  // A record that goes on contradicting the sales isn't read for each of them.
  reading.mockImplementation(async () => {});
  status = 'approved';
  expect(await after(() => saleComes(4))).toEqual([false, 3]);
  expect(await after(() => saleComes(5))).toEqual([false, 3]);
});
