import {
  atMost,
  type CellCheck,
  type ContactColumns,
  contactRowRules,
  emailAddress,
} from '../../ui/sheetImport';

const WRONG_PHONE = 'Enter a valid phone number, with its country code.';

const hasPhoneDigits: CellCheck = (phone) =>
  phone.replace(/[^0-9]/g, '').length < 6 ? WRONG_PHONE : null;

/** What a supplier's details have to be, typed into the form or read from a file. */
export const SUPPLIER_COLUMNS: ContactColumns = {
  code: 'supplierId',
  updateNotAllowed: "You can't change existing suppliers. Remove this row, or ask the store owner.",
  columns: [
    {
      field: 'supplierName',
      label: 'Name',
      blank: "Enter the supplier's name.",
      checks: [atMost(100, 'The name can have at most 100 characters.')],
    },
    {
      field: 'supplierPhone',
      label: 'Phone',
      blank: "Enter the supplier's phone number.",
      checks: [atMost(30, WRONG_PHONE), hasPhoneDigits],
      input: { keyboardType: 'phone-pad' },
    },
    {
      field: 'supplierEmail',
      label: 'Email',
      checks: [
        emailAddress('Enter a valid email address.'),
        atMost(100, 'The email can have at most 100 characters.'),
      ],
      input: { keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false },
    },
    {
      field: 'supplierAddress',
      label: 'Address',
      checks: [atMost(1000, 'The address can have at most 1,000 characters.')],
      input: { multiline: true },
    },
    {
      field: 'supplierCategory',
      label: 'Category',
      checks: [atMost(100, 'The category can have at most 100 characters.')],
    },
  ],
};

export const supplierRows = contactRowRules(SUPPLIER_COLUMNS);
