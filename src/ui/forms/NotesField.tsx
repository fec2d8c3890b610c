import { StyleSheet, View } from 'react-native';
import { Muted } from '../text/Texts';
import { useGlass } from '../theme';
import { TextField } from './TextField';

interface NotesFieldProps {
  value: string;
  onChangeText: (text: string) => void;
  maxLength: number;
  placeholder: string;
}

/** Optional notes, with how much of the room is used. */
export function NotesField({ value, maxLength, ...input }: NotesFieldProps) {
  const glass = useGlass();
  return (
    <View>
      <TextField
        label="Notes (optional)"
        multiline
        numberOfLines={3}
        value={value}
        maxLength={maxLength}
        style={styles.field}
        {...input}
      />
      <Muted style={styles.count} color={value.length > maxLength ? glass.dangerSoftFg : undefined}>
        {value.length}/{maxLength}
      </Muted>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 4 },
  count: { textAlign: 'right', fontSize: 12, marginBottom: 12 },
});
