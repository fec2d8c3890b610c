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
import { withPlainNumbers } from './itemFormRules';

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
 * Adds an item to the open store, and empties the form for the next one. By then that may hold more than was sent,
 * where the answer is late: of it only what is typed under another name belongs to the next item.
 */
export function useNewItem(form: Form<BusinessItem>, blank: () => BusinessItem) {
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const { singular, plural, singularTitle: itemWord } = useBusinessItemLabels();
  const storeId = useOpenStoreId();
  const thingOf = ({ businessItemName }: BusinessItem) => newItemThing(storeId, businessItemName);
  const thing = thingOf(form.values);
  const saving = useSending({ things: [thing], inPlace: true });

  const create = (item: Partial<BusinessItem>, onAdded: (item: BusinessItem) => unknown) => {
    if (!form.check()) return;
    const { values } = form;
    void saving.run(() => send(storeId, withPlainNumbers(item)), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.businessItem)),
      done: ({ data }) => {
        const item = data?.businessItem;
        if (!item) return;
        void itemsChanged(storeId, [addBusinessItem(item)]);
        const showsSent = form.shows(values);
        const shown = form.latest();
        form.saved(thingOf(shown) === thing ? shown : values);
        form.fill(blank());
        if (showsSent) onAdded(item);
        else
          showMessage(
            `${itemWord} added, without what you have typed since. Open it from the list to change it.`,
          );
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
