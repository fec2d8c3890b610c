import { View } from 'react-native';
import { FieldError, SwitchRow } from '../../ui';
import { SheetCell } from '../../ui/sheetImport';

interface FlagCellProps {
  label: string;
  /** "1", "0", or blank where the file doesn't say. */
  value: string;
  isOn: boolean;
  error?: string;
  isNew: boolean;
  /** An import can't change it on an existing item; it turns only to mend a wrong value. */
  fixed?: boolean;
  onChange: (value: string) => void;
}

/** A yes or no of a row under review. */
export function FlagCell({
  label,
  value,
  isOn,
  error,
  isNew,
  fixed = false,
  onChange,
}: FlagCellProps) {
  if (!isNew && value.trim() === '' && !error) {
    return <SheetCell label={label} note="Not in the file. The item keeps its setting." />;
  }
  const locked = fixed && !isNew && !error;
  return (
    <View style={{ marginBottom: 12 }}>
      <SwitchRow
        title={label}
        subtitle={locked ? "Can't be changed for an existing item." : undefined}
        value={isOn}
        disabled={locked}
        onValueChange={(on) => onChange(on ? '1' : '0')}
      />
      {error ? <FieldError>{error}</FieldError> : null}
    </View>
  );
}
