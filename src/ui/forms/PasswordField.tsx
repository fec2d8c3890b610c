import { type ComponentProps, useState } from 'react';
import { TextInput } from 'react-native-paper';
import { TextField } from './TextField';

type Props = Omit<ComponentProps<typeof TextField>, 'right' | 'secureTextEntry'> & {
  /** Given together when several fields share one eye; otherwise the field keeps its own. */
  hidden?: boolean;
  onHiddenChange?: (hidden: boolean) => void;
};

export function PasswordField({ hidden, onHiddenChange, ...field }: Props) {
  const [ownHidden, setOwnHidden] = useState(true);
  const isHidden = hidden ?? ownHidden;
  return (
    <TextField
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="password"
      {...field}
      secureTextEntry={isHidden}
      right={
        <TextInput.Icon
          icon={isHidden ? 'eye-off-outline' : 'eye-outline'}
          accessibilityLabel={isHidden ? 'Show password' : 'Hide password'}
          forceTextInputFocus={false}
          onPress={() => (onHiddenChange ?? setOwnHidden)(!isHidden)}
        />
      }
    />
  );
}
