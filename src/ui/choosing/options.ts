import { findAsNeeded } from '../lists/findAsNeeded';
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
  const find = (typed: string) => {
    const wanted = typed.trim().toLowerCase();
    if (!wanted) return findAsNeeded(options, () => true);
    const texts = prepare();
    return findAsNeeded(
      options,
      ({ pinned }, place) => pinned || (texts[place]?.includes(wanted) ?? false),
    );
  };
  return { prepare, find };
}
