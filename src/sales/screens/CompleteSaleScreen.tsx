import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { startChoice } from '../../customers/saleCustomer';
import { OpenShiftDialog } from '../../shifts/OpenShiftDialog';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Store } from '../../state/records';
import {
  ABOVE_BOTTOM_BAR,
  BottomBar,
  column,
  DEAF_TO_MORE,
  FormScrollView,
  InfoBanner,
  PaymentMethodCards,
  SALE_PAYMENT_METHODS,
  Screen,
  SoftActionButton,
  showMessage,
  useAppNavigation,
  useDoubleTapGuard,
} from '../../ui';
import { AmountDue } from '../checkout/AmountDue';
import { AmountPaidCard } from '../checkout/AmountPaidCard';
import { CheckoutBanners } from '../checkout/CheckoutBanners';
import { CustomerPicker } from '../checkout/CustomerPicker';
import { summaryOf } from '../checkout/completion';
import { HeldSaleDialog } from '../checkout/HeldSaleDialog';
import { SaleCompleteDialog } from '../checkout/SaleCompleteDialog';
import { WALK_IN_CREDIT_MESSAGE } from '../checkout/salePayment';
import { owesAlreadyText } from '../checkout/saleSummary';
import { usePayment } from '../checkout/usePayment';
import { useSaleCompletion } from '../checkout/useSaleCompletion';
import { useShiftCheck } from '../checkout/useShiftCheck';
import { PrinterUpdateDialog } from '../printing/PrinterUpdateDialog';
import { useSaleReceipt } from '../printing/useSaleReceipt';

/** On a lower phone, the keyboard leaves too little room to keep more than the total in sight. */
const ROOM_FOR_BANNERS = 720;

/** Takes the money for the cart. */
export function CompleteSaleScreen() {
  const store = useOpenStore();
  return store ? <Checkout store={store} /> : null;
}

function Checkout({ store }: { store: Store }) {
  const navigation = useAppNavigation();
  const shiftCheck = useShiftCheck();
  const current = usePayment();
  const flow = useSaleCompletion(current, shiftCheck, store);
  const receipt = useSaleReceipt(showMessage);
  // The cart is empty once the sale is done, but its dialog still stands over the payment.
  const payment = flow.completion?.form ?? current;
  const { isCash, isCredit, namedCustomer } = payment;
  const { blocked, checking, sending, completion } = flow;
  const currency = store.storeCurrency ?? '';
  const { canUserDo } = useAppAccessControl();
  const isBusy = checking || sending;
  // Its form would lie over this screen when the sale is done.
  const mayAddCustomer = canUserDo('customer.create') && !shiftCheck.isOffline && !isBusy;
  const addCustomer = () => navigation.navigate('AddCustomerScreen', { forSale: true });
  const complete = () => void flow.completeSale();
  const keepsBanners = useWindowDimensions().height >= ROOM_FOR_BANNERS;
  // Complete Sale lies where Finish was: hurried taps there would sell before anything was paid.
  const tapGuard = useDoubleTapGuard();
  const banners = (
    <CheckoutBanners
      store={store}
      shiftCheck={shiftCheck}
      onOpenShift={() => flow.setOpeningShift(true)}
    />
  );

  return (
    <Screen title="Complete Sale" onBackPress={navigation.goBack} sending={{ keepsUser: sending }}>
      <View style={styles.top}>
        {keepsBanners ? banners : null}
        <AmountDue total={payment.total} tax={payment.tax} currency={currency} />
      </View>
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        {keepsBanners ? null : banners}
        {payment.showCustomer ? (
          <CustomerPicker
            customers={payment.customers}
            selected={payment.customer}
            onSelect={({ customerId }) => startChoice()(customerId)}
            onAddNew={mayAddCustomer ? addCustomer : undefined}
            note={isCredit && namedCustomer ? owesAlreadyText(namedCustomer.owes, currency) : null}
          />
        ) : null}
        <PaymentMethodCards
          label="Payment Method"
          methods={SALE_PAYMENT_METHODS}
          payment={payment}
        />
        {isCash || (isCredit && namedCustomer) ? (
          <AmountPaidCard payment={payment} currency={currency} onDone={complete} />
        ) : null}
        {payment.needsCustomer ? (
          <InfoBanner icon="account-alert-outline" variant="danger">
            {WALK_IN_CREDIT_MESSAGE}
          </InfoBanner>
        ) : null}
      </FormScrollView>
      <BottomBar>
        <View {...(tapGuard && DEAF_TO_MORE)}>
          <View style={tapGuard}>
            <SoftActionButton
              icon="check-bold"
              label={isCredit ? 'Complete Sale on credit' : 'Complete Sale'}
              size="lg"
              busy={isBusy}
              disabled={blocked}
              onPress={complete}
            />
          </View>
        </View>
      </BottomBar>

      <SaleCompleteDialog
        visible={completion !== null}
        queued={completion?.queued ?? false}
        summary={completion && summaryOf(completion, currency)}
        canPrint={completion?.canPrint ?? false}
        printing={receipt.printing}
        onPrint={() =>
          completion && receipt.printReceipt({ ...completion, sent: !completion.queued })
        }
        onNewSale={flow.newSale}
      />
      <PrinterUpdateDialog {...receipt.promptProps} />
      <HeldSaleDialog
        visible={flow.heldSaleId !== null}
        sending={sending}
        onRetry={() => void flow.retry()}
        onCancel={() => void flow.cancelHeld()}
      />
      <OpenShiftDialog
        visible={flow.openingShift}
        onDismiss={() => flow.setOpeningShift(false)}
        onOpened={() => showMessage('Shift opened. You can complete the sale now.')}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  top: { ...column, paddingTop: 4, paddingBottom: 12 },
  content: { ...column, paddingBottom: 16 },
});
