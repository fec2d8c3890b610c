import type { ComponentProps } from 'react';
// biome-ignore lint/style/noRestrictedImports: these are the ones to use
import { Button as KitButton, IconButton as KitIconButton } from 'react-native-paper';
import { useShut } from '../feedback/Shut';
import { BUSY, unlessInVain } from './doubleTap';

type ButtonProps = ComponentProps<typeof KitButton> & {
  /** What it starts is under way: it shows that, and takes no further press. */
  busy?: boolean;
};

export const Button = ({
  busy = false,
  loading = busy,
  disabled,
  onPress,
  ...props
}: ButtonProps) => (
  <KitButton
    {...props}
    {...(busy && BUSY)}
    loading={loading}
    disabled={useShut(busy || disabled)}
    onPress={onPress && unlessInVain(onPress)}
  />
);

export const IconButton = ({ disabled, ...props }: ComponentProps<typeof KitIconButton>) => (
  <KitIconButton {...props} disabled={useShut(disabled)} />
);
