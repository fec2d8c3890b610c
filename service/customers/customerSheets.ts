/*
 * Sets up the shared contact sheet routes for customers: the columns, the customers listed, and
 * how details are checked, added or changed.
 */
import { contactSheetRoutes } from '../contactSheets';
import type { Customer } from '../records';
import { addCustomer, customerProblems, customersOf, detailsOf } from './customers';

export const customerSheetRoutes = contactSheetRoutes<Customer>({
  noun: 'customer',
  columns: [
    ['Customer Code', 'customerId'],
    ['Name', 'customerName'],
    ['Phone', 'customerPhone'],
    ['Email', 'customerEmail'],
    ['TPIN', 'customerTpin'],
    ['Address', 'customerAddress'],
  ],
  // The default customer stays off the sheets, as editable refuses changes to it too.
  all: (c) =>
    customersOf(c.get('world'), c.get('store')).filter((customer) => !customer.customerIsDefault),
  problems: (_c, details) => customerProblems(details),
  add: (c, details) => addCustomer(c.get('world'), c.get('store'), detailsOf(details)),
  // Writes over the five details only, so the id, the store and the default mark stay.
  change: (customer, details) => Object.assign(customer, detailsOf(details)),
});
