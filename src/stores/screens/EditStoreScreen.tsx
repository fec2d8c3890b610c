import { useEffect, useState } from 'react';
import { systemAlert } from '../../platform/alert';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { keepActive } from '../../state/activeRecord';
import { sameAsNumbers } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import { setActiveStore, updateStore } from '../../state/slices/deriziZudireSlice';
import { store as appStore, type RootState, useAppSelector } from '../../state/store';
import {
  Button,
  FormScreen,
  type Problem,
  ProblemDialog,
  useAppNavigation,
  useLeaveRecord,
  useNewestRecord,
  useSending,
} from '../../ui';
import { currentStore } from '../currentStore';
import { AutoCloseSetting } from '../form/AutoCloseSetting';
import { EditableStoreType } from '../form/EditableStoreType';
import {
  AllowNegativeStockSwitch,
  AssistantCodeSwitch,
  RequireShiftToSellSwitch,
} from '../form/SettingSwitch';
import { StoreDetailFields, StoreNameFields } from '../form/StoreFields';
import { saveStore } from '../form/saveStore';
import { type StoreFormValues, storeFormFrom } from '../form/storeFormRules';
import { useStoreForm } from '../form/useStoreForm';
import { LogoSection } from '../logo/LogoSection';
import { useLogoPicker } from '../logo/useLogoPicker';

export function EditStoreScreen() {
  const navigation = useAppNavigation();
  const leave = useLeaveRecord('store');
  // What is still being saved belongs to this store, whichever the user opens meanwhile.
  const [opened] = useState(useOpenStore());
  const newestStore = ({ deriziZudire }: RootState) =>
    opened ? currentStore(opened, deriziZudire) : undefined;
  const store = useAppSelector(newestStore);
  const form = useStoreForm(store ? storeFormFrom(store) : undefined);
  const { loadUserStores } = useAppDataLoader();
  const sending = useSending({ things: [`store:${store?.storeId}`], inPlace: true });
  const [problem, setProblem] = useState<Problem | null>(null);
  const picker = useLogoPicker(() =>
    setProblem({ title: 'Error', text: 'Could not open the photo library. Please try again.' }),
  );

  useEffect(() => keepActive('store'), []);
  const { isOutdated, notice, filled } = useNewestRecord({
    load: loadUserStores,
    find: newestStore,
    fill(newest) {
      const values = storeFormFrom(newest);
      form.fill(values);
      if (form.latest().closeTime === values.closeTime) form.mark({ closeTime: null });
    },
    isHeld: sending.heldByEarlier,
  });

  if (!store) return <FormScreen title="Update Store" onBackPress={leave} />;

  const save = () => {
    if (!form.check()) return;
    let sent = form.latest();
    const send = async () => {
      const newest = await filled();
      sent = form.latest();
      return saveStore(newest ?? store, picker.logo, sent);
    };
    void sending.run(send, {
      done: (result) => {
        if (!result.success) return;
        picker.drop();
        form.saved(sent);
        appStore.dispatch(updateStore(result.store));
        // By now the user may have left, and even opened another store.
        const { activeStore } = appStore.getState().deriziZudire;
        if (sameAsNumbers(activeStore?.storeId, result.store.storeId))
          appStore.dispatch(setActiveStore(result.store));
        if (!result.problem) return sending.leave(navigation.goBack);
        // The setting may have been changed all the same, if only its answer was lost.
        void loadUserStores();
        const { title, text } = result.problem;
        if (sending.inFocus()) setProblem(result.problem);
        else void systemAlert({ title, message: text });
      },
      showsSent: () => form.shows(sent),
      refused: (result) => {
        if (result.success) return null;
        if (result.logoRefused) picker.drop();
        return result.problem;
      },
      lost: { happened: 'The store has been updated', look: 'look at your stores' },
      lookAgain: loadUserStores,
      log: 'Could not update the store',
    });
  };

  const { values, errors, change, mark } = form;
  const changeClosing = (changes: Partial<StoreFormValues>) => {
    mark({ closeTime: null });
    change(changes);
  };
  return (
    <FormScreen title="Update Store" onBackPress={leave} sending={sending}>
      <StoreNameFields form={form} />
      <EditableStoreType form={form} store={store} />
      <LogoSection picker={picker} storeLogo={store.storeLogo} saving={sending.busy} />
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
        />
      ) : null}
      <AutoCloseSetting
        on={values.autoClose}
        time={values.closeTime}
        onChangeOn={(autoClose) => changeClosing({ autoClose })}
        onChangeTime={(closeTime) => changeClosing({ closeTime })}
        error={errors.closeTime}
      />
      {notice}
      <Button
        mode="contained"
        onPress={save}
        busy={sending.busy}
        disabled={picker.preparing || isOutdated}
      >
        Update Store
      </Button>
      <ProblemDialog
        problem={sending.problem ?? problem}
        onClose={() => {
          sending.closeProblem();
          setProblem(null);
        }}
      />
    </FormScreen>
  );
}
