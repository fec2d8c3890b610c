import { listSearch } from '../lists/listSearch';
import type { IconName } from '../surfaces/Icon';

/** One choice of an `OptionPicker`. */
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

export const optionSearch = (options: readonly PickerOption[]) =>
  listSearch(
    options,
    ({ title, subtitle, searchText }) => [title, subtitle, searchText].join('\n'),
    ({ pinned }) => pinned === true,
  );
