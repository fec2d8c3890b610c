/*
 * Collects a new item's fields in one form, creates the item on the server and then opens it. The
 * allowed tax types and the default one follow from the store's tax profile, and an effect moves
 * the form to the default when its tax is not on offer. The form's state is held here, above the
 * drawn FormScreen, so drawing that screen anew does not by itself empty the fields.
 */
import { useEffect, useMemo, useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { setActiveBusinessItem } from '../../state/slices/businessItemsSlice';
import { useAppSelector } from '../../state/store';
import {
  FormScreen,
  ProblemDialog,
  SoftActionButton,
  TextField,
  useAppNavigation,
  useForm,
} from '../../ui';
import { createNewBusinessItem, itemBodyForSave } from '../businessItem';
import { ItemFields } from '../form/ItemFields';
import { itemChecks } from '../form/itemFormRules';
import { TrackingFields } from '../form/TrackingFields';
import { textOf } from '../form/textOf';
import { useNewItem } from '../form/useNewItem';
import { getAllowedTaxTypes, getDefaultTaxCode } from '../taxTypes';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Adds an item to the open store. */
export function NewBusinessItemScreen() {
  const navigation = useAppNavigation();
  const { singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStoreId();
  const { isKnown, taxProfile } = useAppSelector((state) => state.zra);
  const taxTypes = useMemo(() => getAllowedTaxTypes(taxProfile), [taxProfile]);
  // Until the profile has been read, nobody but the user can tell.
  const defaultTax = isKnown ? getDefaultTaxCode(taxProfile) : '';
  // A function, so that a call builds a new item with the default tax of that moment. Both the
  // form and useNewItem get it.
  const blank = () => ({ ...createNewBusinessItem(), businessItemApplicableTax: defaultTax });
  const form = useForm<BusinessItem>(blank, itemChecks(itemWord));
  const [made, setMade] = useState(0);
  const { values, change, mark } = form;
  const { saving, create } = useNewItem(form, blank);

  const taxIsOffered = taxTypes.some(({ code }) => code === values.businessItemApplicableTax);
  // A tax the user picked stays for as long as it is offered. When the profile arrives or changes
  // and the code is no longer in the list, the default takes its place and the message on the
  // field goes with it. The effect counts on change and mark staying the same functions between
  // renders; new ones would run it on each render while the tax isn't offered.
  useEffect(() => {
    if (taxIsOffered) return;
    change({ businessItemApplicableTax: defaultTax });
    mark({ businessItemApplicableTax: null });
  }, [taxIsOffered, defaultTax, change, mark]);

  // The open store's id is put over whatever the form holds. On success the item is made active
  // before the navigation, as BusinessItemScreen is opened without any parameter to say which item
  // is meant.
  const createBusinessItemOnServer = () =>
    create(itemBodyForSave({ ...values, storeId }, isOwner), (item) =>
      saving.leave(() => {
        dispatchForStore(storeId, setActiveBusinessItem(item));
        navigation.navigate('BusinessItemScreen');
        setMade((count) => count + 1);
      }),
    );

  return (
    // Drawn anew for the next item, which begins at the form's top.
    <FormScreen key={made} title={`New ${itemWord}`} onBackPress={navigation.goBack}>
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
        onPress={createBusinessItemOnServer}
      />
      <ProblemDialog problem={saving.problem} onClose={saving.closeProblem} />
    </FormScreen>
  );
}
