import { itemsById } from '../../items/businessItem';
import type { TransferDestination, TransferPreview } from '../../server/services/payloads';
import type { BusinessItem, StockTransferLine } from '../../state/records';
import { quantityOrDash } from '../../ui/text/amounts';
import {
  CREATE_HERE,
  newReceiveLines,
  parseReceived,
  receiveLineProblems,
  type TransferReceiveLine,
  toAcceptPayload,
} from '../receiving/receiveLines';
import { receiveRefusal } from '../receiving/receiveRefusal';
import { pickDestination, typeNotes, typeQuantity } from '../sending/draftLines';
import {
  buildPayload,
  checkDraft,
  isSentAgain,
  mapApiErrors,
  parseQuantity,
} from '../sending/draftRules';
import { asTried, getDraft, resetDraft, setDraft } from '../sending/transferDraft';
import { detailLineReceipt, historyReceivedText, lostInTransitText } from '../transferFigures';

let mockCount = 0;
jest.mock('../../platform/random', () => ({
  randomUuid: () => {
    mockCount += 1;
    return `reference-${mockCount}`;
  },
}));

const item = (businessItemId: number, stockLevel: string, more: Partial<BusinessItem> = {}) => ({
  businessItemId,
  businessItemName: `Item ${businessItemId}`,
  businessItemSellingPrice: 1,
  businessItemStockTrackingEnabled: 1,
  businessItemType: 2,
  stockLevel,
  ...more,
});
const sentLine = (id: number, quantity: number, more: Partial<StockTransferLine> = {}) => ({
  stockTransferItemId: id,
  sourceBusinessItemId: id,
  quantity,
  ...more,
});

describe('sending', () => {
  const draftOf = (...lines: [number | null, string][]) => {
    resetDraft(1);
    setDraft((draft) => ({
      ...draft,
      lines: lines.map(([sourceBusinessItemId, quantity], at) => ({
        key: String(at),
        sourceBusinessItemId,
        quantity,
      })),
    }));
    return getDraft();
  };

  test('the phone checks each line against what is on hand', () => {
    expect([' 3 ', '5.', '.5'].map(parseQuantity)).toEqual([3, 5, 0.5]);
    for (const typed of ['0', '.', '1.234', '1,5', '100000000'])
      expect([typed, parseQuantity(typed)]).toEqual([typed, null]);
    const items = itemsById([item(1, '3.5'), item(2, '-1')]);
    const check = checkDraft(draftOf([1, '3.5'], [1, '4'], [2, '1'], [null, ''], [9, '1']), items);
    expect(check.lineErrors).toEqual({
      1: { quantity: 'Only 3.5 left of Item 1.' },
      2: { quantity: 'Item 2 is out of stock.' },
      3: {
        sourceBusinessItemId: 'Pick the item to send.',
        quantity: 'Quantity must be more than zero, with at most 2 decimals.',
      },
      4: { sourceBusinessItemId: 'Pick the item to send.' },
    });
    expect(checkDraft(draftOf(), items).generalErrors).toEqual([
      'Add at least one item to transfer.',
    ]);
  });

  test('only what was tried before goes out again without a check', () => {
    const tried = asTried({ ...draftOf([1, '60']), preview: {} as TransferPreview });
    setDraft(() => tried);
    const afterTyping = (...typed: string[]) => {
      for (const text of typed) setDraft(typeQuantity('0', text));
      return isSentAgain(getDraft());
    };
    expect([afterTyping(), afterTyping('6'), afterTyping('6', '60')]).toEqual([true, false, true]);
    expect(isSentAgain(typeNotes('For Ann')(tried))).toBe(false);
    expect(isSentAgain({ ...tried, tried: undefined })).toBe(false);
  });

  test('another destination keeps the lines, and the way back to a tried one brings what was sent', () => {
    const [b, c] = [2, 3].map((storeId) => ({ storeId, storeName: `Shop ${storeId}` }));
    draftOf([1, '60']);
    setDraft(pickDestination(b as TransferDestination));
    setDraft((draft) => asTried({ ...draft, preview: {} as TransferPreview }));
    setDraft(pickDestination(c as TransferDestination));
    expect(getDraft()).toMatchObject({
      destination: c,
      lines: [{ quantity: '60' }],
      preview: null,
    });
    setDraft(typeQuantity('0', '6'));
    setDraft(pickDestination(b as TransferDestination));
    expect(isSentAgain(getDraft())).toBe(true);
  });

  test('a draft keeps its reference until a new one is started', () => {
    const draft = draftOf([1, '2']);
    expect(buildPayload(draft, false)).toEqual({
      lines: [{ sourceBusinessItemId: 1, quantity: 2 }],
    });
    setDraft((current) => ({ ...current, notes: ' hi ' }));
    expect(buildPayload(getDraft(), true)).toMatchObject({
      notes: 'hi',
      clientReference: draft.clientReference,
    });
    resetDraft(1);
    expect(getDraft().clientReference).not.toBe(draft.clientReference);
  });

  test('refusals find their lines', () => {
    const { lines } = draftOf([1, '2'], [2, '2']);
    const errors = [
      { index: 0, field: 'destinationBusinessItemId', message: 'a' },
      { index: 0, field: 'lines', message: 'b' },
      { index: 1, field: 'quantity', message: 'c' },
      { index: 5, message: 'd' },
      'd',
    ];
    expect(mapApiErrors({ errors: errors as never }, lines, 'fallback')).toEqual({
      lineErrors: { 0: { lines: 'a' }, 1: { quantity: 'c' } },
      generalErrors: ['d'],
    });
    expect(mapApiErrors({ errors: { x: ['first'] } }, lines, 'fallback').generalErrors).toEqual([
      'first',
    ]);
  });
});

