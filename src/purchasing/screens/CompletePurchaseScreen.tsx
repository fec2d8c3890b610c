import { useEffect } from 'react';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { Store } from '../../state/records';
import { ConfirmDialog, Screen, useAppNavigation, useHardwareBack } from '../../ui';
import { CostPriceStep } from '../completing/CostPriceStep';
import {
  NO_PRICE_GO_BACK,
  NO_PRICE_SAVE_ANYWAY,
  NO_PRICE_TITLE,
  noPriceQuestion,
} from '../completing/noPrice';
import { PurchasePaymentForm } from '../completing/PurchasePaymentForm';
import { SellingPriceStep } from '../completing/SellingPriceStep';
import { usePurchaseForm } from '../completing/usePurchaseForm';
import { usePurchaseSteps } from '../completing/usePurchaseSteps';
import { useHeld } from '../useHeld';

const TITLES = {
  form: 'Complete Purchase',
  costs: 'Update cost prices?',
  prices: 'Update selling prices?',
};

/** Buys what is in the cart. */
export function CompletePurchaseScreen() {
  const store = useOpenStore();
  return store ? <Completion store={store} /> : null;
}

function Completion({ store }: { store: Store }) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const form = usePurchaseForm();
  const flow = usePurchaseSteps(form, store);
  const { step, busy, keepsUser } = flow;
  // What was chosen ends with the cart, a moment before the screen closes.
  const shown = useHeld({ form, ticked: flow.ticked, choices: flow.choices }, busy);
  const onForm = step === 'form';
  const back = onForm ? navigation.goBack : flow.stepBack;
  useHardwareBack(back);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: onForm && !keepsUser });
  }, [navigation, onForm, keepsUser]);

  const frame = { onBack: flow.stepBack, backDisabled: keepsUser, saving: busy, currency };
  return (
    <Screen
      title={TITLES[step]}
      onBackPress={back}
      backDisabled={!onForm && keepsUser}
      // Also while no answer came for long: what is changed then would be missing from the purchase.
      sending={{ keepsUser: busy }}
    >
      {step === 'form' ? (
        <PurchasePaymentForm
          form={shown.form}
          currency={currency}
          saving={busy}
          onComplete={flow.handleCompleteSale}
        />
      ) : step === 'costs' ? (
        <CostPriceStep
          {...frame}
          changes={flow.changes}
          ticked={shown.ticked}
          onToggle={form.toggleCost}
          onSave={flow.handleSaveWithCosts}
          saveLabel={shown.ticked.length > 0 ? 'Next' : 'Save purchase'}
        />
      ) : (
        <SellingPriceStep
          {...frame}
          rows={flow.rows}
          choices={shown.choices}
          onChoose={form.choosePrice}
          onSave={flow.handleSaveWithPrices}
          blocked={flow.blocked}
          mayBeOld={flow.mayBeOld}
        />
      )}
      <ConfirmDialog
        visible={flow.noPriceNames.length > 0}
        title={NO_PRICE_TITLE}
        message={noPriceQuestion(flow.noPriceNames)}
        confirmLabel={NO_PRICE_SAVE_ANYWAY}
        cancelLabel={NO_PRICE_GO_BACK}
        onConfirm={flow.saveAnyway}
        onCancel={flow.keepEditing}
      />
    </Screen>
  );
}
