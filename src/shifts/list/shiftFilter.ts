import type { ShiftListFilter } from '../../server/services/payloads';

type Days = Pick<ShiftListFilter, 'startDate' | 'endDate'>;

/** Days are texts such as "2024-05-01", which compare as they follow each other. */
export const withFirstDay = <T extends Days>(filter: T, startDate: string): T => ({
  ...filter,
  startDate,
  endDate: filter.endDate && filter.endDate < startDate ? startDate : filter.endDate,
});

export const withLastDay = <T extends Days>(filter: T, endDate: string): T => ({
  ...filter,
  endDate,
  startDate: filter.startDate && filter.startDate > endDate ? endDate : filter.startDate,
});
