import { useMemo } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Dialog, Text } from 'react-native-paper';
import { customerIcon } from '../../customers/customerIcon';
import { searchCustomers } from '../../customers/findCustomer';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { Customer } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import {
  Button,
  fonts,
  Icon,
  KeyboardAwareDialog,
  Pressable,
  SearchBox,
  UnreadNotice,
  useGlass,
  useRowsUnderFinger,
  useSearchText,
} from '../../ui';

/** More than a glance takes in. Fewer are picked from the list, which the keyboard would cover. */
const MANY_CUSTOMERS = 12;

interface Props {
  visible: boolean;
  customers: readonly Customer[];
  selectedId: string | null;
  onSelect: (customer: Customer) => void;
  onDismiss: () => void;
  onAddNew?: () => void;
}

export function CustomerSelectionDialog({ visible, onDismiss, onAddNew, ...choice }: Props) {
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onDismiss}>
      <Dialog.Title>Choose customer</Dialog.Title>
      {/* Drawn anew each time, so that no earlier search hides anybody. */}
      {visible ? <CustomerChoice {...choice} /> : null}
      <Dialog.Actions>
        {onAddNew ? (
          <Button icon="plus" onPress={onAddNew}>
            New customer
          </Button>
        ) : null}
        <Button onPress={onDismiss}>Close</Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

function CustomerChoice({
  customers,
  selectedId,
  onSelect,
}: Pick<Props, 'customers' | 'selectedId' | 'onSelect'>) {
  const glass = useGlass();
  const { loadCustomers } = useAppDataLoader();
  const { height } = useWindowDimensions();
  const { text, search, catchUp, list } = useSearchText();
  const found = useMemo(() => searchCustomers(customers, text), [customers, text]);
  const { rows, Cell } = useRowsUnderFinger(found, catchUp);
  return (
    <View style={styles.content}>
      <UnreadNotice load={loadCustomers} style={null} />
      <View style={styles.search}>
        <SearchBox
          placeholder="Search name, phone, email or TPIN"
          autoFocus={customers.length > MANY_CUSTOMERS}
          onSearch={search}
        />
      </View>
      <FlatList
        ref={list}
        data={rows}
        CellRendererComponent={Cell}
        keyExtractor={({ customerId }) => String(customerId)}
        initialNumToRender={15}
        keyboardShouldPersistTaps="handled"
        style={{ maxHeight: Math.min(380, Math.max(160, height * 0.42)) }}
        renderItem={({ item }) => (
          <CustomerOption
            customer={item}
            chosen={String(item.customerId) === selectedId}
            onPress={() => onSelect(item)}
          />
        )}
        ListEmptyComponent={
          <Text style={[styles.empty, { color: glass.mutedFg }]}>
            {customers.length > 0
              ? 'No customer matches your search.'
              : 'No customers saved on this phone yet.'}
          </Text>
        }
      />
    </View>
  );
}

function CustomerOption({
  customer,
  chosen,
  onPress,
}: {
  customer: Customer;
  chosen: boolean;
  onPress: () => void;
}) {
  const glass = useGlass();
  const detail =
    customer.customerPhone ||
    customer.customerEmail ||
    (isDefaultCustomer(customer) ? 'Default' : '');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected: chosen }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        (chosen || pressed) && { backgroundColor: glass.primarySoftBg },
      ]}
    >
      <Icon
        name={customerIcon(customer)}
        size={22}
        color={chosen ? glass.primarySoftFg : glass.mutedFg}
      />
      <View style={styles.texts}>
        <Text style={{ fontFamily: chosen ? fonts.bold : fonts.medium, color: glass.titleColor }}>
          {customer.customerName}
        </Text>
        {detail ? (
          <Text numberOfLines={1} style={[styles.detail, { color: glass.mutedFg }]}>
            {detail}
          </Text>
        ) : null}
      </View>
      {chosen ? <Icon name="check" size={20} color={glass.primarySoftFg} /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, flexShrink: 1 },
  search: { flexDirection: 'row', marginBottom: 8 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 54,
    paddingVertical: 6,
    paddingHorizontal: 10,
    borderRadius: 12,
  },
  texts: { flex: 1, minWidth: 0 },
  detail: { fontSize: 12.5 },
  empty: { textAlign: 'center', paddingVertical: 28 },
});
