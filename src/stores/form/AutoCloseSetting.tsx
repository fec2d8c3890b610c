import { StyleSheet } from 'react-native';
import { TextField } from '../../ui';
import { DEFAULT_CLOSE_TIME, typedCloseTime } from '../storeSettings';
import { AutoCloseSwitch } from './SettingSwitch';

interface Props {
  on: boolean;
  time: string;
  onChangeOn: (on: boolean) => void;
  onChangeTime: (time: string) => void;
  error?: string | null;
}

/** The time of day at which the service closes every open shift. */
export function AutoCloseSetting({ on, time, onChangeOn, onChangeTime, error }: Props) {
  return (
    <AutoCloseSwitch value={on} onChange={onChangeOn}>
      {on ? (
        <TextField
          label="Close time"
          placeholder={DEFAULT_CLOSE_TIME}
          keyboardType="numbers-and-punctuation"
          maxLength={5}
          value={time}
          onChangeText={(typed) => onChangeTime(typedCloseTime(typed))}
          error={error}
          style={styles.time}
        />
      ) : null}
    </AutoCloseSwitch>
  );
}

const styles = StyleSheet.create({ time: { marginTop: 12, marginBottom: 0 } });
