import type { ComponentProps } from 'react';
import type { CustomerForm } from '../../server/services/payloads';
import { type Form, TextField } from '../../ui';
import { CUSTOMER_TEXT_LIMITS } from './customerFormRules';

const FIELDS: [keyof CustomerForm, ComponentProps<typeof TextField>][] = [
  ['customerName', { label: 'Customer Name' }],
  ['customerPhone', { label: 'Phone', keyboardType: 'phone-pad' }],
  ['customerEmail', { label: 'Email', keyboardType: 'email-address', autoCapitalize: 'none' }],
  ['customerTpin', { label: 'TPIN', keyboardType: 'number-pad' }],
  ['customerAddress', { label: 'Address', multiline: true }],
];

interface Props {
  form: Form<CustomerForm>;
  disabled: boolean;
}

export function CustomerFormFields({ form, disabled }: Props) {
  return FIELDS.map(([name, input]) => {
    const { onChangeText, ...field } = form.field(name);
    return (
      <TextField
        key={name}
        {...input}
        {...field}
        onChangeText={(text) => {
          onChangeText(text);
          form.mark({ [name]: null });
        }}
        maxLength={CUSTOMER_TEXT_LIMITS[name]}
        disabled={disabled}
      />
    );
  });
}
