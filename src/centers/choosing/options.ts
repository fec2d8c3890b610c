import type { IconName } from '../../ui';

/** One choice of a `TransferPickerDialog`. */
export interface PickerOption {
  key: string;
  title: string;
  subtitle?: string;
  /** A short figure at the right end: "12 on hand". */
  right?: string;
  icon?: IconName;
  disabled?: boolean;
  disabledReason?: string;
  /** Found by a search though it isn't shown, such as a barcode. */
  searchText?: string | null;
  selected?: boolean;
  /** Stays in sight whatever is searched. */
  pinned?: boolean;
}

export const joined = (...texts: (string | null | undefined | false)[]): string =>
  texts.filter(Boolean).join(' · ');

export function matchingOptions(options: readonly PickerOption[], search: string) {
  const wanted = search.trim().toLowerCase();
  if (!wanted) return options;
  return options.filter(
    ({ title, subtitle, searchText, pinned }) =>
      pinned || [title, subtitle, searchText].some((text) => text?.toLowerCase().includes(wanted)),
  );
}
