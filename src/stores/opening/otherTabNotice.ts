import { offlineStore } from '../../offline/offlineStore';
import { systemAlert } from '../../platform/alert';
import { DatabaseInUse } from '../../platform/databaseInUse';

/** Every sale is first saved on the device, which only one tab can do. Told before a cart is filled in vain. */
export async function tellOfOtherTab(): Promise<void> {
  try {
    await offlineStore();
  } catch (error) {
    if (!(error instanceof DatabaseInUse)) return;
    void systemAlert({
      title: 'Pembra Stores is open in another tab',
      message: "You can look around here, but this tab can't sell until you close the other one.",
    });
  }
}
