import { useEffect, useMemo, useState } from 'react';
import type { ApiEnvelope } from '../../server/envelope';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { addBusinessItem, setActiveBusinessItem } from '../../state/slices/businessItemsSlice';
import { useAppSelector } from '../../state/store';
import {
  doneWhen,
  FormScreen,
  ProblemDialog,
  SoftActionButton,
  TextField,
  tellFailure,
  useAppNavigation,
  useForm,
  useWrite,
} from '../../ui';
import { createNewBusinessItem, itemBodyForSave } from '../businessItem';
import { ItemFields, textOf } from '../form/ItemFields';
import { itemChecks } from '../form/itemFormRules';
import { TrackingFields } from '../form/TrackingFields';
import { refreshStockWhenSaved } from '../stockRefresh';
import { getAllowedTaxTypes, getDefaultTaxCode } from '../taxTypes';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Adds an item to the open store. */
export function NewBusinessItemScreen() {
  const navigation = useAppNavigation();
  const { refreshStock } = useAppDataLoader();
  const { singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const taxTypes = useMemo(() => getAllowedTaxTypes(taxProfile), [taxProfile]);
  const defaultTax = getDefaultTaxCode(taxProfile);
  const form = useForm<BusinessItem>(
    () => ({ ...createNewBusinessItem(), businessItemApplicableTax: defaultTax }),
    itemChecks(itemWord),
  );
  const { busy, run, inFocus } = useWrite();
  const [failure, setFailure] = useState<string | null>(null);
  // Whoever comes back from the new item finds the form as it was, and must not make its twin.
  const [created, setCreated] = useState<BusinessItem | null>(null);
  const { values, change } = form;

  const taxIsOffered = taxTypes.some(({ code }) => code === values.businessItemApplicableTax);
  useEffect(() => {
    if (!taxIsOffered) change({ businessItemApplicableTax: defaultTax });
  }, [taxIsOffered, defaultTax, change]);

  const createBusinessItemOnServer = () => {
    if (!form.check()) return;
    const body = itemBodyForSave({ ...values, storeId }, isOwner);
    const saved = (answer: ApiEnvelope<{ businessItem: BusinessItem }>) => {
      refreshStockWhenSaved(answer, storeId, refreshStock);
      setCreated(values);
      setFailure(null);
      const item = answer.data?.businessItem;
      if (!item) return;
      dispatchForStore(storeId, addBusinessItem(item));
      if (!inFocus()) return;
      dispatchForStore(storeId, setActiveBusinessItem(item));
      navigation.navigate('BusinessItemScreen');
    };
    void run(() => BusinessItemService.createBusinessItem(storeId, body), {
      judge: doneWhen(({ success }) => success === true),
      done: saved,
      ...tellFailure({
        refused: 'The item could not be saved. Please try again.',
        unknown: 'The item could not be saved. Check your connection and try again.',
        log: 'Could not save the item',
        tell: setFailure,
        lookAgain: () => refreshStock(storeId),
      }),
      // Else the user, told to try again, would make its twin.
      late: saved,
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
        loading={busy}
        disabled={busy || created === values}
        onPress={createBusinessItemOnServer}
      />
      <ProblemDialog
        problem={failure === null ? null : { title: `${itemWord} not saved`, text: failure }}
        onClose={() => setFailure(null)}
      />
    </FormScreen>
  );
}
