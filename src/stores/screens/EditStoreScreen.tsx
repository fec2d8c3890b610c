import { useEffect, useRef, useState } from 'react';
import { Button } from 'react-native-paper';
import { keepActive } from '../../state/activeRecord';
import { useOpenStore } from '../../state/openStore';
import { setActiveStore, updateStore } from '../../state/slices/deriziZudireSlice';
import { store as appStore } from '../../state/store';
import {
  FormScreen,
  type Problem,
  ProblemDialog,
  UNKNOWN_PROBLEM,
  useAppNavigation,
  useLeaveRecord,
  useWrite,
} from '../../ui';
import { changeStores } from '../changeStores';
import { AutoCloseSetting } from '../form/AutoCloseSetting';
import { EditableStoreType } from '../form/EditableStoreType';
import {
  AllowNegativeStockSwitch,
  AssistantCodeSwitch,
  RequireShiftToSellSwitch,
} from '../form/SettingSwitch';
import { StoreDetailFields, StoreNameFields } from '../form/StoreFields';
import { saveStore } from '../form/saveStore';
import { storeFormFrom } from '../form/storeFormRules';
import { useStoreForm } from '../form/useStoreForm';
import { LogoSection } from '../logo/LogoSection';
import { useLogoPicker } from '../logo/useLogoPicker';

export function EditStoreScreen() {
  const navigation = useAppNavigation();
  const leave = useLeaveRecord('store');
  const store = useOpenStore();
  const form = useStoreForm();
  const write = useWrite();
  const [problem, setProblem] = useState<Problem | null>(null);
  const picker = useLogoPicker(() =>
    setProblem({ title: 'Error', text: 'Could not open the photo library. Please try again.' }),
  );
  const latestValues = useRef(form.values);
  latestValues.current = form.values;

  useEffect(() => keepActive('store'), []);
  const { fill, mark } = form;
  useEffect(() => {
    if (!store) return;
    fill(storeFormFrom(store));
    mark({ closeTime: null });
  }, [store, fill, mark]);

  if (!store) return <FormScreen title="Update Store" onBackPress={leave} />;

  const save = () => {
    if (!form.check()) return;
    void write.run(() => saveStore(store, picker.logo, () => latestValues.current), {
      done: (result) => {
        if (!result.success) return;
        changeStores(updateStore(result.store));
        // By now the user may have left, and even opened another store.
        if (!write.inFocus()) return;
        appStore.dispatch(setActiveStore(result.store));
        if (result.problem) setProblem(result.problem);
        else navigation.goBack();
      },
      refused: (result) => {
        if (result.success) return;
        if (result.logoRefused) picker.drop();
        setProblem(result.problem);
      },
      unknown: () => setProblem(UNKNOWN_PROBLEM),
    });
  };

  const { values, errors, change } = form;
  return (
    <FormScreen title="Update Store" onBackPress={leave}>
      <StoreNameFields form={form} />
      <EditableStoreType form={form} store={store} />
      <LogoSection picker={picker} storeLogo={store.storeLogo} saving={write.busy} />
      <StoreDetailFields
        form={form}
        tpinKeyboard="numeric"
        skuPrefixHelp="Starts every new item SKU, e.g. ABC-000123. Items you already have keep their SKU."
      />
      <AllowNegativeStockSwitch
        value={values.allowNegativeStock}
        onChange={(allowNegativeStock) => change({ allowNegativeStock })}
      />
      <RequireShiftToSellSwitch
        value={values.requireShift}
        onChange={(requireShift) => change({ requireShift })}
      />
      {'storeRequireAssistantCode' in store ? (
        <AssistantCodeSwitch
          value={values.requireAssistantCode}
          onChange={(requireAssistantCode) => change({ requireAssistantCode })}
          disabled={write.busy}
        />
      ) : null}
      <AutoCloseSetting
        on={values.autoClose}
        time={values.closeTime}
        onChangeOn={(autoClose) => {
          mark({ closeTime: null });
          change({ autoClose });
        }}
        onChangeTime={(closeTime) => {
          mark({ closeTime: null });
          change({ closeTime });
        }}
        error={errors.closeTime}
      />
      <Button
        mode="contained"
        onPress={save}
        loading={write.busy}
        disabled={write.busy || picker.preparing}
      >
        Update Store
      </Button>
      <ProblemDialog problem={problem} onClose={() => setProblem(null)} />
    </FormScreen>
  );
}
