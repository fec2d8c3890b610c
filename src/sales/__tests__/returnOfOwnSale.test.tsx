/*
 * Renders the return wizard for a user whose list of sales comes back empty, and checks that a
 * sale added on the phone is still offered five minutes later. The order matters: the empty list
 * is loaded first, the sale goes into the store after it, and only then does the clock move.
 */
import { act, screen } from '@testing-library/react-native';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { SaleService } from '../../server/services/SaleService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { Sale, Store, StoreNavigation } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { addSale } from '../../state/slices/saleSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { NewSalesReturnWizard } from '../screens/NewSalesReturnWizard';

it('lets whoever may not see the sales return what they sold minutes ago', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // Such a user is given none.
  jest.spyOn(SaleService, 'getSales').mockResolvedValue({ success: true, data: { sales: [] } });
  store.dispatch(setActiveStore({ storeId: 1 } as Store));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(setStoreNavigation({ features: ['salesReturn.create'] } as StoreNavigation));
  await appDataLoader.loadSales(1);
  store.dispatch(addSale({ saleId: 42, storeId: 1, saleItems: [] } as unknown as Sale));
  // 5 * 60,000 ms is five minutes. Only Date.now is replaced, so the wait of 50 ms below is not
  // affected.
  const later = Date.now() + 5 * 60_000;
  jest.spyOn(Date, 'now').mockReturnValue(later);

  renderScreen('NewSalesReturnWizard', NewSalesReturnWizard);
  await act(() => new Promise<void>((passed) => setTimeout(passed, 50)));
  // The sale number is shown padded to five digits, so 42 appears as 00042.
  expect(screen.getByText(/00042/)).toBeTruthy();
});
