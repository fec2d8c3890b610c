import { screen } from '../ui/navigation/routeEntry';
import { ConversationScreen } from './screens/chat/ConversationScreen';
import { NewChatScreen } from './screens/chat/NewChatScreen';
import { AddExpenseScreen } from './screens/expenses/AddExpenseScreen';
import { EditExpenseScreen } from './screens/expenses/EditExpenseScreen';
import { ExpenseScreen } from './screens/expenses/ExpenseScreen';

export const dashboardRoutes = [
  screen('AddExpenseScreen', () => AddExpenseScreen),
  screen('ExpenseScreen', () => ExpenseScreen),
  screen('EditExpenseScreen', () => EditExpenseScreen),
  screen('NewChatScreen', () => NewChatScreen),
  screen('ConversationScreen', () => ConversationScreen),
];
