/*
 * Finds the customer who pays, then shows either the payment form or, once there is a result, what
 * was recorded. Finding and paying are split over two components, so the payment hook runs only
 * with a store and a customer at hand.
 */
import { sameAsTexts } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import type { Customer, Store } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { FormScreen, InfoBanner, Shut, useAppNavigation, useRouteParams } from '../../ui';
import { PaymentForm } from '../payment/PaymentForm';
import { PaymentRecorded } from '../payment/PaymentRecorded';
import { useCustomerPayment } from '../payment/useCustomerPayment';

/** Takes money that a customer pays against what they owe. */
export function RecordPaymentScreen() {
  const navigation = useAppNavigation();
  const params = useRouteParams('RecordPaymentScreen');
  const store = useOpenStore();
  const { customers, activeCustomer } = useAppSelector((state) => state.customers);
  // The id from the route wins; the active customer's is used only when the route brings none.
  const customerId = params?.customerId ?? activeCustomer?.customerId;
  const isPayer = (customer: Customer) => sameAsTexts(customer.customerId, customerId);
  // The active customer stands in for one missing from the list only if the ids match. With 7
  // asked for, 7 not listed and 3 active, the result is null and the banner shows, so the money
  // can't be booked on customer 3.
  const customer =
    customers.find(isPayer) ?? (activeCustomer && isPayer(activeCustomer) ? activeCustomer : null);
  return (
    <FormScreen title="Record payment" onBackPress={navigation.goBack}>
      {store && customer ? (
        <Payment store={store} customer={customer} />
      ) : (
        <InfoBanner icon="account-alert-outline" variant="danger">
          This customer is not in the list. Go back and pick them again.
        </InfoBanner>
      )}
    </FormScreen>
  );
}

function Payment({ store, customer }: { store: Store; customer: Customer }) {
  const navigation = useAppNavigation();
  const payment = useCustomerPayment(customer, store);
  // The result alone switches the view. Until it exists the form stays mounted, shut while saving.
  if (!payment.result) {
    return (
      <Shut when={payment.saving}>
        <PaymentForm payment={payment} />
      </Shut>
    );
  }
  return (
    <PaymentRecorded
      result={payment.result}
      customer={customer}
      store={store}
      onDone={navigation.goBack}
    />
  );
}
