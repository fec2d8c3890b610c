import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Dialog, TextInput } from 'react-native-paper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Store } from '../../state/records';
import { addBusinessItem } from '../../state/slices/businessItemsSlice';
import { useAppSelector } from '../../state/store';
import {
  Button,
  Field,
  FormScrollView,
  judgeSent,
  KeyboardAwareDialog,
  ProblemDialog,
  showMessage,
  TextField,
  useForm,
  useSending,
} from '../../ui';
import { ClassificationCodeSelect } from '../fields/ClassificationCodeSelect';
import { MeasurementSelect } from '../fields/MeasurementSelect';
import { newItemThing } from '../itemThings';
import { BarcodeScanner } from '../scanner/BarcodeScanner';
import { useBusinessItemLabels } from '../useBusinessItemLabels';
import { blankQuickItem, quickItemBody, quickItemChecks } from './quickItem';

interface AddBusinessItemDialogProps {
  visible: boolean;
  onClose: () => void;
}

const CLOSES_AFTER_MS = 2000;

/** Makes an item in a few fields, without leaving the cart. */
export function AddBusinessItemDialog({ visible, ...form }: AddBusinessItemDialogProps) {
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

type FormProps = Omit<AddBusinessItemDialogProps, 'visible'> & { store: Store };

function AddItemForm({ store, onClose }: FormProps) {
  const { singular, plural, singularTitle: itemWord } = useBusinessItemLabels();
  const isOwner = useIsStoreOwner();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const form = useForm(blankQuickItem, quickItemChecks(itemWord, isOwner));
  const { values: item, errors, field } = form;
  const saving = useSending({ things: [newItemThing(store.storeId, item.name)], inPlace: true });
  const [scanning, setScanning] = useState(false);
  const [saved, setSaved] = useState(false);

  const close = useRef(onClose);
  close.current = onClose;
  useEffect(() => {
    if (!saved) return;
    const timer = setTimeout(() => close.current(), CLOSES_AFTER_MS);
    return () => clearTimeout(timer);
  }, [saved]);

  const createNewBusinessItemOnServer = () => {
    if (saved || !form.check()) return;
    const { storeId } = store;
    const body = quickItemBody(item, { storeId, isOwner, taxProfile });
    void saving.run(() => BusinessItemService.createBusinessItem(storeId, body), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.businessItem)),
      done: ({ data }) => {
        if (!data?.businessItem) return;
        void itemsChanged(storeId, [addBusinessItem(data.businessItem)]);
        // What has been typed since may be the next item.
        if (form.shows(item)) setSaved(true);
        showMessage(`${itemWord} added successfully`);
      },
      refused: 'The item could not be saved. Please try again.',
      lost: {
        happened: `The ${singular} has been added`,
        look: `look at the list of ${plural}`,
      },
      // The picker behind this dialog shows the item as soon as the list has it.
      lookAgain: () => refreshStock(storeId),
      log: 'Could not save the item',
    });
  };

  const currency = store.storeCurrency ? (
    <TextInput.Affix text={`${store.storeCurrency} `} />
  ) : undefined;
  return (
    <>
      <Dialog.ScrollArea style={styles.area}>
        <FormScrollView contentContainerStyle={styles.fields}>
          <TextField label={`${itemWord} Name`} {...field('name')} />
          <TextField
            label="Selling Price"
            keyboardType="numeric"
            left={currency}
            {...field('sellingPrice')}
          />
          {isOwner ? (
            <TextField
              label="Cost Price"
              keyboardType="numeric"
              left={currency}
              {...field('costPrice')}
            />
          ) : null}
          <Field label="Measurement Unit" error={errors.unit}>
            <MeasurementSelect value={item.unit} onChange={(unit) => form.change({ unit })} />
          </Field>
          <Field label="Classification (ZRA)">
            <ClassificationCodeSelect
              value={item.classCode}
              onChange={(classCode) => form.change({ classCode })}
            />
          </Field>
          <TextField
            label="Reorder Quantity"
            keyboardType="numeric"
            {...field('reorderQuantity')}
          />
          <TextField label="Current Stock Level" keyboardType="numeric" {...field('stockLevel')} />
          <TextField
            label="Barcode"
            keyboardType="numeric"
            {...field('barcode')}
            right={
              <TextInput.Icon
                icon="camera"
                accessibilityLabel="Scan the barcode"
                onPress={() => setScanning(true)}
              />
            }
          />
        </FormScrollView>
      </Dialog.ScrollArea>
      <Dialog.Actions>
        <Button onPress={onClose} disabled={saving.keepsUser}>
          Cancel
        </Button>
        <Button
          mode="contained"
          icon={saving.busy ? 'clock-outline' : 'plus'}
          onPress={createNewBusinessItemOnServer}
          disabled={saving.busy || saved}
          style={styles.add}
        >
          {`Add ${itemWord}`}
        </Button>
      </Dialog.Actions>
      <ProblemDialog problem={saving.problem} onClose={saving.closeProblem} />
      {scanning ? (
        <BarcodeScanner
          close={() => setScanning(false)}
          handleScanResult={field('barcode').onChangeText}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  area: { paddingHorizontal: 0, flexShrink: 1 },
  fields: { paddingHorizontal: 24, paddingTop: 12 },
  add: { paddingHorizontal: 8 },
});
