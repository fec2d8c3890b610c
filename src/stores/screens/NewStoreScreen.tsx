import { useState } from 'react';
import { Button } from 'react-native-paper';
import { apiErrorText } from '../../server/envelope';
import { StoreService } from '../../server/services/StoreService';
import { addStore } from '../../state/slices/deriziZudireSlice';
import { useAppSelector } from '../../state/store';
import {
  doneWhen,
  Field,
  FormScreen,
  type Problem,
  ProblemDialog,
  UNKNOWN_PROBLEM,
  useAppNavigation,
  useWrite,
} from '../../ui';
import { changeStores } from '../changeStores';
import { AllowNegativeStockSwitch } from '../form/SettingSwitch';
import { StoreDetailFields, StoreNameFields } from '../form/StoreFields';
import { StoreTypePicker } from '../form/StoreTypePicker';
import { newStoreBody } from '../form/storeFormRules';
import { useStoreForm } from '../form/useStoreForm';

export function NewStoreScreen() {
  const navigation = useAppNavigation();
  const userId = useAppSelector((state) => state.auth.user?.id);
  const form = useStoreForm();
  const write = useWrite();
  const [problem, setProblem] = useState<Problem | null>(null);

  const add = () => {
    if (!form.check()) return;
    void write.run(() => StoreService.createNewStore(newStoreBody(form.values, userId)), {
      judge: doneWhen(({ success }) => success !== false),
      done: ({ data }) => {
        if (!data?.store) return setProblem(UNKNOWN_PROBLEM);
        changeStores(addStore(data.store));
        if (write.inFocus()) navigation.goBack();
      },
      refused: (answer) =>
        setProblem({
          title: answer.message ?? '',
          text: apiErrorText(answer, 'Could not create the store'),
        }),
      unknown: () => setProblem(UNKNOWN_PROBLEM),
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
      <Button mode="contained" onPress={add} loading={write.busy} disabled={write.busy}>
        Add Store
      </Button>
      <ProblemDialog problem={problem} onClose={() => setProblem(null)} />
    </FormScreen>
  );
}
