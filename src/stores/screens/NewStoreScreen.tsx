import { useState } from 'react';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import type { Store } from '../../state/records';
import { addStore } from '../../state/slices/deriziZudireSlice';
import { store, useAppSelector } from '../../state/store';
import {
  Button,
  Field,
  FormScreen,
  judgeSent,
  ProblemDialog,
  useAppNavigation,
  useSending,
} from '../../ui';
import { AllowNegativeStockSwitch } from '../form/SettingSwitch';
import { StoreDetailFields, StoreNameFields } from '../form/StoreFields';
import { StoreTypePicker } from '../form/StoreTypePicker';
import { newStoreBody, updateStoreBody } from '../form/storeFormRules';
import { useStoreForm } from '../form/useStoreForm';

export function NewStoreScreen() {
  const navigation = useAppNavigation();
  const userId = useAppSelector((state) => state.auth.user?.id);
  const form = useStoreForm();
  const { loadUserStores } = useAppDataLoader();
  const [added, setAdded] = useState<Store | null>(null);
  // What is typed after a late answer belongs to the store that it made, unless it names another one.
  const made = added?.storeName === form.values.storeName ? added : null;
  const thing = made ? `store:${made.storeId}` : `new-store:${form.values.storeName}`;
  const sending = useSending({ things: [thing], inPlace: true });

  const add = () => {
    if (!form.check()) return;
    const sent = form.values;
    const send = () =>
      made
        ? StoreService.updateUserStoreRemotely(updateStoreBody(sent, made))
        : StoreService.createNewStore(newStoreBody(sent, userId));
    void sending.run(send, {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.store)),
      done: ({ data }) => {
        if (!data) return;
        store.dispatch(addStore(data.store));
        if (!form.shows(sent)) setAdded(data.store);
        return sending.leave(navigation.goBack);
      },
      showsSent: () => form.shows(sent),
      refused: (answer) => ({
        title: answer.message ?? '',
        text: apiErrorText(answer, 'Could not create the store'),
      }),
      lost: {
        happened: `The store has been ${made ? 'updated' : 'added'}`,
        look: 'look at your stores',
      },
      lookAgain: loadUserStores,
      log: 'Could not create the store',
    });
  };

  return (
    <FormScreen
      title={made ? 'Update Store' : 'New Store'}
      onBackPress={() => navigation.goBack()}
      sending={sending}
    >
      <StoreNameFields form={form} />
      <Field label="Store type" error={form.errors.storeTypeId}>
        <StoreTypePicker
          form={form}
          placeholder="Select store type (e.g. Grocery, Pharmacy, Hardware)"
        />
      </Field>
      <StoreDetailFields
        form={form}
        skuPrefixHelp="Starts every new item SKU, e.g. ABC-000123. Leave empty to make one from the store name."
      />
      <AllowNegativeStockSwitch
        value={form.values.allowNegativeStock}
        onChange={(allowNegativeStock) => form.change({ allowNegativeStock })}
      />
      <Button mode="contained" onPress={add} busy={sending.busy}>
        {made ? 'Update Store' : 'Add Store'}
      </Button>
      <ProblemDialog problem={sending.problem} onClose={sending.closeProblem} />
    </FormScreen>
  );
}
