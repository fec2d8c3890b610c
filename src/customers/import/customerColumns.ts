/*
 * Describes the columns of an imported customers file, with the checks and keyboard settings of
 * each, and builds the row rules from that description.
 */
import { atMost, type ContactColumns, contactRowRules, emailAddress } from '../../ui/sheetImport';

/**
 * Puts the limit into both the check and its message, so they agree: 20 and "Customer TPIN" give
 * "The Customer TPIN field cannot exceed 20 characters in length." The limits equal those of the
 * customer form but are written out here, so a change has to be made in both places.
 */
const noLongerThan = (longest: number, name: string) =>
  atMost(longest, `The ${name} field cannot exceed ${longest} characters in length.`);

/** The columns of a customers file, and what each value has to be. */
export const CUSTOMER_COLUMNS: ContactColumns = {
  code: 'customerId',
  updateNotAllowed: "You can't change existing customers. Remove this row, or ask the store owner.",
  columns: [
    {
      field: 'customerName',
      label: 'Name',
      blank: 'The Customer Name is required.',
      checks: [noLongerThan(150, 'Customer Name')],
    },
    {
      field: 'customerPhone',
      label: 'Phone',
      checks: [noLongerThan(30, 'Customer Phone')],
      input: { keyboardType: 'phone-pad' },
    },
    {
      field: 'customerEmail',
      label: 'Email',
      checks: [
        emailAddress('The Customer Email must be a valid email address.'),
        noLongerThan(150, 'Customer Email'),
      ],
      input: { keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false },
    },
    {
      field: 'customerTpin',
      label: 'TPIN',
      checks: [noLongerThan(20, 'Customer TPIN')],
      input: { keyboardType: 'number-pad' },
    },
    {
      field: 'customerAddress',
      label: 'Address',
      checks: [noLongerThan(255, 'Customer Address')],
      input: { multiline: true },
    },
  ],
};

export const customerRows = contactRowRules(CUSTOMER_COLUMNS);
