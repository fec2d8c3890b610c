import { useState } from 'react';
import { apiErrorText } from '../../server/envelope';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { CustomerService } from '../../server/services/CustomerService';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import { isDefaultCustomer } from '../../state/rules';
import { removeCustomer } from '../../state/slices/customersSlice';
import { store as appStore, useAppSelector } from '../../state/store';
import {
  ConfirmDialog,
  DetailScreen,
  type HeaderAction,
  recordThing,
  useAppNavigation,
  useLeaveRecord,
  useNetworkStatus,
  useSending,
} from '../../ui';
import { CustomerAccountView } from '../detail/CustomerAccountView';

export function CustomerScreen() {
  const navigation = useAppNavigation();
  const store = useOpenStore();
  const customer = useAppSelector((state) => state.customers.activeCustomer);
  const { isOffline } = useNetworkStatus();
  const { canUserDo } = useAppAccessControl();
  const { loadCustomers } = useAppDataLoader();
  const leaveCustomer = useLeaveRecord('customer');
  const [deleting, setDeleting] = useState(false);
  const sending = useSending({
    things: deleting ? [recordThing('customer', store?.storeId, customer?.customerId ?? null)] : [],
  });

  const deleteCustomer = () => {
    if (!customer || !store) return;
    const { storeId } = store;
    const { customerId } = customer;
    const stopAsking = () => setDeleting(false);
    void sending.run(() => CustomerService.deleteCustomer(storeId, customerId), {
      done: () => {
        appStore.dispatch(removeCustomer({ customerId }));
        stopAsking();
        readAgain(storeId, loadCustomers);
        return sending.leave(leaveCustomer);
      },
      refused: (answer) => {
        // It may have been deleted on another phone.
        stopAsking();
        readAgain(storeId, loadCustomers);
        return apiErrorText(answer, 'Could not delete the customer.');
      },
      lost: { happened: 'The customer has been deleted', look: 'look at the customers list' },
      unclear: stopAsking,
      lookAgain: () => loadCustomers(storeId),
      log: 'Could not delete the customer',
    });
  };

  const mayChange = customer !== null && !isDefaultCustomer(customer) && !isOffline;
  const actions: HeaderAction[] = [];
  if (mayChange && canUserDo('customer.update')) {
    actions.push({
      icon: 'pencil-outline',
      label: 'Edit',
      onPress: () => navigation.navigate('EditCustomerScreen'),
    });
  }
  if (mayChange && canUserDo('customer.delete')) {
    actions.push({
      icon: 'trash-can-outline',
      label: 'Delete',
      onPress: () => setDeleting(true),
    });
  }

  return (
    <DetailScreen
      title="Customer"
      kind="customer"
      record={store && customer?.customerId != null ? customer : null}
      actions={actions}
      hardwareBackClears
      dialogs={
        <ConfirmDialog
          visible={deleting}
          title="Delete customer?"
          message={`${customer?.customerName} will be removed from your customer list. Their past sales keep their name.`}
          confirmLabel="Delete"
          destructive
          sending={sending}
          onConfirm={deleteCustomer}
          onCancel={() => setDeleting(false)}
        />
      }
    >
      {(shown) =>
        store ? (
          <CustomerAccountView key={String(shown.customerId)} customer={shown} store={store} />
        ) : null
      }
    </DetailScreen>
  );
}
