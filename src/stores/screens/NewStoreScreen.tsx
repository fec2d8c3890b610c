import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { addStore } from '../../state/slices/deriziZudireSlice';
import { store, useAppSelector } from '../../state/store';
import {
  Button,
  Field,
  FormScreen,
  judgeSent,
  ProblemDialog,
  showMessage,
  useAppNavigation,
  useSending,
} from '../../ui';
import { AllowNegativeStockSwitch } from '../form/SettingSwitch';
import { StoreDetailFields, StoreNameFields } from '../form/StoreFields';
import { StoreTypePicker } from '../form/StoreTypePicker';
import { newStoreBody } from '../form/storeFormRules';
import { useStoreForm } from '../form/useStoreForm';

export function NewStoreScreen() {
  const navigation = useAppNavigation();
  const userId = useAppSelector((state) => state.auth.user?.id);
  const form = useStoreForm();
  const { loadUserStores } = useAppDataLoader();
  const sending = useSending({ things: [`new-store:${form.values.storeName}`], inPlace: true });

  const add = () => {
    if (!form.check()) return;
    const sent = form.values;
    void sending.run(() => StoreService.createNewStore(newStoreBody(sent, userId)), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.store)),
      done: ({ data }) => {
        if (data) store.dispatch(addStore(data.store));
        if (form.shows(sent)) return sending.leave(navigation.goBack);
        showMessage('The store was added, without what you have typed since.');
      },
      refused: (answer) => ({
        title: answer.message ?? '',
        text: apiErrorText(answer, 'Could not create the store'),
      }),
      lost: { happened: 'The store has been added', look: 'look at your stores' },
      lookAgain: loadUserStores,
      log: 'Could not create the store',
    });
  };

  return (
    <FormScreen title="New Store" onBackPress={() => navigation.goBack()}>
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
        Add Store
      </Button>
      <ProblemDialog problem={sending.problem} onClose={sending.closeProblem} />
    </FormScreen>
  );
}
