import { SecurityService } from '../../account/emailCodes/SecurityService';
import { StoreService } from '../../server/services/StoreService';
import type { Store } from '../../state/records';
import { saveStore } from '../form/saveStore';
import { storeFormFrom } from '../form/storeFormRules';

const store: Store = { storeId: 12, storeName: 'Kiosk', storeRequireAssistantCode: 0 };
const logo = { uri: 'file:///logo.png', width: 64, height: 64, warning: null };

const upload = jest.spyOn(StoreService, 'uploadStoreLogo');
const update = jest.spyOn(StoreService, 'updateUserStoreRemotely');
const security = jest.spyOn(SecurityService, 'updateStoreSecurity');

beforeEach(() => {
  jest.clearAllMocks();
  upload.mockResolvedValue({ success: true, httpStatus: 200 });
  update.mockResolvedValue({ success: true, data: { store } });
});

test('an error page for the logo is a refusal, and nothing else is sent', async () => {
  upload.mockResolvedValue({ message: 'Server Error', httpStatus: 500 });
  expect(await saveStore(store, logo, storeFormFrom(store))).toEqual({
    success: false,
    problem: { title: 'Could not save the logo', text: 'Server Error' },
    logoRefused: true,
  });
  expect(update).not.toHaveBeenCalled();
});

describe('the e-mail code setting', () => {
  const switchedOn = { ...storeFormFrom(store), requireAssistantCode: true };

  test('is sent after the details, and only when it changed', async () => {
    await saveStore(store, null, storeFormFrom(store));
    expect(security).not.toHaveBeenCalled();
    security.mockResolvedValue({ httpStatus: 200, body: { success: true } });
    expect(await saveStore(store, null, switchedOn)).toMatchObject({
      store: { storeName: 'Kiosk', storeRequireAssistantCode: 1 },
      problem: null,
    });
  });

  test('that fails leaves the rest saved', async () => {
    security.mockRejectedValue(new Error('no answer'));
    expect(await saveStore(store, null, switchedOn)).toEqual({
      success: true,
      store,
      problem: {
        title: 'Could not change the email code setting',
        text: 'Could not reach the server. Check your connection and try again.',
      },
    });
  });
});
