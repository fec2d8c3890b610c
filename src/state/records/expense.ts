/*
 * A cost booked to one store; a drawer transaction can point to it through `expenseId`.
 */
import type { RecordId } from '../ids';
import type { Amount } from './values';

export interface Expense {
  expenseId: RecordId;
  storeId: RecordId;
  expenseName: string;
  expenseDescription: string;
  expenseAmount: Amount;
  expenseCreatedAt: string;
  expenseUpdatedAt: string;
}
