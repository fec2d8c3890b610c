import { useEffect, useMemo, useState } from 'react';
import { apiErrorText } from '../../server/envelope';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { addBusinessItem, setActiveBusinessItem } from '../../state/slices/businessItemsSlice';
import { useAppSelector } from '../../state/store';
import {
  FormScreen,
  judgeSent,
  ProblemDialog,
  SoftActionButton,
  showMessage,
  TextField,
  useAppNavigation,
  useForm,
  useSending,
} from '../../ui';
import { createNewBusinessItem, itemBodyForSave } from '../businessItem';
import { ItemFields, textOf } from '../form/ItemFields';
import { itemChecks } from '../form/itemFormRules';
import { TrackingFields } from '../form/TrackingFields';
import { newItemThing } from '../itemThings';
import { getAllowedTaxTypes, getDefaultTaxCode } from '../taxTypes';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Adds an item to the open store. */
export function NewBusinessItemScreen() {
  const navigation = useAppNavigation();
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const { singular, plural, singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const taxTypes = useMemo(() => getAllowedTaxTypes(taxProfile), [taxProfile]);
  const defaultTax = getDefaultTaxCode(taxProfile);
  const form = useForm<BusinessItem>(
    () => ({ ...createNewBusinessItem(), businessItemApplicableTax: defaultTax }),
    itemChecks(itemWord),
  );
  // Whoever comes back from the new item finds the form as it was, and must not make its twin.
  const [created, setCreated] = useState<BusinessItem | null>(null);
  /** Names the new item while the form holds what was typed after it was sent: that isn't another one. */
  const [typedSince, setTypedSince] = useState<string | null>(null);
  const { values, change } = form;
  const saving = useSending({
    things: [newItemThing(storeId, values.businessItemName)],
    inPlace: true,
  });

  const taxIsOffered = taxTypes.some(({ code }) => code === values.businessItemApplicableTax);
  useEffect(() => {
    if (!taxIsOffered) change({ businessItemApplicableTax: defaultTax });
  }, [taxIsOffered, defaultTax, change]);

  const createBusinessItemOnServer = () => {
    if (!form.check()) return;
    const thing = newItemThing(storeId, values.businessItemName);
    const addedText = `${itemWord} added, without what you have typed since. Open it from the list to change it.`;
    if (typedSince === thing) return showMessage(addedText);
    const body = itemBodyForSave({ ...values, storeId }, isOwner);
    void saving.run(() => BusinessItemService.createBusinessItem(storeId, body), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.businessItem)),
      done: ({ data }) => {
        const item = data?.businessItem;
        if (!item) return;
        void itemsChanged(storeId, [addBusinessItem(item)]);
        setCreated(values);
        if (!form.shows(values)) {
          setTypedSince(thing);
          return showMessage(addedText);
        }
        if (!saving.inFocus()) return showMessage(`${itemWord} added`);
        dispatchForStore(storeId, setActiveBusinessItem(item));
        navigation.navigate('BusinessItemScreen');
      },
      refused: (answer) => ({
        title: `${itemWord} not saved`,
        text: apiErrorText(answer, 'The item could not be saved. Please try again.'),
      }),
      lost: {
        happened: `The ${singular} has been added`,
        look: `look at the list of ${plural}`,
      },
      lookAgain: () => refreshStock(storeId),
      log: 'Could not save the item',
    });
  };

  return (
    <FormScreen title={`New ${itemWord}`} onBackPress={navigation.goBack}>
      <ItemFields form={form} itemWord={itemWord} taxTypes={taxTypes}>
        <TrackingFields form={form}>
          <TextField
            label="Initial Stock Level"
            keyboardType="numeric"
            {...textOf(form, 'stockLevel')}
          />
        </TrackingFields>
      </ItemFields>
      <SoftActionButton
        icon="check"
        label={`Create ${itemWord}`}
        size="lg"
        busy={saving.busy}
        disabled={created === values}
        onPress={createBusinessItemOnServer}
      />
      <ProblemDialog problem={saving.problem} onClose={saving.closeProblem} />
    </FormScreen>
  );
}
