/*
 * Checks how a report request is put together: which days a period covers, when a custom range is
 * refused, and which storage center goes along. The date tests pass in the current day, so they
 * give the same result whenever they run. The center tests look up real entries of REPORTS by id,
 * so renaming a report id there breaks them.
 */
import type { StorageCenter } from '../../state/records';
import { dateRangePayload, type ReportPeriod } from '../reports/reportPeriod';
import { REPORTS, type ReportDefinition } from '../reports/reports';
import { selectedPeriodCenterId, withStockReportOptions } from '../reports/stockReportOptions';

/**
 * No zone is given, so this is local time. The hour in mid-afternoon shows that the time of day
 * does not leak into the payload.
 */
const day = (text: string) => new Date(`${text}T15:30:00`);

test.each<[ReportPeriod, string, string, string]>([
  ['today', '2026-03-05', '2026-03-05', '2026-03-05'],
  // A Thursday: the week goes from Sunday to Saturday, across the new year.
  ['week', '2026-01-01', '2025-12-28', '2026-01-03'],
  ['week', '2026-03-01', '2026-03-01', '2026-03-07'],
  ['month', '2028-02-10', '2028-02-01', '2028-02-29'],
])('%s on %s', (period, today, first, last) => {
  expect(dateRangePayload(1, period, {}, day(today))).toEqual({
    payload: { storeId: 1, startDate: `${first} 00:00:00`, endDate: `${last} 23:59:00` },
  });
});

test('a range of its own needs both days, in their order', () => {
  // The end day is set at 01:00 and the start at 15:30, so a range of one day passes only if days
  // are compared and not moments.
  const range = (startDate?: string, endDate?: string) =>
    dateRangePayload(1, 'custom', {
      startDate: startDate ? day(startDate) : null,
      endDate: endDate ? new Date(`${endDate}T01:00:00`) : null,
    });
  expect(range('2026-03-05', '2026-03-05')).toHaveProperty('payload');
  expect(range('2026-03-05')).toEqual({
    error: 'Please select both start and end dates for the custom range.',
  });
  expect(range('2026-03-06', '2026-03-05')).toEqual({
    error: 'Starting date must be older than ending date.',
  });
});

const center = (id: number | string, rest: Partial<StorageCenter> = {}): StorageCenter => ({
  storageCenterId: id,
  storageCenterName: `Center ${id}`,
  storageCenterStatus: 'active',
  ...rest,
});
const primary = center(1, { storageCenterIsPrimary: 1 });
const reportOf = (id: string) => REPORTS.find((report) => report.id === id) as ReportDefinition;

// A center is sent along only for a stock report, and only if it is one of several usable ones.
// The id '2' matches 2 and is sent as a number; an unknown 9 or an archived center leaves the
// options empty.
test.each([
  ['stockMovement', [primary, center('2')], 2, { storageCenterId: 2, leaveOutUnmoved: true }],
  ['inventory', [primary, center(2)], 1, {}],
  ['inventory', [primary, center(2)], 9, {}],
  ['inventory', [primary, center(2, { storageCenterStatus: 'archived' })], 2, {}],
  ['sales', [primary, center(2)], 2, {}],
])('the %s report of a storage center', (id, centers, storageCenterId, expected) => {
  const report = reportOf(id);
  expect(withStockReportOptions({}, report, { centers, storageCenterId })).toEqual(expected);
});

test('the primary center is chosen until another one is', () => {
  const choices = [center(2), primary];
  // The primary center wins although it is second in the list, and its id comes back as text.
  expect(selectedPeriodCenterId(choices, null)).toBe('1');
  expect(selectedPeriodCenterId(choices, '2')).toBe('2');
  expect(selectedPeriodCenterId([], 2)).toBeNull();
});
