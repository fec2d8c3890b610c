import type { ComponentProps } from 'react';
import { TextField } from '../../ui';

export const EMAIL_PROBLEM = 'Email is required or should be valid';

export const EmailField = (props: Omit<ComponentProps<typeof TextField>, 'label'>) => (
  <TextField
    label="Email"
    keyboardType="email-address"
    autoComplete="email"
    autoCapitalize="none"
    {...props}
  />
);
