import { useState } from 'react';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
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
  showMessage,
  useAppNavigation,
  useLeaveRecord,
  useNetworkStatus,
  useWrite,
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
  const { busy, run, leave } = useWrite();
  const [deleting, setDeleting] = useState(false);

  const deleteCustomer = () => {
    if (!customer || !store) return;
    const { storeId } = store;
    const { customerId } = customer;
    void run(() => CustomerService.deleteCustomer(storeId, customerId), {
      done: () => {
        setDeleting(false);
        appStore.dispatch(removeCustomer({ customerId }));
        loadCustomers(storeId).catch(() => {});
        void leave(leaveCustomer);
      },
      refused: (answer) => {
        setDeleting(false);
        showMessage(apiErrorText(answer, 'Could not delete the customer.'));
      },
      unknown: (error) => {
        logFailure('Could not delete the customer', error);
        showMessage('Could not delete the customer. Check your connection and try again.');
      },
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
          busy={busy}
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
