import { screen } from '../ui/navigation/routeEntry';
import { ShiftScreen } from './screens/ShiftScreen';

/** The screens over an open store. The list of shifts itself is one of the store menu's. */
export const shiftsRoutes = [screen('ShiftScreen', () => ShiftScreen)];
