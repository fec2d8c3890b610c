import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useCurrency } from '../../state/openStore';
import type { Customer, Store } from '../../state/records';
import {
  groupedMoney,
  InfoBanner,
  midnight,
  SectionTitle,
  Segments,
  SoftActionButton,
  showMessage,
  useAppNavigation,
  useNetworkStatus,
  useToday,
} from '../../ui';
import { useCustomerPaymentRights } from '../customerRights';
import { owesMoney, waitingNote } from '../owing';
import { CustomerFacts, CustomerIdentity } from './CustomerFacts';
import { CustomerPayments } from './CustomerPayments';
import { CustomerSales } from './CustomerSales';
import { OpeningBalanceDialog } from './OpeningBalanceDialog';
import { OwesTile } from './OwesTile';
import { owingHint } from './owingHint';
import { useCustomerAccount } from './useCustomerAccount';

/** Who the customer is, what they owe, and the sales and payments behind it. */
export function CustomerAccountView({ customer, store }: { customer: Customer; store: Store }) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const { isOffline } = useNetworkStatus();
  const { canRecordPayment, canSetOpeningBalance } = useCustomerPaymentRights();
  const account = useCustomerAccount(store.storeId, customer);
  const [tab, setTab] = useState<'sales' | 'payments'>('sales');
  const [settingBalance, setSettingBalance] = useState(false);
  const { customerId } = customer;
  const today = useToday();
  const { stats, isWalkIn, hasDebtView, owes, payments, sales } = account;
  const sections = (
    <Segments
      wide
      value={tab}
      onChange={setTab}
      segments={[
        { value: 'sales', label: 'Sales' },
        { value: 'payments', label: payments ? `Payments (${payments.length})` : 'Payments' },
      ]}
      style={styles.part}
    />
  );

  return (
    <>
      {isOffline ? (
        <InfoBanner icon="wifi-off">
          You're offline. Customer details and sales need internet.
        </InfoBanner>
      ) : account.failed ? (
        <InfoBanner icon="alert-circle-outline" variant="danger">
          Some details could not be loaded. Go back and open the customer again.
        </InfoBanner>
      ) : null}
      <CustomerIdentity customer={customer} isWalkIn={isWalkIn} />
      {hasDebtView && stats ? (
        <OwesTile
          value={groupedMoney(owes, currency)}
          hint={owingHint(stats, midnight(today), waitingNote(account.unsent, currency))}
        >
          {canRecordPayment && owesMoney({ owes }) ? (
            <SoftActionButton
              icon="cash-plus"
              label="Record payment"
              onPress={() => navigation.navigate('RecordPaymentScreen', { customerId })}
              style={styles.pay}
            />
          ) : null}
        </OwesTile>
      ) : null}
      <CustomerFacts customer={customer} stats={stats} hasDebtView={hasDebtView} />
      {hasDebtView && canSetOpeningBalance && !isOffline ? (
        <SoftActionButton
          icon="scale-balance"
          label={stats?.openingBalance == null ? 'Set opening balance' : 'Change opening balance'}
          variant="ghost"
          onPress={() => setSettingBalance(true)}
          style={styles.part}
        />
      ) : null}
      {hasDebtView ? (
        sections
      ) : (
        <SectionTitle>{sales.total > 0 ? `Sales • ${sales.total}` : 'Sales'}</SectionTitle>
      )}
      {hasDebtView && tab === 'payments' ? (
        <CustomerPayments
          storeId={store.storeId}
          customerId={customerId}
          payments={payments}
          currency={currency}
          lookAgain={account.reload}
        />
      ) : (
        <CustomerSales account={account} />
      )}
      {settingBalance && stats ? (
        <OpeningBalanceDialog
          storeId={store.storeId}
          customerId={customerId}
          customerName={customer.customerName}
          currency={currency}
          stats={stats}
          onDismiss={() => setSettingBalance(false)}
          onSaved={(fresh) => {
            account.takeStats(fresh);
            showMessage('Opening balance saved');
            account.reload();
          }}
          lookAgain={account.reload}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  part: { marginBottom: 16 },
  pay: { marginTop: 10 },
});
