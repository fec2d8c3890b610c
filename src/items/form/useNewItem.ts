import { useState } from 'react';
import { appDataLoader, useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { RecordId } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { addBusinessItem } from '../../state/slices/businessItemsSlice';
import { store } from '../../state/store';
import { type Form, judgeSent, showMessage, useSending } from '../../ui';
import { newItemThing } from '../itemThings';
import { getDefaultTaxCode } from '../taxTypes';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

type Answer = Awaited<ReturnType<typeof BusinessItemService.createBusinessItem>>;

/** An item without a tax gets its store's own. That may still have to be read: any other would be charged wrongly. */
async function send(storeId: RecordId, item: Partial<BusinessItem>): Promise<Answer> {
  if (item.businessItemApplicableTax) return BusinessItemService.createBusinessItem(storeId, item);
  if (!store.getState().zra.isKnown) await appDataLoader.loadZraStatus(storeId).catch(() => {});
  const { isKnown, taxProfile } = store.getState().zra;
  if (!isKnown) return { success: false };
  const businessItemApplicableTax = getDefaultTaxCode(taxProfile);
  return BusinessItemService.createBusinessItem(storeId, { ...item, businessItemApplicableTax });
}

/**
 * Adds an item to the open store. The form may stay open over the new item, and hold more by then than was
 * sent: saving that as well would make the item's twin.
 */
export function useNewItem<Values extends object>(form: Form<Values>, name: string) {
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const { singular, plural, singularTitle: itemWord } = useBusinessItemLabels();
  const storeId = useOpenStoreId();
  const thing = newItemThing(storeId, name);
  const saving = useSending({ things: [thing], inPlace: true });
  /** The item made last, as it was sent; with its name when the form was changed before the answer. */
  const [added, setAdded] = useState<{ values: Values; thing: string | null } | null>(null);

  const create = (item: Partial<BusinessItem>, onAdded: (item: BusinessItem) => unknown) => {
    if (!form.check()) return;
    const openIt = 'Open it from the list to change it.';
    if (added && (added.thing === thing || form.shows(added.values)))
      return showMessage(`This ${singular} has been added already. ${openIt}`);
    const { values } = form;
    void saving.run(() => send(storeId, item), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.businessItem)),
      done: ({ data }) => {
        const item = data?.businessItem;
        if (!item) return;
        void itemsChanged(storeId, [addBusinessItem(item)]);
        const showsSent = form.shows(values);
        setAdded({ values, thing: showsSent ? null : thing });
        if (showsSent) onAdded(item);
        else showMessage(`${itemWord} added, without what you have typed since. ${openIt}`);
      },
      refused: {
        title: `${itemWord} not saved`,
        text: 'The item could not be saved. Please try again.',
      },
      lost: {
        happened: `The ${singular} has been added`,
        look: `look at the list of ${plural}`,
        right: 'businessItem.list',
      },
      lookAgain: () => refreshStock(storeId),
      log: 'Could not save the item',
    });
  };
  return { saving, create };
}
