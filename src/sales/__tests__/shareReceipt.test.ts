/*
 * Follows a receipt from the request for its address through the download to the share dialog, and
 * checks that a failure at any step ends in one message and no sharing. The file functions and the
 * device id are replaced, while the service method is only spied on. Before each test the file
 * functions are set to succeed, and a test then changes the step it is about.
 */
import { canShareFiles, downloadFile, sharePdf } from '../../platform/fileSharing';
import { BASE_URL } from '../../server/address';
import { SaleService } from '../../server/services/SaleService';
import { generateAndShareReceipt } from '../printing/shareReceipt';

jest.mock('../../platform/fileSharing', () => ({
  downloadFile: jest.fn(),
  canShareFiles: jest.fn(),
  sharePdf: jest.fn(),
}));
jest.mock('../../server/deviceId', () => ({
  DEVICE_ID_HEADER: 'X-Device-Id',
  deviceIdStore: { get: async () => 'phone-1' },
}));
const getReceipt = jest.spyOn(SaleService, 'getReceipt');

const receiptAt = (receiptUrl: string) =>
  getReceipt.mockResolvedValue({ success: true, data: { receiptUrl } });

async function share() {
  const told: string[] = [];
  await generateAndShareReceipt(
    { saleId: '00042' },
    { storeId: 1 },
    (text) => told.push(`done: ${text}`),
    (text) => told.push(`failed: ${text}`),
  );
  // Exactly one of the two callbacks may be called, and only once, however the sharing ends.
  expect(told).toHaveLength(1);
  return told[0];
}

beforeEach(() => {
  // This clears the recorded calls but keeps the implementations, so the good answers are set
  // again below to undo what a failing case has changed.
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.mocked(canShareFiles).mockResolvedValue(true);
  jest.mocked(downloadFile).mockImplementation(async (_, name) => ({
    status: 200,
    file: { uri: `file://${name}`, name },
  }));
});

// The device id goes only to the service's own address. The second address begins with the same
// characters without lying under it, so comparing the beginnings alone would send the header there
// too.
it.each([
  [`${BASE_URL}/r.pdf`, { 'X-Device-Id': 'phone-1' }],
  [`${BASE_URL}.other.invalid/r.pdf`, {}],
])('shares the PDF at %s', async (address, headers) => {
  receiptAt(address);
  expect(await share()).toBe('done: Receipt shared successfully!');
  // The padded text 00042 is turned into the number 42 for the request, while the file name and
  // the title keep the padding.
  expect(getReceipt).toHaveBeenCalledWith(1, 42);
  const name = expect.stringMatching(/^pembra_stores_receipt_00042_\d+\.pdf$/);
  expect(downloadFile).toHaveBeenCalledWith(address, name, headers);
  expect(sharePdf).toHaveBeenCalledWith(
    expect.objectContaining({ name }),
    'Share Pembra Stores Receipt - 00042',
  );
});

it.each([
  ['the service refuses', () => getReceipt.mockResolvedValue({ success: false }), /generate/],
  ['there is no address', () => receiptAt(''), /generate/],
  ['nobody answers', () => getReceipt.mockRejectedValue(new Error('offline')), /generate/],
  [
    'the file is gone',
    () => jest.mocked(downloadFile).mockResolvedValue({ status: 404, file: { uri: '', name: '' } }),
    /download/,
  ],
  ['nothing can be shared', () => jest.mocked(canShareFiles).mockResolvedValue(false), /available/],
])('tells when %s', async (_, goWrong, text) => {
  // Everything works up to here, and goWrong then breaks a single step. The change lasts for both
  // calls of share below, since none of the answers is set for one call only.
  receiptAt('https://elsewhere.invalid/r.pdf');
  goWrong();
  expect(await share()).toMatch(/^failed: /);
  expect(await share()).toMatch(text);
  expect(sharePdf).not.toHaveBeenCalled();
});
