/*
 * Shows one customer as a card in a list, with a tag for the default customer or for a debt.
 * Pressing the card makes the customer the active one in the store and opens the customer's
 * screen.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import type { Customer } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import { setActiveCustomer } from '../../state/slices/customersSlice';
import { store } from '../../state/store';
import {
  fonts,
  RecordCard,
  SoftActionButton,
  StatusPill,
  useAppNavigation,
  useGlass,
} from '../../ui';
import { customerIcon } from '../customerIcon';
import { contactLine, customerCode } from '../customerTexts';
import { owesLine } from '../owing';

interface Props {
  customer: Customer;
  currency?: string;
  /**
   * Without it the card has no payment button. Pass a stable function: a new one on each render
   * makes memo draw the card again.
   */
  onRecordPayment?: (customer: Customer) => void;
}

export const CustomerCard = memo(function CustomerCard({
  customer,
  currency = '',
  onRecordPayment,
}: Props) {
  const navigation = useAppNavigation();
  const glass = useGlass();
  // Null for the default customer and for anybody without a debt, which hides both the debt text
  // and the payment button.
  const owes = owesLine(customer, currency);
  const show = () => {
    // Dispatched before navigating, so the store already holds this customer when the screen
    // opens.
    store.dispatch(setActiveCustomer(customer));
    navigation.navigate('CustomerScreen');
  };
  return (
    <RecordCard
      icon={customerIcon(customer)}
      code={customerCode(customer)}
      title={customer.customerName}
      lines={[contactLine(customer)]}
      tags={
        isDefaultCustomer(customer) ? (
          <StatusPill icon="star-outline" label="Default" />
        ) : owes ? (
          <Text style={[styles.owes, { color: glass.warningSoftFg }]}>{owes}</Text>
        ) : null
      }
      onPress={show}
      actions={
        onRecordPayment && owes ? (
          <SoftActionButton
            icon="cash-plus"
            label="Record payment"
            onPress={() => onRecordPayment(customer)}
            style={styles.pay}
          />
        ) : null
      }
    />
  );
});

const styles = StyleSheet.create({
  owes: { fontFamily: fonts.bold, fontSize: 15 },
  // At the right end, the screen's floating buttons would lie over it.
  pay: { marginRight: 'auto' },
});
