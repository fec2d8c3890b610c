import { createSlice } from '@reduxjs/toolkit';
import { recordList } from '../recordList';
import type { Expense } from '../records/expense';

const list = recordList({
  list: 'expenses',
  active: 'activeExpense',
  idOf: (expense: Expense) => expense.expenseId,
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
