import type { RecordId } from '../../state/ids';
import { sameAsTexts } from '../../state/ids';
import type { StorageCenter } from '../../state/records';
import { Field, ThemedDropdown } from '../../ui';
import { centerLabel } from '../centerRecords';

interface StorageCenterSelectProps {
  label: string;
  centers: readonly StorageCenter[];
  value: RecordId | null;
  onChange: (center: StorageCenter) => void;
  placeholder?: string;
  /** A center that can't be picked here, such as the one the stock comes from. */
  disabledId?: RecordId | null;
  /** What is wrong with the choice. */
  note?: string | null;
}

export function StorageCenterSelect({
  label,
  centers,
  value,
  onChange,
  placeholder = 'Pick a storage center',
  disabledId,
  note,
}: StorageCenterSelectProps) {
  const options = centers
    .filter(({ storageCenterId }) => !sameAsTexts(storageCenterId, disabledId))
    .map((center) => ({ key: String(center.storageCenterId), label: centerLabel(center), center }));
  return (
    <Field label={label} error={note}>
      <ThemedDropdown
        data={options}
        labelField="label"
        valueField="key"
        value={value === null ? null : String(value)}
        placeholder={placeholder}
        accessibilityLabel={label}
        maxHeight={300}
        onChange={({ center }) => onChange(center)}
      />
    </Field>
  );
}
