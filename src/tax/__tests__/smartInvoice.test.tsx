import { act, fireEvent, screen } from '@testing-library/react-native';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import type { Store, StoreNavigation, ZraStatus, ZraSyncLogEntry } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { resetDrafts } from '../../state/slices/draftsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { resetZraSlice } from '../../state/slices/zraSlice';
import { store } from '../../state/store';
import { hideMessage } from '../../ui';
import { renderScreen } from '../../ui/testing/renderScreen';
import { taxRoutes } from '../routes';

const getStatus = jest.spyOn(ZraService, 'getStatus');
const request = jest.spyOn(ZraService, 'request');
const getSyncLog = jest.spyOn(ZraService, 'getSyncLog');

const statusAnswer = (status: string | null) => ({
  success: true,
  data: { status, syncedCount: 0, pendingCount: 0, failedCount: 0 } as ZraStatus,
});
const SERVER_ERROR = { message: 'Server Error' };

const open = async (name: (typeof taxRoutes)[number]['name']) => {
  const route = taxRoutes.find((each) => each.name === name);
  if (!route) throw new Error(`There is no ${name}`);
  renderScreen(name, route.getComponent(), undefined, taxRoutes);
  await act(async () => {});
};
const press = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  store.dispatch(resetZraSlice());
  store.dispatch(setActiveStore({ storeId: 1, role: 'Store Owner' } as Store));
  store.dispatch(setStoreNavigation({ role: 'owner' } as StoreNavigation));
  hideMessage();
});

describe('the way to the first steps', () => {
  const FIRST_STEPS = 'I understand — show me the steps';

  it('opens for a store that has asked for nothing, once', async () => {
    getStatus.mockResolvedValue(statusAnswer(null));
    await open('ZraSmartInvoiceScreen');
    expect(screen.getByText(FIRST_STEPS)).toBeTruthy();
    await press('Not now');
    expect(screen.queryByText(FIRST_STEPS)).toBeNull();
    expect(screen.getByText('Not set up')).toBeTruthy();
  });

  it.each([
    ['while the status is unknown', () => getStatus.mockRejectedValue(new Error('offline'))],
    ['for an approved store', () => getStatus.mockResolvedValue(statusAnswer('approved'))],
    [
      'for an owner who may not manage it',
      () => {
        getStatus.mockResolvedValue(statusAnswer('not_requested'));
        store.dispatch(setStoreNavigation({ canManageIntegrations: false } as StoreNavigation));
      },
    ],
  ])('stays closed %s', async (_, prepare) => {
    prepare();
    await open('ZraSmartInvoiceScreen');
    expect(getStatus).toHaveBeenCalled();
    expect(screen.queryByText(FIRST_STEPS)).toBeNull();
  });
});

it('offers to read an unread status again, rather than telling that nothing is set up', async () => {
  getStatus.mockRejectedValueOnce(new Error('offline'));
  await open('ZraSmartInvoiceScreen');
  expect(screen.queryByText('Not set up')).toBeNull();
  getStatus.mockResolvedValue(statusAnswer('approved'));
  await press('Try again');
  expect(screen.getByText('Active')).toBeTruthy();
});

