import type { SectionSalesRow } from '../../../server/services/payloads';
import { readNumber } from '../../../state/readNumber';
import { isRecord } from '../../../state/rules/isRecord';
import { groupedNumber, withCurrency } from '../../../ui';

export type SectionSalesPeriod = 'today' | '7days' | '30days';

export const SECTION_SALES_PERIODS: readonly { value: SectionSalesPeriod; label: string }[] = [
  { value: 'today', label: 'Today' },
  { value: '7days', label: '7 days' },
  { value: '30days', label: '30 days' },
];
export const SECTION_SALES_SUBTITLE = 'Net sales after returns, tax out of ZRA sales · profit';
export const SECTION_SALES_NOTE =
  'Same figures as the Profit Report for each section. An item in two sections counts in both.';
export const SECTION_SALES_EMPTY = 'No section sales in this period.';

/** Sales of items that are in no section. */
export const isNoSectionRow = ({ storeSectionId }: Partial<SectionSalesRow>): boolean =>
  String(storeSectionId ?? '').trim() === '';

const isSectionDeleted = ({ deleted }: { deleted?: unknown }): boolean =>
  deleted === true || deleted === 1 || deleted === '1' || deleted === 'true';

/** The service's rows, with what was sold outside any section at the end. */
export function sectionSalesRows(answered: unknown): SectionSalesRow[] {
  const rows = Array.isArray(answered) ? (answered.filter(isRecord) as unknown[]) : [];
  const sections = rows as SectionSalesRow[];
  return [
    ...sections.filter((row) => !isNoSectionRow(row)),
    ...sections.filter((row) => isNoSectionRow(row)),
  ];
}

export function sectionRowLabel(row: SectionSalesRow): string {
  if (isNoSectionRow(row)) return 'No section';
  return `${row.storeSectionName ?? ''}${isSectionDeleted(row) ? ' (deleted)' : ''}`;
}

export const topNetSales = (rows: readonly SectionSalesRow[]): number =>
  Math.max(0, ...rows.map(({ netSales }) => readNumber(netSales) ?? 0));

/** The bar of a section in percent of its track; none for a section that took nothing. */
export function sectionBarWidth(value: unknown, top: number): number {
  const amount = readNumber(value) ?? 0;
  return amount <= 0 || top <= 0 ? 0 : Math.min(100, Math.max(4, (amount / top) * 100));
}

/** "ZMW -1,234.50", as the profit report writes it; a dash for what isn't a number. */
export function sectionMoney(value: unknown, currency = ''): string {
  const amount = readNumber(value);
  if (amount === null) return '—';
  return withCurrency(groupedNumber(amount).replace('−', '-'), currency);
}
