import { createSlice } from '@reduxjs/toolkit';
import { newestFirst, recordList } from '../recordList';
import type { Expense } from '../records/expense';

const idOf = ({ expenseId }: Expense) => expenseId;

const list = recordList({
  list: 'expenses',
  active: 'activeExpense',
  idOf,
  inOrder: newestFirst(idOf),
});

export const expensesSlice = createSlice({
  name: 'expenses',
  initialState: list.initialState,
  reducers: {
    setExpenses: list.setWhole,
    saveExpense: list.save,
    deleteExpense: list.remove,
    setActiveExpense: list.setActive,
    resetExpensesSlice: list.reset,
  },
});

export const { setExpenses, saveExpense, deleteExpense, setActiveExpense, resetExpensesSlice } =
  expensesSlice.actions;