describe('asking for smart invoices', () => {
  const SUBMIT = 'Submit ZRA Smart Invoice Request';
  beforeEach(() => store.dispatch(resetDrafts()));

  const fill = async () => {
    await act(async () => {
      fireEvent.changeText(screen.getByLabelText('TPIN *'), '1002003004');
      fireEvent.changeText(screen.getByLabelText('Device Serial Number *'), ' abc ');
      fireEvent.press(screen.getByLabelText('Tax registration'));
    });
    await act(async () => fireEvent.press(screen.getByText('VAT registered')));
  };

  it('names everything that is missing at once, and sends nothing', async () => {
    await open('ZraCredentialsScreen');
    await act(async () => fireEvent.changeText(screen.getByLabelText('Branch ID *'), 'A-'));
    await press(SUBMIT);
    for (const error of [
      'TPIN must be exactly 10 digits.',
      'Branch ID must be 1-3 alphanumeric characters (usually "000").',
      'Device serial number is required.',
      'Choose what your TPIN is registered for.',
    ])
      expect(screen.getByText(error)).toBeTruthy();
    expect(request).not.toHaveBeenCalled();
  });

  it('goes under review only when the service has accepted it', async () => {
    await open('ZraCredentialsScreen');
    await fill();
    request.mockResolvedValueOnce(SERVER_ERROR);
    await press(SUBMIT);
    expect(screen.getByText(/^The answer didn't come. Your request may have been/)).toBeTruthy();
    expect(store.getState().zra.status).not.toBe('pending_review');

    request.mockResolvedValueOnce({ success: true });
    await press(SUBMIT);
    expect(request).toHaveBeenLastCalledWith(1, {
      storeTpin: '1002003004',
      storeBhfId: '000',
      storeZraDeviceSerial: 'abc',
      storeZraTaxRegistration: 'vat',
      storeZraTourismLevy: false,
      storeZraInsuranceLevy: false,
      storeZraExcise: false,
    });
    expect(store.getState().zra.status).toBe('pending_review');
    expect(screen.getByText('What happens next?')).toBeTruthy();
  });

  it('starts again after a rejection with what the last request said, and after a step back with what was typed', async () => {
    await open('ZraCredentialsScreen');
    await fill();
    screen.unmount();
    await open('ZraCredentialsScreen');
    expect(screen.getByDisplayValue(' abc ')).toBeTruthy();
    request.mockResolvedValueOnce({ success: true });
    await press(SUBMIT);
    screen.unmount();

    await open('ZraCredentialsScreen');
    expect(screen.getByDisplayValue('1002003004')).toBeTruthy();
    expect(screen.queryByDisplayValue(' abc ')).toBeNull();
  });

  it('shows the status of a store that has them already', async () => {
    await open('ZraCredentialsScreen');
    await fill();
    request.mockResolvedValue({ success: false, message: 'It is Already Active.' });
    getStatus.mockResolvedValue(statusAnswer('approved'));
    await press(SUBMIT);
    expect(screen.getByText('Sync Overview')).toBeTruthy();
  });
});

it('keeps the tax profile when the service fails to save another one', async () => {
  const save = jest.spyOn(ZraService, 'updateTaxProfile').mockResolvedValue(SERVER_ERROR);
  const taxProfile = {
    registration: 'turnover',
    tourismLevy: false,
    insuranceLevy: false,
    excise: false,
    allowedTaxCodes: ['TOT'],
    defaultTaxCode: 'TOT',
  };
  const { data } = statusAnswer('approved');
  getStatus.mockResolvedValue({ success: true, data: { ...data, taxProfile } });
  await open('ZraSmartInvoiceScreen');
  await press('Change');
  await press('Save');
  expect(save).toHaveBeenCalled();
  expect(screen.getByText(/^The answer didn't come. The tax profile may have been/)).toBeTruthy();
  expect(store.getState().zra.taxProfile).toEqual(taxProfile);
});

describe('turning smart invoices off', () => {
  const disable = jest.spyOn(ZraService, 'disable');
  const turnOff = async () => {
    getStatus.mockResolvedValueOnce(statusAnswer('approved'));
    await open('ZraSmartInvoiceScreen');
    await press('Disable');
    await act(async () => fireEvent.press(screen.getAllByText('Disable').at(-1) as never));
    expect(disable).toHaveBeenCalledTimes(1);
  };

  it('shows at once, though the status can not be read anew', async () => {
    disable.mockResolvedValueOnce({ success: true });
    getStatus.mockRejectedValue(new Error('offline'));
    await turnOff();
    expect(screen.getByText('Re-enable')).toBeTruthy();
  });

  it('waits for no invoices that are being sent again', async () => {
    jest.spyOn(ZraService, 'retryPending').mockReturnValue(new Promise(() => {}));
    disable.mockResolvedValueOnce({ success: true });
    const { data } = statusAnswer('approved');
    getStatus.mockResolvedValueOnce({ success: true, data: { ...data, pendingCount: 2 } });
    await open('ZraSmartInvoiceScreen');
    await press('Retry Pending (2)');
    await press('Disable');
    await act(async () => fireEvent.press(screen.getAllByText('Disable').at(-1) as never));
    expect(screen.getByText('Re-enable')).toBeTruthy();
  });

  it('leaves the store alone when the service fails', async () => {
    disable.mockResolvedValueOnce(SERVER_ERROR);
    getStatus.mockResolvedValue(statusAnswer('approved'));
    await turnOff();
    expect(store.getState().zra.status).toBe('approved');
  });
});

describe('the sync log', () => {
  const EMPTY = 'No ZRA sync log entries.';
  const entry = (id: number, status: string) =>
    ({ zraSyncLogId: id, entityType: 'Sale', entityId: id, status }) as ZraSyncLogEntry;

  it('tells a failed load from an empty log', async () => {
    getSyncLog.mockResolvedValueOnce(SERVER_ERROR);
    await open('ZraSyncLogScreen');
    expect(screen.queryByText(EMPTY)).toBeNull();
    getSyncLog.mockResolvedValueOnce({ success: true, data: [] });
    await press('Try again');
    expect(screen.getByText(EMPTY)).toBeTruthy();
  });

  it('never puts a further page of the old log under the first page of the new one', async () => {
    let answer = (_: { success: true; data: ZraSyncLogEntry[] }) => {};
    getSyncLog.mockReturnValueOnce(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    const further = appDataLoader.loadZraSyncLog(1, 2);
    getSyncLog.mockResolvedValueOnce({ success: true, data: [entry(9, 'success')] });
    await appDataLoader.loadZraSyncLog(1);
    answer({ success: true, data: [entry(1, 'success')] });
    await further;
    expect(store.getState().zra).toMatchObject({ syncLog: [entry(9, 'success')], syncLogPage: 1 });
  });

  it('grows page by page, and finds the failed entries', async () => {
    getSyncLog.mockResolvedValueOnce({ success: true, data: [entry(2, 'success')] });
    await open('ZraSyncLogScreen');
    getSyncLog.mockResolvedValueOnce({ success: true, data: [entry(1, 'failed')] });
    await press('Load more');
    expect(getSyncLog).toHaveBeenLastCalledWith(1, 2);
    await act(async () => fireEvent.press(screen.getByLabelText('Failed')));
    expect(screen.getByText('Sale #1')).toBeTruthy();
    expect(screen.queryByText('Sale #2')).toBeNull();
  });
});
