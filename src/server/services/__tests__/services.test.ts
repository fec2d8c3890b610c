import { BASE_URL_V3 } from '../../address';
import { AiChatService } from '../AiChatService';
import { BusinessItemService } from '../BusinessItemService';
import { CustomerService } from '../CustomerService';
import { IntegrationsService } from '../IntegrationsService';
import { PurchaseService } from '../PurchaseService';
import { SaleService } from '../SaleService';
import { ShiftService } from '../ShiftService';
import { StockTransferService } from '../StockTransferService';
import { StorageCenterService } from '../StorageCenterService';
import { StoreService } from '../StoreService';
import { SupplierService } from '../SupplierService';
import { ZraReferenceService } from '../ZraReferenceService';
import { ZraService } from '../ZraService';

jest.mock('../../accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));
jest.mock('../../../platform/formFile', () => ({
  appendFile: async (form: FormData, part: string, file: object) =>
    form.append(part, JSON.stringify(file)),
}));

const network = jest.fn<Promise<Response>, [string, RequestInit]>();
const answer = (status: number, text: string) =>
  network.mockResolvedValueOnce({ status, text: async () => text } as Response);

beforeEach(() => {
  network.mockReset();
  network.mockResolvedValue({ status: 200, text: async () => '{"success":true}' } as Response);
  global.fetch = network as unknown as typeof fetch;
});

const STORE = 12;
const JSON_TYPE = 'application/json';

describe('requests', () => {
  const form = {
    customerName: ' Ann ',
    customerPhone: ' ',
    customerEmail: '',
    customerTpin: '',
    customerAddress: 'Road 1',
  };

  it.each<[string, () => Promise<unknown>, string, unknown?]>([
    [
      'an invitation',
      () => StoreService.sendStoreAssistantInvite(STORE, 7, ['12', '7a', 30], '', ' Ann ', false),
      'POST /store/12/assistants/invite/7',
      { featureIds: [12, '7a', 30], name: 'Ann' },
    ],
    [
      'a blank assistant name',
      () => StoreService.updateStoreAssistantName(STORE, 7, ' '),
      'PUT /store/12/assistants/7/name',
      { name: null },
    ],
    [
      'a counted stock',
      () => BusinessItemService.setStock(STORE, 3, ' 4.5 ', null),
      'POST /store/12/business-items/3/set-stock',
      { quantity: '4.5' },
    ],
    [
      'an import into a center',
      () => BusinessItemService.importBusinessItems(STORE, [{ a: 1 }], 5),
      'POST /store/12/business-items/import',
      { items: [{ a: 1 }], storageCenterId: 5 },
    ],
    [
      'an export of one center',
      () => BusinessItemService.exportBusinessItems(STORE, 5),
      'GET /store/12/business-items/export?storageCenterId=5',
    ],
    [
      'a center search',
      () =>
        StorageCenterService.items(STORE, 5, {
          search: ' red rice ',
          inStock: true,
          businessItemId: 0,
          page: 2,
          perPage: 50,
        }),
      'GET /store/12/storage-centers/5/items?search=red%20rice&inStock=1&page=2&perPage=50',
    ],
    [
      'a rejected transfer without a reason',
      () => StockTransferService.reject(STORE, 9, '  '),
      'POST /store/12/inventory/transfers/incoming/9/reject',
      {},
    ],
    [
      'the incoming transfers',
      () => StockTransferService.incoming(STORE),
      'GET /store/12/inventory/transfers/incoming?status=in_transit&page=1&perPage=25',
    ],
    [
      "a customer's sales",
      () => CustomerService.getCustomerSales(STORE, 4),
      'GET /store/12/customers/4/sales?page=1&perPage=10',
    ],
    [
      'a new customer',
      () => CustomerService.addCustomer(STORE, form),
      'POST /store/12/customers/add',
      {
        customerName: 'Ann',
        customerPhone: null,
        customerEmail: null,
        customerTpin: null,
        customerAddress: 'Road 1',
      },
    ],
    [
      'an import that keeps what the file lacks and clears what it empties',
      () =>
        SupplierService.importSuppliers(STORE, [
          { rowId: 'row-0-2', errors: {}, supplierId: 3, supplierName: 'Zed', supplierEmail: null },
        ]),
      'POST /store/12/suppliers/import',
      { suppliers: [{ supplierId: 3, supplierName: 'Zed', supplierEmail: null }] },
    ],
    [
      'a shift opened with a blank note',
      () => ShiftService.open(STORE, 50, ' '),
      'POST /store/12/shifts/open',
      { openingCash: 50, note: null },
    ],
    [
      'the shifts up to a day',
      () => ShiftService.getShifts(STORE, { endDate: '2024-05-31' }),
      'GET /store/12/shifts?endDate=2024-05-31%2023%3A59%3A59',
    ],
    [
      'the shifts of a cashier',
      () => ShiftService.getShifts(STORE, { userId: 0, status: '' }),
      'GET /store/12/shifts?userId=0',
    ],
    [
      'a search for codes',
      () => ZraReferenceService.searchClassificationCodes("baker's bread", 2),
      'GET /zra/classification-codes?search=baker%27s+bread&page=2',
    ],
    [
      'all codes',
      () => ZraReferenceService.searchClassificationCodes(''),
      'GET /zra/classification-codes?page=1',
    ],
    [
      'a chat message',
      () => AiChatService.sendMessage(STORE, 8, 'Hi'),
      'POST /store/12/chats/chat/8/message',
      { aiChatId: 8, message: 'Hi' },
    ],
  ])('%s', async (_name, send, line, body: unknown = undefined) => {
    await send();
    const [address, options] = network.mock.calls[0] ?? ['', {}];
    expect(`${options.method} ${address.replace(BASE_URL_V3, '')}`).toBe(line);
    expect(options.body).toBe(body === undefined ? undefined : JSON.stringify(body));
  });

  it.each<[string, () => Promise<unknown>, object]>([
    ['plain', () => SaleService.getSales(STORE), { Accept: JSON_TYPE, 'Content-Type': JSON_TYPE }],
    ['chats', () => AiChatService.getStoreChats(STORE), { 'Content-Type': JSON_TYPE }],
    ['tax calls without a body', () => ZraService.enable(STORE), { Accept: JSON_TYPE }],
    ['guarded', () => IntegrationsService.getIntegrations(STORE), { Accept: JSON_TYPE }],
    [
      'guarded with an empty body',
      () => StockTransferService.reject(STORE, 9),
      { Accept: JSON_TYPE, 'Content-Type': JSON_TYPE },
    ],
    [
      'uploads, whose type the form sets itself',
      () => BusinessItemService.uploadBusinessItemImage(STORE, 3, new FormData()),
      { Accept: JSON_TYPE },
    ],
  ])('headers of %s', async (_name, send, headers) => {
    await send();
    expect(network.mock.calls[0]?.[1].headers).toEqual({ ...headers, Authorization: 'Bearer tok' });
  });

  it.each<[string, () => Promise<unknown>, object]>([
    [
      'a logo',
      () => StoreService.uploadStoreLogo(STORE, 'file:///a/Logo.JPG'),
      { name: 'store-logo.jpg', type: 'image/jpeg' },
    ],
    [
      'a picture address without an ending',
      () => StoreService.uploadStoreLogo(STORE, 'blob:http://127.0.0.1:80/1-2'),
      { name: 'store-logo.png', type: 'image/png' },
    ],
    [
      'a spreadsheet that the phone misnames',
      () =>
        CustomerService.checkImport(STORE, {
          uri: 'file:///a',
          name: 'Mine.CSV',
          mimeType: 'application/vnd.ms-excel',
        }),
      { name: 'Mine.CSV', type: 'text/csv' },
    ],
  ])('uploads %s', async (_name, send, file) => {
    const append = jest.spyOn(FormData.prototype, 'append');
    await send();
    expect(JSON.parse(String(append.mock.calls[0]?.[1]))).toMatchObject(file);
    append.mockRestore();
  });
});

describe('answers', () => {
  const refusal = { success: false, message: 'No.' };

  it('gives a refusal of a plain call as it was sent', async () => {
    answer(422, JSON.stringify(refusal));
    expect(await SaleService.getSales(STORE)).toEqual(refusal);
  });

  it('rejects a plain call answered with an error page', async () => {
    answer(502, '<html>');
    await expect(SaleService.getSales(STORE)).rejects.toThrow();
  });

  it.each([
    [502, '<html>'],
    // A gateway that gave up waiting.
    [504, '{"message":"Endpoint request timed out"}'],
    [200, 'null'],
    [200, '[]'],
    [200, '{"data":{}}'],
  ])('makes a failure of a guarded call answered %s %s', async (status, text) => {
    answer(status, text);
    expect(await IntegrationsService.getIntegrations(STORE)).toEqual({
      success: false,
      message: 'This feature is not available on the server yet.',
      errorCode: 'unreadable',
      data: null,
      errors: [],
      httpStatus: status,
    });
  });

  it.each([
    [200, '', { errorCode: 'unreadable' }],
    [409, JSON.stringify(refusal), refusal],
    [502, '<html>', { errorCode: 'unreadable' }],
  ])('keeps the status %s of a write that must be settled', async (httpStatus, text, fields) => {
    answer(httpStatus, text);
    const receipt = { clientReceiptId: 'r1', lines: [] };
    expect(await PurchaseService.receiveGoods(STORE, 1, receipt)).toEqual({
      ...fields,
      httpStatus,
    });
  });

  it('gives only the well-formed open shifts, and null when there is no list', async () => {
    const open = { storeId: 1, storeName: 'A', shift: { shiftId: 5 } };
    answer(200, JSON.stringify({ success: true, data: { shifts: [null, { storeId: 2 }, open] } }));
    expect(await ShiftService.getMyOpenShifts()).toEqual([open]);
    answer(200, JSON.stringify(refusal));
    expect(await ShiftService.getMyOpenShifts()).toBeNull();
    const log = jest.spyOn(console, 'error').mockImplementation();
    answer(502, '<html>');
    expect(await ShiftService.getMyOpenShifts()).toBeNull();
    expect(log).toHaveBeenCalledWith(expect.stringContaining('Could not load your open shifts: '));
    log.mockRestore();
  });

  it('reads all items of a center page by page', async () => {
    for (const count of [100, 100, 50]) {
      const items = Array.from({ length: count }, (_, id) => ({ businessItemId: id }));
      answer(200, JSON.stringify({ success: true, data: { items, total: 250 } }));
    }
    expect(await StorageCenterService.allItems(STORE, 5, false)).toHaveLength(250);
    expect(network).toHaveBeenCalledTimes(3);
    answer(403, JSON.stringify(refusal));
    await expect(StorageCenterService.allItems(STORE, 5, false)).rejects.toThrow('No.');
  });
});

test('a list like the last one brings the very same records, and a changed one its own', async () => {
  const load = async (name: string) => {
    answer(200, JSON.stringify({ data: { businessItems: [{ businessItemName: name }] } }));
    return (await BusinessItemService.getBusinessItems(STORE)).data?.businessItems;
  };
  const first = await load('Soap');
  expect(await load('Soap')).toBe(first);
  expect(await load('Salt')).toEqual([{ businessItemName: 'Salt' }]);
  network.mockResolvedValueOnce({ status: 200, text: async () => '<html>' } as Response);
  await expect(BusinessItemService.getBusinessItems(STORE)).rejects.toThrow();
});
