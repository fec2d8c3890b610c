/*
 * Asks the service for a store's dashboard and puts it into the app's state with the day of
 * asking. A true result says only that a readable dashboard came: it is also given when the id
 * isn't a number or the question no longer counts, and nothing is stored then.
 */
import { logFailure } from '../../platform/log';
import { dayNow } from '../../state/calendar';
import { idAsNumber, type RecordId } from '../../state/ids';
import { readStoreDashboard } from '../../state/rules';
import { setActiveStoreDashboard } from '../../state/slices/deriziZudireSlice';
import { store } from '../../state/store';
import { StoreService } from '../services/StoreService';
import { askingFor } from './keeper';
import { isOpenInDashboard } from './openStore';
import { successDataOrNothing } from './runLoad';

/** Whether the service gave a dashboard. It is kept only while its store's dashboard is open. */
export async function loadStoreDashboard(storeId: RecordId): Promise<boolean> {
  const question = askingFor(loadStoreDashboard, storeId);
  // Taken before the wait, so an answer that comes after midnight still carries the day it was
  // asked on.
  const askedOn = dayNow();
  try {
    const data = successDataOrNothing(await StoreService.getStoreDashboard(storeId));
    const dashboard = readStoreDashboard(data?.dashboard);
    const counts = question.answered();
    if (!dashboard) return false;
    const id = idAsNumber(storeId);
    if (id !== null && isOpenInDashboard(id) && counts) {
      store.dispatch(setActiveStoreDashboard({ storeId: id, dashboard, askedOn }));
    }
    return true;
  } catch (error) {
    logFailure('Failed to load the store dashboard', error);
    return false;
  } finally {
    question.end();
  }
}
