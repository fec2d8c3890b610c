/*
 * Lists the open store's customers with what they owe, and leads from there to adding, importing,
 * exporting and taking payments. The rows come from the app's store through useCustomers, which
 * already counts the debts of sales that wait on the phone, so a refresh only has to call
 * loadCustomers and use nothing it returns. The filter held here narrows the rows shown but never
 * the list that the summary gets. The user's rights and the network together decide which buttons
 * appear.
 */
import { useCallback, useMemo, useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { CustomerService } from '../../server/services/CustomerService';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { Customer } from '../../state/records';
import {
  EmptyState,
  type FloatingButton,
  InfoBanner,
  RecordListScreen,
  useAppNavigation,
  useNetworkStatus,
  useRefresh,
  useStoreMenu,
} from '../../ui';
import { useContactExport } from '../../ui/sheetImport';
import { useCustomerPaymentRights } from '../customerRights';
import { customerMatches } from '../findCustomer';
import { CustomerCard } from '../list/CustomerCard';
import { type CustomerFilter, OwedSummary } from '../list/OwedSummary';
import { customersWhoOwe } from '../owing';
import { useCustomers } from '../useOwing';

/** The store's customer book. */
export function CustomersScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const { canRecordPayment } = useCustomerPaymentRights();
  const customers = useCustomers();
  const { isOffline } = useNetworkStatus();
  const currency = useCurrency();
  const storeId = useOpenStore()?.storeId;
  const { loadCustomers } = useAppDataLoader();
  // With no store open there is no id to load for, so the refresh ends without asking the service.
  const { refreshing, refresh } = useRefresh(async () => {
    if (storeId !== undefined) await loadCustomers(storeId);
  });
  const { exporting, exportAll } = useContactExport('customers', CustomerService.exportCustomers);
  const [filter, setFilter] = useState<CustomerFilter>('all');

  // The whole list and the narrowed one are both needed. If five customers exist and none is in
  // debt, the filter 'owing' leaves this one empty while customers still has five, and that is the
  // case the text "Nobody owes you money." is for.
  const shown = useMemo(
    () => (filter === 'owing' ? customersWhoOwe(customers) : customers),
    [customers, filter],
  );
  // Only the id travels. The payment screen finds the customer again in the store, so it works
  // with the record as it is then and not with a copy from this row.
  const recordPayment = useCallback(
    ({ customerId }: Customer) => navigation.navigate('RecordPaymentScreen', { customerId }),
    [navigation],
  );
  // Without the right to record payments the card gets undefined instead of a function. The
  // callback changes only with the currency, that right or the navigation, so typing or refreshing
  // alone doesn't make a new one.
  const renderItem = useCallback(
    ({ item }: { item: Customer }) => (
      <CustomerCard
        customer={item}
        currency={currency}
        onRecordPayment={canRecordPayment ? recordPayment : undefined}
      />
    ),
    [currency, canRecordPayment, recordPayment],
  );

  const addCustomer = () => navigation.navigate('AddCustomerScreen');
  // The floating buttons and the button of the empty list share this flag, so both ways to add a
  // customer come and go together.
  const mayAdd = canUserDo('customer.create') && !isOffline;
  const buttons: FloatingButton[] = [];
  if (mayAdd) {
    const importFile = () => navigation.navigate('ImportCustomersScreen');
    buttons.push(
      { icon: 'plus', label: 'Add customer', onPress: addCustomer },
      { icon: 'file-import-outline', label: 'Import Customers', onPress: importFile },
    );
  }
  // Export hangs on ownership and not on the right to create. Offline neither condition holds, and
  // the array stays empty for owners too.
  if (isOwner && !isOffline) {
    buttons.push({
      icon: 'file-export-outline',
      label: 'Export',
      onPress: exportAll,
      busy: exporting,
    });
  }

  return (
    <RecordListScreen
      title="Customers"
      onMenuPress={openMenu}
      mayList={canUserDo('customer.list')}
      filledBy={loadCustomers}
      onRefresh={refresh}
      refreshing={refreshing}
      banner={
        isOffline ? (
          <InfoBanner icon="wifi-off" style={{ marginHorizontal: 16 }}>
            You're offline. Customers can be added and changed once the network is back.
          </InfoBanner>
        ) : null
      }
      records={customers}
      empty={{
        icon: 'account-group-outline',
        text: "You don't have any customers yet",
        button: mayAdd ? { label: 'Add Customer', icon: 'plus', onPress: addCustomer } : undefined,
      }}
      toolbar={<OwedSummary customers={customers} filter={filter} onFilter={setFilter} />}
      list={{
        items: shown,
        createdAtField: 'customerCreatedAt',
        matches: customerMatches,
        filteringEnabled: false,
        itemsPerPage: 15,
        renderItem,
        ListEmptyComponent: <EmptyState text="Nobody owes you money." />,
      }}
      // Their labels would lie over the payment buttons of the cards.
      buttons={buttons.map((button) => ({ ...button, iconOnly: customers.length > 0 }))}
    />
  );
}