describe('receiving', () => {
  const sent = [sentLine(11, 5, { sourceTaxCode: 'B' }), sentLine(12, 2), sentLine(13, 1)];
  const linesWith = (...changes: Partial<TransferReceiveLine>[]) =>
    newReceiveLines(sent).map((line, at) => ({ ...line, destination: at + 1, ...changes[at] }));
  const items = itemsById([1, 2, 3].map((id) => item(id, '0')));
  const problems = (...changes: Partial<TransferReceiveLine>[]) =>
    Object.fromEntries(receiveLineProblems(linesWith(...changes), sent, items));

  test('each line says what keeps it from being accepted', () => {
    expect(['0', ' 3 ', '.5', '5.', '1.234', '-1', '1,5', ''].map(parseReceived)).toEqual([
      0,
      3,
      0.5,
      null,
      null,
      null,
      null,
      null,
    ]);
    expect(problems()).toEqual({});
    expect(problems({ received: '5.01' }, { received: 'x' }, { destination: 1 })).toEqual({
      0: { received: 'Only 5 were sent.' },
      1: { received: 'Enter 0 or more, at most 2 decimals.' },
    });
    expect(problems({ received: '3' }, { destination: 1 }, { destination: 9 })).toEqual({
      0: { shortReason: 'Say why 2 did not arrive.' },
      1: { destination: 'Already used on another line.' },
      2: { destination: 'That item is not in this store.' },
    });
    const other = { shortReason: 'other', shortNote: ' ' };
    expect(problems({ received: '0', destination: null, ...other })).toEqual({
      0: { shortNote: 'Add a note to say what happened.' },
    });
  });

  test('the accept body holds only what applies to each line', () => {
    const lines = linesWith(
      { destination: CREATE_HERE },
      { received: '0', shortReason: 'missing', shortNote: ' ' },
      { received: '0.5', shortReason: 'other', shortNote: ' torn ' },
    );
    const rest = [
      { stockTransferItemId: 12, receivedQuantity: 0, shortReason: 'missing' },
      {
        stockTransferItemId: 13,
        receivedQuantity: 0.5,
        destinationBusinessItemId: 3,
        shortReason: 'other',
        shortNote: 'torn',
      },
    ];
    const created = { stockTransferItemId: 11, receivedQuantity: 5, createInDestination: true };
    expect(toAcceptPayload(lines, sent, null).lines).toEqual([created, ...rest]);
    const profile = { allowedTaxCodes: ['TOT'], defaultTaxCode: '' };
    expect(toAcceptPayload(lines, sent, profile).lines).toEqual([
      { ...created, newItemTaxCode: 'TOT' },
      ...rest,
    ]);
  });

  test('a refusal tells whether the transfer still waits', () => {
    const refusal = (answer: object) => receiveRefusal(answer, 'fallback');
    expect(refusal({ httpStatus: 404 })).toMatchObject({ leave: true, text: 'fallback' });
    expect(refusal({ errors: ['This transfer was already rejected.'] }).leave).toBe(true);
    const onLine = refusal({ message: 'm', errors: [{ index: 1, message: 'Too many' }] });
    expect(onLine).toEqual({ leave: false, text: null, byLine: new Map([[1, ['Too many']]]) });
  });
});

test('figures of a transfer', () => {
  expect([12, 2.5, 1.006, 0.005, '3', undefined].map(quantityOrDash)).toEqual([
    '12',
    '2.5',
    '1.01',
    '0.01',
    '—',
    '—',
  ]);
  const short = (shortQuantity: number, unitCostPrice: number | null) =>
    sentLine(1, 5, { shortQuantity, unitCostPrice });
  expect(lostInTransitText([short(2, 0.125)])).toBe('Lost in transit: 0.26');
  expect(lostInTransitText([short(1.5, 3.333), short(0, 9)])).toBe('Lost in transit: 5.00');
  expect(lostInTransitText([short(2, null)])).toBeNull();
  expect(historyReceivedText({ receivedQuantityTotal: '7', totalQuantity: 10 })).toBe('7 received');
  expect(historyReceivedText({ receivedQuantityTotal: 10, totalQuantity: 10 })).toBeNull();
  expect(detailLineReceipt(sentLine(1, 5), 'received').received).toBeNull();
  expect(detailLineReceipt(sentLine(1, 5), 'completed').received).toBe(5);
});
