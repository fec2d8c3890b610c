import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { customerIcon } from '../../customers/customerIcon';
import type { Customer } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import {
  FieldLabel,
  fonts,
  Icon,
  Pressable,
  SurfaceCard,
  useGlass,
  useShut,
  WALK_IN_CUSTOMER_NAME,
} from '../../ui';
import { CustomerSelectionDialog } from './CustomerSelectionDialog';

interface Props {
  customers: readonly Customer[];
  /** Nobody stands for the walk-in customer. */
  selected: Customer | null;
  onSelect: (customer: Customer) => void;
  onAddNew?: () => void;
  note?: string | null;
}

/** The sale's customer, and the way to another one. */
export function CustomerPicker({ customers, selected, onSelect, onAddNew, note }: Props) {
  const glass = useGlass();
  const [choosing, setChoosing] = useState(false);
  const close = () => setChoosing(false);
  const isShut = useShut();
  // Left open, it would lie under "Sale complete".
  if (isShut && choosing) close();
  const detail = detailOf(selected);
  return (
    <SurfaceCard>
      <FieldLabel>Customer</FieldLabel>
      <Pressable
        accessibilityRole="button"
        accessibilityHint="Change the customer"
        onPress={() => setChoosing(true)}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <Icon name={customerIcon(selected)} size={24} color={glass.primarySoftFg} />
        <View style={styles.texts}>
          <Text style={[styles.name, { color: glass.titleColor }]}>
            {selected?.customerName ?? WALK_IN_CUSTOMER_NAME}
          </Text>
          {detail ? (
            <Text numberOfLines={1} style={[styles.detail, { color: glass.mutedFg }]}>
              {detail}
            </Text>
          ) : null}
        </View>
        <Text style={[styles.change, { color: glass.primarySoftFg }]}>Change</Text>
      </Pressable>
      {note ? <Text style={[styles.note, { color: glass.warningSoftFg }]}>{note}</Text> : null}
      <CustomerSelectionDialog
        visible={choosing}
        customers={customers}
        selectedId={selected ? String(selected.customerId) : null}
        onSelect={(customer) => {
          onSelect(customer);
          close();
        }}
        onDismiss={close}
        onAddNew={
          onAddNew &&
          (() => {
            close();
            onAddNew();
          })
        }
      />
    </SurfaceCard>
  );
}

function detailOf(customer: Customer | null): string | null | undefined {
  if (customer?.customerPhone) return customer.customerPhone;
  return !customer || isDefaultCustomer(customer) ? 'Walk-in sale' : customer.customerEmail;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  texts: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.bold, fontSize: 15 },
  detail: { fontSize: 13 },
  change: { fontFamily: fonts.bold, fontSize: 13 },
  note: { fontFamily: fonts.medium, fontSize: 13, marginTop: 6 },
  pressed: { opacity: 0.7 },
});
