import { act, fireEvent, screen } from '@testing-library/react-native';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { IntegrationsService } from '../../server/services/IntegrationsService';
import type { Integration, Store, StoreNavigation } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setIntegrations } from '../../state/slices/integrationsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { IntegrationDetailScreen } from '../screens/IntegrationDetailScreen';

const link = jest.spyOn(appDataLoader, 'linkIntegration');
const getIntegrations = jest.spyOn(IntegrationsService, 'getIntegrations');
const getFailures = jest.spyOn(IntegrationsService, 'getFailures');
const retryFailure = jest.spyOn(IntegrationsService, 'retryFailure');

const books = (address: string, status: string | null = 'active'): Integration => ({
  key: 'books',
  name: 'Books',
  status,
  fields: [
    { key: 'address', label: 'Address', type: 'url', required: true, value: address },
    { key: 'token', label: 'Token', type: 'password', required: true, secret: true },
  ],
});

const open = async () => {
  renderScreen('IntegrationDetailScreen', IntegrationDetailScreen, { integrationKey: 'books' });
  await act(async () => {});
};
const press = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));
const typed = (label: string) => screen.getByLabelText(label).props.value;

const reconnect = async () => {
  await act(async () => {
    fireEvent.changeText(screen.getByLabelText('Address *'), 'https://new');
    fireEvent.changeText(screen.getByLabelText('Token *'), 'hush-hush');
  });
  await press('Save & reconnect');
};

beforeEach(() => {
  jest.clearAllMocks();
  for (const level of ['error', 'warn'] as const)
    jest.spyOn(console, level).mockImplementation(() => {});
  getFailures.mockRejectedValue(new Error('offline'));
  store.dispatch(setActiveStore({ storeId: 1, role: 'Store Owner' } as Store));
  store.dispatch(setStoreNavigation({ role: 'owner' } as StoreNavigation));
  store.dispatch(setIntegrations([books('https://old')]));
});

it.each([
  [
    'what the service holds now',
    () =>
      getIntegrations.mockResolvedValue({
        success: true,
        data: { integrations: [books('https://new/')] },
      }),
    'https://new/',
  ],
  [
    'what was typed, when that is unknown',
    () => getIntegrations.mockRejectedValue(new Error('offline')),
    'https://new',
  ],
  [
    'what was typed, when the list is refused',
    () => getIntegrations.mockResolvedValue({ success: false }),
    'https://new',
  ],
])('after a link the form shows %s, and no secret', async (_, reload, address) => {
  link.mockResolvedValue({ success: true });
  reload();
  await open();
  await reconnect();
  expect(link).toHaveBeenCalledWith(1, 'books', { address: 'https://new', token: 'hush-hush' });
  expect(typed('Address *')).toBe(address);
  expect(typed('Token *')).toBe('');
  expect(JSON.stringify(store.getState())).not.toContain('hush-hush');
});

it('follows a link that was changed from elsewhere, but for what has been typed', async () => {
  await open();
  await act(async () => fireEvent.changeText(screen.getByLabelText('Token *'), 'hush-hush'));
  await act(async () => store.dispatch(setIntegrations([books('https://new')])));
  expect(typed('Address *')).toBe('https://new');
  expect(typed('Token *')).toBe('hush-hush');
});

it('keeps all that was typed after a refusal', async () => {
  link.mockResolvedValue({ success: false, message: 'Wrong token' });
  await open();
  await reconnect();
  expect(screen.getByText('Wrong token')).toBeTruthy();
  expect(typed('Token *')).toBe('hush-hush');
  expect(getIntegrations).not.toHaveBeenCalled();
});

it('lets those who may not change the link see and retry its failures', async () => {
  const failure = {
    integrationDispatchFailureId: 7,
    action: 'Send sale',
    status: 'queued',
    attempts: 1,
  };
  getFailures.mockResolvedValue({ success: true, data: { failures: [failure], total: 25 } });
  store.dispatch(setStoreNavigation({ canManageIntegrations: false } as StoreNavigation));
  await open();
  expect(screen.getByText(/^Only the store owner/)).toBeTruthy();
  expect(screen.queryByText('Connection details')).toBeNull();
  expect(screen.getByText('Recent failures (25)')).toBeTruthy();

  // The service says so with any status, also with that of a server that fails.
  retryFailure.mockResolvedValue({ success: false, message: 'Wrong account', httpStatus: 503 });
  await press('Retry now');
  expect(screen.getByText('Wrong account')).toBeTruthy();
  retryFailure.mockResolvedValue({
    success: true,
    data: { failure: { ...failure, status: 'succeeded', attempts: 2 } },
  });
  await press('Retry now');
  expect(screen.getByText('Succeeded')).toBeTruthy();
  expect(screen.getByText('2 attempts')).toBeTruthy();
  expect(screen.queryByText('Retry now')).toBeNull();
});
