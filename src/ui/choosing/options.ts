import { searchTexts } from '../lists/searchTexts';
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

/** A search over the options, and what gets it ready before the first key. */
export function optionSearch(options: readonly PickerOption[]) {
  const prepare = searchTexts(options, ({ title, subtitle, searchText }) =>
    [title, subtitle, searchText].join('\n'),
  );
  const find = (typed: string): readonly PickerOption[] => {
    const wanted = typed.trim().toLowerCase();
    if (!wanted) return options;
    const texts = prepare();
    return options.filter(({ pinned }, place) => pinned || texts[place]?.includes(wanted));
  };
  return { prepare, find };
}
