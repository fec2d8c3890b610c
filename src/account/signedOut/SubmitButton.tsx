/*
 * Draws the main button of a form, which swaps its icon for a spinner and its label for the busy
 * text while something is being sent. Being busy also disables it, whatever `disabled` says, so a
 * second press can't send the form twice.
 */
import { ActivityIndicator } from 'react-native-paper';
import type { IconName } from '../../ui';
import { Button } from '../../ui';
import { authStyles } from './authScreenStyles';

type SubmitProps = {
  label: string;
  busyLabel: string;
  busy: boolean;
  disabled?: boolean;
  icon?: IconName;
  onPress: () => void;
};

const SmallSpinner = ({ color }: { color: string }) => (
  <ActivityIndicator size={18} color={color} />
);

export function SubmitButton({
  label,
  busyLabel,
  busy,
  disabled = false,
  icon,
  onPress,
}: SubmitProps) {
  return (
    <Button
      mode="contained"
      icon={busy ? SmallSpinner : icon}
      disabled={busy || disabled}
      onPress={onPress}
      style={authStyles.submit}
      contentStyle={authStyles.submitContent}
      labelStyle={authStyles.submitLabel}
    >
      {busy ? busyLabel : label}
    </Button>
  );
}
