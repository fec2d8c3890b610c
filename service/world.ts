/*
 * Builds the blank state the service starts from: tables, maps and lists with nothing in them. A
 * call makes its own containers, so two worlds never share a row or an entry.
 */
import type { World } from './records';
import { Table } from './table';

export const createEmptyWorld = (): World => ({
  users: new Table(),
  sessions: new Table(),
  storeTypes: [],
  stores: new Table(),
  assistants: new Table(),
  items: new Table(),
  pictures: new Table(),
  stockMovements: new Map(),
  centers: new Table(),
  customers: new Table(),
  sales: new Table(),
  salesByClientId: new Map(),
  suppliers: new Table(),
  purchases: new Table(),
  purchasesReturns: new Table(),
  shifts: new Table(),
  uploads: new Table(),
  mails: [],
  codes: new Map(),
  challenges: new Map(),
  confirmations: new Map(),
  googleCodes: new Map(),
  deviceLinks: new Map(),
  storePasses: new Map(),
});
