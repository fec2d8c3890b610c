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

/** Gives a search over the options. Their texts are made once, if possible before the first key: there may be 20,000. */
export function optionSearch(options: readonly PickerOption[]) {
  let texts: string[] | undefined;
  const prepare = () => {
    texts ??= options.map(({ title, subtitle, searchText }) =>
      [title, subtitle, searchText].join('\n').toLowerCase(),
    );
    return texts;
  };
  const find = (typed: string): readonly PickerOption[] => {
    const wanted = typed.trim().toLowerCase();
    if (!wanted) return options;
    const searched = prepare();
    return options.filter(({ pinned }, place) => pinned || searched[place]?.includes(wanted));
  };
  return { prepare, find };
}
