/*
 * Shows a short form that adds an item to the open store and closes by itself a little after the
 * item is saved. The outer component mounts AddItemForm only while the dialog is visible and a
 * store is open. The form keeps its fields in useForm and sends them through create from
 * useNewItem. After a success it remembers the emptied form, and that one object decides both
 * whether Add stays disabled and whether the dialog still closes.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Dialog } from 'react-native-paper';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { BusinessItem, Store } from '../../state/records';
import {
  Button,
  DialogBody,
  Field,
  KeyboardAwareDialog,
  ProblemDialog,
  Shut,
  showMessage,
  TextField,
  useForm,
} from '../../ui';
import { createNewBusinessItem, itemBodyForSave } from '../businessItem';
import { BarcodeField } from '../fields/BarcodeField';
import { ClassificationCodeSelect } from '../fields/ClassificationCodeSelect';
import { MeasurementSelect } from '../fields/MeasurementSelect';
import { quickItemChecks } from '../form/itemFormRules';
import { PriceFields } from '../form/PriceFields';
import { textOf } from '../form/textOf';
import { useNewItem } from '../form/useNewItem';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

interface AddBusinessItemDialogProps {
  visible: boolean;
  onClose: () => void;
}

/**
 * The time the user has to start on another item before the dialog closes. Typing within it keeps
 * the dialog open.
 */
const CLOSES_AFTER_MS = 2000;

/** Makes an item in a few fields, without leaving the cart. */
export function AddBusinessItemDialog({ visible, ...form }: AddBusinessItemDialogProps) {
  // Both hooks stand before the early return, because React needs the same hooks in the same order
  // on every render.
  const { singularTitle } = useBusinessItemLabels();
  const store = useOpenStore();
  // Drawn anew each time, so that nothing of one item, timers included, reaches the next.
  if (!visible || !store) return null;
  return (
    <KeyboardAwareDialog visible onDismiss={form.onClose}>
      <Dialog.Title>{`Add ${singularTitle}`}</Dialog.Title>
      <AddItemForm {...form} store={store} />
    </KeyboardAwareDialog>
  );
}

/**
 * The store can't be missing here: the outer component returns null before the form is drawn
 * without one.
 */
type FormProps = Omit<AddBusinessItemDialogProps, 'visible'> & { store: Store };

function AddItemForm({ store, onClose }: FormProps) {
  const { singularTitle: itemWord } = useBusinessItemLabels();
  // Goes into both the checks and the body that is sent. The two must get the same value, or the
  // form could be checked by other rules than those it is saved by.
  const isOwner = useIsStoreOwner();
  const form = useForm<BusinessItem>(createNewBusinessItem, quickItemChecks(itemWord, isOwner));
  const { values: item, errors, change } = form;
  const { saving, create } = useNewItem(form, createNewBusinessItem);
  /** The emptied form, until the dialog closes: the second press of a double tap has nothing to add. */
  const [next, setNext] = useState<BusinessItem | null>(null);

  const createNewBusinessItemOnServer = () => {
    // The open store's id is laid over whatever the form's item holds, so the item goes to the
    // store in which the dialog is open.
    create(itemBodyForSave({ ...item, storeId: store.storeId }, isOwner), () => {
      // `item` in this callback is still the one that was sent, so the emptied form has to be read
      // from form.latest().
      const emptied = form.latest();
      // The Add button compares this with `item` by identity. While the emptied form is untouched
      // they are the same object and the button stays disabled; the first change puts another
      // object in the form and enables it again.
      setNext(emptied);
      showMessage(`${itemWord} added successfully`);
      // What has been typed by then is the next item.
      void saving.leave(() => form.shows(emptied) && onClose(), CLOSES_AFTER_MS);
    });
  };

  return (
    <Shut when={saving.keepsUser}>
      <DialogBody>
        <TextField label={`${itemWord} Name`} {...textOf(form, 'businessItemName')} />
        <PriceFields form={form} />
        <Field label="Measurement Unit" error={errors.businessItemMeasurementUnit}>
          <MeasurementSelect
            value={item.businessItemMeasurementUnit}
            onChange={(code) => change({ businessItemMeasurementUnit: code })}
          />
        </Field>
        <Field label="Classification (ZRA)">
          <ClassificationCodeSelect
            value={item.businessItemClassCode}
            onChange={(code) => change({ businessItemClassCode: code })}
          />
        </Field>
        <TextField
          label="Reorder Quantity"
          keyboardType="numeric"
          {...textOf(form, 'businessItemStockLevelWarningQty')}
        />
        <TextField
          label="Current Stock Level"
          keyboardType="numeric"
          {...textOf(form, 'stockLevel')}
        />
        <BarcodeField keyboardType="numeric" {...textOf(form, 'businessItemBarcode')} />
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onClose}>Cancel</Button>
        <Button
          mode="contained"
          icon={saving.busy ? 'clock-outline' : 'plus'}
          onPress={createNewBusinessItemOnServer}
          disabled={saving.busy || next === item}
          style={styles.add}
        >
          {`Add ${itemWord}`}
        </Button>
      </Dialog.Actions>
      <ProblemDialog problem={saving.problem} onClose={saving.closeProblem} />
    </Shut>
  );
}

const styles = StyleSheet.create({
  add: { paddingHorizontal: 8 },
});
