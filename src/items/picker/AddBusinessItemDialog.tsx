import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button, Dialog, TextInput } from 'react-native-paper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { BusinessItem, Store } from '../../state/records';
import { addBusinessItem } from '../../state/slices/businessItemsSlice';
import { useAppSelector } from '../../state/store';
import {
  Field,
  FormScrollView,
  KeyboardAwareDialog,
  showMessage,
  TextField,
  tellFailure,
  useForm,
  useWrite,
} from '../../ui';
import { ClassificationCodeSelect } from '../fields/ClassificationCodeSelect';
import { MeasurementSelect } from '../fields/MeasurementSelect';
import { BarcodeScanner } from '../scanner/BarcodeScanner';
import { useBusinessItemLabels } from '../useBusinessItemLabels';
import { blankQuickItem, quickItemBody, quickItemChecks } from './quickItem';

interface AddBusinessItemDialogProps {
  visible: boolean;
  onClose: () => void;
  onBusinessItemAdded?: (item: BusinessItem) => void;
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
      <AddItemForm {...form} store={store} itemWord={singularTitle} />
    </KeyboardAwareDialog>
  );
}

type FormProps = Omit<AddBusinessItemDialogProps, 'visible'> & { store: Store; itemWord: string };

function AddItemForm({ store, itemWord, onClose, onBusinessItemAdded }: FormProps) {
  const isOwner = useIsStoreOwner();
  const taxProfile = useAppSelector((state) => state.zra.taxProfile);
  const { refreshStock } = useAppDataLoader();
  const { busy, run } = useWrite();
  const form = useForm(blankQuickItem, quickItemChecks(itemWord, isOwner));
  const { values: item, errors, field } = form;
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
    void run(() => BusinessItemService.createBusinessItem(storeId, body), {
      done: ({ data }) => {
        setSaved(true);
        if (data?.businessItem) {
          dispatchForStore(storeId, addBusinessItem(data.businessItem));
          onBusinessItemAdded?.(data.businessItem);
        }
        void refreshStock(storeId);
        showMessage(`${itemWord} added successfully`);
      },
      ...tellFailure({
        refused: 'The item could not be saved. Please try again.',
        unknown: 'The item could not be saved. Check your connection and try again.',
        log: 'Could not save the item',
      }),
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
        <Button onPress={onClose} disabled={busy}>
          Cancel
        </Button>
        <Button
          mode="contained"
          icon={busy ? 'clock-outline' : 'plus'}
          onPress={createNewBusinessItemOnServer}
          disabled={busy || saved}
          style={styles.add}
        >
          {`Add ${itemWord}`}
        </Button>
      </Dialog.Actions>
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
