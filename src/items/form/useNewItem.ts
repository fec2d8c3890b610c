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
  const [added, setAdded] = useState<{ thing: string; values: Values } | null>(null);

  const create = (item: Partial<BusinessItem>, onAdded: (item: BusinessItem) => unknown) => {
    if (!form.check()) return;
    const addedText = `${itemWord} added, without what you have typed since. Open it from the list to change it.`;
    if (added?.thing === thing) return showMessage(addedText);
    const { values } = form;
    void saving.run(() => send(storeId, item), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.businessItem)),
      done: ({ data }) => {
        const item = data?.businessItem;
        if (!item) return;
        void itemsChanged(storeId, [addBusinessItem(item)]);
        setAdded({ thing, values });
        if (form.shows(values)) onAdded(item);
        else showMessage(addedText);
      },
      refused: {
        title: `${itemWord} not saved`,
        text: 'The item could not be saved. Please try again.',
      },
      lost: { happened: `The ${singular} has been added`, look: `look at the list of ${plural}` },
      lookAgain: () => refreshStock(storeId),
      log: 'Could not save the item',
    });
  };
  return { saving, create, isAdded: added !== null && form.shows(added.values) };
}
