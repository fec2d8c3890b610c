import type { BusinessItem } from '../../state/records';
import type { Form } from '../../ui';

type TextFieldName = {
  [Name in keyof BusinessItem]-?: string extends BusinessItem[Name] ? Name : never;
}[keyof BusinessItem];

/** A stored item brings numbers and nulls where a text field needs a text. */
export const textOf = (form: Form<BusinessItem>, name: TextFieldName) => ({
  ...form.field(name),
  value: String(form.values[name] ?? ''),
});
