/*
 * Puts a labelled field around filter chips and checks the option strictly equal to the value. It
 * keeps no choice itself, so a tap shows only once the parent passes the new value.
 */
import { Field, FilterChips } from '../../ui';

interface OptionChipsProps<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

/** One choice of a report, all of it in sight. */
export const OptionChips = <Value extends string | number | boolean | null>({
  label,
  options,
  value,
  onChange,
}: OptionChipsProps<Value>) => (
  <Field label={label}>
    <FilterChips
      label={label}
      options={options.map((option) => ({
        ...option,
        icon: option.value === value ? 'check' : undefined,
      }))}
      value={value}
      onChange={onChange}
    />
  </Field>
);
