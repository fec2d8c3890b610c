import { act, renderHook } from '@testing-library/react-native';
import { openAddress } from '../../platform/links';
import { startOtherApp } from '../../platform/otherApps';
import { packageVersion, signingCertSha256 } from '../../platform/packageSignatureModule';
import type { Sale, SaleItem, Store } from '../../state/records';
import { printingAppLauncher } from '../printing/printingAppLauncher';
import {
  printingAppDownload,
  receiptKindForSale,
  takesCreditReceipts,
} from '../printing/printRules';
import { type ReceiptPrintJob, useReceiptPrinter } from '../printing/useReceiptPrinter';

const mockToken = jest.fn(async () => 'tok');
jest.mock('../../server/accessTokenStore', () => ({
  accessTokenStore: { get: () => mockToken() },
}));
jest.mock('../../platform/settings', () => {
  const { settings } = jest.requireActual('../../platform/settings');
  return { settings: { ...settings, printingAppCertificates: ['AB:CD'] } };
});
jest.mock('../../platform/packageSignatureModule');
jest.mock('../../platform/otherApps');
jest.mock('../../platform/links');

const started = jest.mocked(startOtherApp);
const store = { storeId: 1, storeName: 'Corner' } as Store;
const line = (itemTotal: number | string) => ({ itemTotal }) as SaleItem;
const sale = {
  saleId: 42,
  paymentMethod: '03',
  amountPaid: '20.00',
  saleItems: [line('60.00'), line(40)],
  saleCreatedAt: '2025-03-01 14:05:10',
  customer: { customerId: 7, customerName: ' Agnes Tembo ' },
  customerOwes: 'stale',
} as unknown as Sale;

const NOT_INSTALLED = expect.stringContaining('is not installed on this phone');
const NOT_TRUSTED = expect.stringContaining('not the official');

function install(signers: string[], versionCode: number | null = 4, versionName = '1.1.0') {
  jest.mocked(signingCertSha256).mockReturnValue(signers);
  jest.mocked(packageVersion).mockReturnValue({ versionCode, versionName });
}

const job = (changes: Partial<ReceiptPrintJob> = {}): ReceiptPrintJob => ({
  receipt: receiptKindForSale(sale),
  send: (takesBalance) =>
    printingAppLauncher.printReceipt(sale, store, {
      customerOwes: takesBalance ? ' 80.00 ' : null,
    }),
  share: jest.fn(),
  ...changes,
});

function openPrinter() {
  const onError = jest.fn();
  const { result } = renderHook(() => useReceiptPrinter(onError));
  return {
    onError,
    print: (receipt = job()) => act(async () => result.current.print(receipt)),
    choose: (choice: 'update' | 'print-anyway' | 'share') =>
      act(async () => result.current.promptProps.onChoose(choice)),
    dismiss: () => act(async () => result.current.promptProps.onDismiss()),
    prompt: () => result.current.promptProps,
  };
}

const sentSale = () => JSON.parse(started.mock.calls[0]?.[0].extra.saleData ?? '{}').sale;

beforeEach(() => jest.clearAllMocks());

it('hands a sale to the printing app of the right signer', async () => {
  install(['abcd']);
  const { print, onError } = openPrinter();
  await print();
  expect(onError).not.toHaveBeenCalled();
  expect(started).toHaveBeenCalledWith({
    packageName: 'doz.orazuruzovir.uzuzaze',
    className: 'doz.orazuruzovir.uzuzaze.MainActivity',
    extra: { saleData: expect.any(String), customerName: 'Agnes Tembo', token: 'tok' },
  });
  expect(sentSale()).toMatchObject({
    paymentMethod: 'Cash/Credit',
    saleCreatedAt: '01 Mar 2025, 14:05',
    customerOwes: '80.00',
  });
});

