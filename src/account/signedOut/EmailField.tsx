import type { ComponentProps } from 'react';
import { TextField } from '../../ui';

export const EMAIL_PROBLEM = 'Email is required or should be valid';

/** Keyboards add a blank after each suggestion, and no address holds one. */
export const EmailField = ({
  onChangeText,
  ...props
}: Omit<ComponentProps<typeof TextField>, 'label'>) => (
  <TextField
    label="Email"
    keyboardType="email-address"
    autoComplete="email"
    autoCapitalize="none"
    onChangeText={(typed) => onChangeText?.(typed.replace(/\s/g, ''))}
    {...props}
  />
);
