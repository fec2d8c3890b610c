import type { Store } from '../../state/records';
import { checkFields } from '../../ui';
import { accessCodeStep, storeCodePromptFor } from '../accessCode/storeCodeRules';
import {
  currencyForCountry,
  emptyStoreForm,
  newStoreBody,
  type StoreFormValues,
  storeFormChecks,
  storeFormFrom,
  typedSkuPrefix,
  updateStoreBody,
} from '../form/storeFormRules';
import {
  fitWithin,
  isPhonePhoto,
  LOGO_SHAPE_WARNING,
  LOGO_TOO_SMALL,
  LOGO_TYPE_PROBLEM,
  logoBytesProblem,
  logoShapeWarning,
  logoSizeProblem,
  logoTypeProblem,
} from '../logo/logoRules';
import {
  allowsNegativeStock,
  isCloseTime,
  requiresAssistantCode,
  requiresShiftToSell,
  typedCloseTime,
} from '../storeSettings';

const complete: StoreFormValues = {
  ...emptyStoreForm,
  storeName: 'Kiosk',
  storeDescription: ' ',
  storeCountry: 'ZM',
  storeCurrency: 'ZMW',
  storeAddress: 'Lusaka',
  storeTypeId: 1,
};

describe('the form of a store', () => {
  test.each<[wrong: string | null, changes: Partial<StoreFormValues>]>([
    [null, {}],
    ['storeName', { storeName: '', storeDescription: '' }],
    ['storeCurrency', { storeCurrency: undefined }],
    ['storeTypeId', { storeTypeId: null, storeAddress: '' }],
    ['storeTpin', { storeTpin: '123456789' }],
    [null, { storeTpin: null }],
    ['storeSkuPrefix', { storeSkuPrefix: 'A' }],
    ['closeTime', { autoClose: true, closeTime: '24:00' }],
    [null, { autoClose: false, closeTime: '24:00' }],
  ])('stops at the first wrong field: %s', (wrong, changes) => {
    const { errors, passed } = checkFields({ ...complete, ...changes }, storeFormChecks, {}, true);
    expect(passed).toBe(wrong === null);
    expect(Object.entries(errors).flatMap(([field, text]) => (text ? field : []))).toEqual(
      wrong === null ? [] : [wrong],
    );
  });

  test('keeps marks behind the field that failed now', () => {
    const marked = { storeTpin: 'TPIN must be exactly 10 digits' };
    const { errors } = checkFields({ ...complete, storeName: '' }, storeFormChecks, marked, true);
    expect(errors).toEqual({ storeName: 'Store name is required', ...marked });
  });

  test('a country brings its own currency, if it has one', () => {
    expect(currencyForCountry('GH', 'USD')).toBe('GHS');
    expect(currencyForCountry('KE', 'USD')).toBe('USD');
    expect(typedSkuPrefix('ab-1')).toBe('AB1');
  });

  test('sends only what a store has, and returns untouched values as they came', () => {
    expect(newStoreBody(complete, 7)).toEqual({
      userId: 7,
      storeName: 'Kiosk',
      storeDescription: ' ',
      storeCountry: 'ZM',
      storeCurrency: 'ZMW',
      storeTpin: '',
      storeAddress: 'Lusaka',
      storeTypeId: 1,
      storeAllowNegativeStock: 1,
    });
    const store: Store = {
      storeId: '12',
      userId: 7,
      storeName: 'Kiosk',
      storeTpin: null,
      storeSkuPrefix: 'KIO',
      storeAllowNegativeStock: 'FALSE ',
      storeShiftAutoCloseAt: '22:00',
    };
    const values = storeFormFrom(store);
    expect(updateStoreBody(values, store)).toMatchObject({
      storeId: '12',
      storeTpin: null,
      storeAllowNegativeStock: 0,
      storeRequireShiftToSell: 0,
      storeShiftAutoCloseAt: '22:00',
      storeSkuPrefix: 'KIO',
    });
    const body = updateStoreBody({ ...values, autoClose: false, storeSkuPrefix: '' }, store);
    expect(body.storeShiftAutoCloseAt).toBeNull();
    expect(body).not.toHaveProperty('storeSkuPrefix');
  });
});

test('selling settings: each flag has its own default', () => {
  expect([undefined, null, 1, '0', ' FALSE', 0].map(allowsNegativeStock)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect([undefined, 2, 'yes', '1', ' True ', true].map(requiresShiftToSell)).toEqual([
    false,
    false,
    false,
    true,
    true,
    true,
  ]);
});

test.each([
  ['2330', '23:30', true],
  ['7:30', '7:30', false],
  ['24:00', '24:00', false],
  ['00:00', '00:00', true],
  ['1:2:3x45', '1:23', false],
  ['12', '12', false],
])('the close time typed as %s', (typed, shaped, valid) => {
  expect(typedCloseTime(typed)).toBe(shaped);
  expect(isCloseTime(shaped)).toBe(valid);
});

describe('the logo', () => {
  test.each([
    [2000, 1000, 512, 256, null],
    [900, 250, 512, 142, LOGO_SHAPE_WARNING],
    [600, 200, 512, 171, null],
    [4000, 100, 512, 13, LOGO_SHAPE_WARNING],
    [64, 64, 64, 64, null],
  ])('%i by %i pixels', (width, height, fittedWidth, fittedHeight, warning) => {
    expect(fitWithin({ width, height }, 512)).toEqual({ width: fittedWidth, height: fittedHeight });
    expect(logoShapeWarning({ width, height })).toBe(warning);
    expect(logoSizeProblem({ width, height })).toBeNull();
  });

  test('is refused when it is too small, too large or no picture for receipts', () => {
    expect(logoSizeProblem({ width: 63, height: 500 })).toBe(LOGO_TOO_SMALL);
    expect(logoBytesProblem(1_048_576)).toBeNull();
    expect(logoBytesProblem(1_048_577)).toContain('(1.1 MB)');
    expect(logoBytesProblem(2_000_000)).toContain('(2.0 MB)');
    expect(logoTypeProblem('logo.gif', '')).toBe(LOGO_TYPE_PROBLEM);
    expect(logoTypeProblem('png', '')).toBe(LOGO_TYPE_PROBLEM);
    expect(logoTypeProblem('LOGO.PNG', 'application/octet-stream')).toBeNull();
    expect(isPhonePhoto('IMG_1.HEIC', '')).toBe(true);
    expect(isPhonePhoto('IMG_1.HEIC', 'image/jpeg')).toBe(false);
  });
});

test('a store asks for its code only when it surely wants one', () => {
  expect([' TRUE ', '1', 1, true].every(requiresAssistantCode)).toBe(true);
  expect([2, 'yes', '0', 0, null, undefined].some(requiresAssistantCode)).toBe(false);

  const asks = (status: number, required: unknown, passUntil: unknown = null) =>
    accessCodeStep(status, { data: { required, passUntil } });
  expect(asks(200, true)).toBe('ask');
  expect([asks(200, 'true'), asks(500, true), asks(200, true, '2026-01-01')]).toEqual(
    Array(3).fill('open'),
  );

  expect(storeCodePromptFor([3], [], true, '3')).toBe(3);
  expect(storeCodePromptFor([3], [3], true, 3)).toBeNull();
  expect(storeCodePromptFor([3], [], false, 3)).toBeNull();
});