it.each([
  ['none', [], NOT_INSTALLED],
  ['one of another signer', ['ffff'], NOT_TRUSTED],
  ['one signed by another as well', ['abcd', 'ffff'], NOT_TRUSTED],
])('with %s, tells why and keeps the token to itself', async (_, signers, text) => {
  install(signers);
  const { print, onError } = openPrinter();
  await print();
  expect(onError).toHaveBeenCalledWith(text);
  expect(mockToken).not.toHaveBeenCalled();
  expect(started).not.toHaveBeenCalled();
});

it('asks before an old printing app gets a credit sale, and then leaves out the balance', async () => {
  install(['abcd'], 3, '1.2.0');
  const { print, choose, prompt } = openPrinter();
  await print();
  expect(prompt()).toMatchObject({
    visible: true,
    choices: ['update', 'print-anyway', 'share'],
  });
  expect(started).not.toHaveBeenCalled();
  await choose('print-anyway');
  expect(prompt().visible).toBe(false);
  expect(sentSale()).not.toHaveProperty('customerOwes');

  await print(job({ receipt: 'payment', share: undefined }));
  expect(prompt().choices).toEqual(['update']);
  await print(job({ receipt: 'sale' }));
  expect(started).toHaveBeenCalledTimes(2);
});

it('opens the download, and tells of a problem though the question was dismissed', async () => {
  install(['abcd'], 3);
  const { print, choose, dismiss, prompt, onError } = openPrinter();
  const answer = (manifest: object | null) => {
    global.fetch = jest.fn(async () => ({ ok: true, json: async () => manifest }) as Response);
  };
  answer({ version: '1.1.0', files: { android_apk: { url: 'https://releases.invalid/a.apk' } } });
  jest.mocked(openAddress).mockResolvedValue(true);
  await print();
  await choose('update');
  expect(openAddress).toHaveBeenCalledWith('https://releases.invalid/a.apk');
  expect(prompt().visible).toBe(false);
  expect(onError).not.toHaveBeenCalled();

  let fail = (_: Error) => {};
  global.fetch = jest.fn(() => new Promise<Response>((_resolve, reject) => (fail = reject)));
  await print();
  await choose('update');
  expect(prompt().busy).toBe(true);
  await choose('print-anyway');
  expect(started).not.toHaveBeenCalled();
  await dismiss();
  expect(prompt().visible).toBe(false);
  await act(async () => fail(new Error('no network')));
  expect(onError).toHaveBeenCalledWith(expect.stringContaining('Check the network'));
});

it('starts one print for two taps, and can print again after a failure', async () => {
  install(['abcd']);
  const { print, onError } = openPrinter();
  let fail = (_: Error) => {};
  started.mockImplementationOnce(() => new Promise((_resolve, reject) => (fail = reject)));
  await print();
  await print();
  await act(async () => fail(new Error('refused')));
  expect(started).toHaveBeenCalledTimes(1);
  expect(onError).toHaveBeenCalledWith(expect.stringContaining('Could not open'));
  await print();
  expect(started).toHaveBeenCalledTimes(2);
});

it.each([
  [[], undefined, 'sale'],
  [[line(60), line('40')], '99.99', 'credit-sale'],
  [[line(60), line('40')], 100, 'sale'],
  [[line(60), line('x')], undefined, 'credit-sale'],
])('a sale of %j with %s paid is a %s', (saleItems, amountPaid, kind) => {
  expect(receiptKindForSale({ saleItems, amountPaid })).toBe(kind);
});

it('judges versions by their code, else by their name', () => {
  expect(takesCreditReceipts({ versionCode: null, versionName: 'v1.1' })).toBe(true);
  expect(takesCreditReceipts({ versionCode: null, versionName: 'beta' })).toBeNull();
  const at = (version: string, url: string) =>
    printingAppDownload({ version, files: { android_apk: { url } } });
  expect(at('1.0.9', 'https://a.invalid')).toEqual({
    problem: expect.stringContaining('not out yet'),
  });
  expect(at('1.1.0', 'http://a.invalid')).toEqual({
    problem: expect.stringContaining("Couldn't reach"),
  });
});
