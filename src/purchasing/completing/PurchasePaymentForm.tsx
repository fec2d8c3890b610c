import { StyleSheet, View } from 'react-native';
import { TextInput } from 'react-native-paper';
import {
  ABOVE_BOTTOM_BAR,
  BottomBar,
  ChoiceTiles,
  column,
  FieldLabel,
  FormScrollView,
  PAYMENT_METHOD_LIST,
  plainMoney,
  SoftActionButton,
  SurfaceCard,
  TextField,
  useDoubleTapGuard,
  ValueRows,
} from '../../ui';
import { AmountHead } from '../AmountHead';
import { SupplierSelect } from '../suppliers/SupplierSelect';
import { useHeld } from '../useHeld';
import type { PurchaseForm } from './usePurchaseForm';

interface PurchasePaymentFormProps {
  form: PurchaseForm;
  currency: string;
  saving: boolean;
  keepsUser: boolean;
  onComplete: () => void;
}

/** How the purchase is paid for, and who gets the money. */
export function PurchasePaymentForm({
  form,
  currency,
  saving,
  keepsUser,
  onComplete,
}: PurchasePaymentFormProps) {
  // The button lies where Finish was: a double tap there would buy before anything was picked.
  const tapGuard = useDoubleTapGuard();
  const due = useHeld(form.due, keepsUser);
  const money = (amount: number) => plainMoney(amount, currency);
  const amountBox = {
    keyboardType: 'decimal-pad',
    inputMode: 'decimal',
    left: currency ? <TextInput.Affix text={`${currency} `} /> : undefined,
    style: styles.field,
  } as const;
  return (
    <>
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        <AmountHead
          label="Supplier will receive"
          amount={money(due)}
          note="The goods go into stock when you receive them."
        />
        <SurfaceCard>
          <FieldLabel>Payment Method</FieldLabel>
          <ChoiceTiles
            label="Payment Method"
            choices={PAYMENT_METHOD_LIST}
            value={form.method}
            onChange={form.setMethod}
            perRow={2}
          />
        </SurfaceCard>
        {form.isCash ? (
          <SurfaceCard>
            <TextField
              label="Amount Paid"
              value={form.paidText}
              onChangeText={form.typePaid}
              {...amountBox}
            />
            {form.change > 0 ? (
              <ValueRows
                rows={[
                  { label: 'You will receive change', value: money(form.change), strong: true },
                ]}
              />
            ) : null}
          </SurfaceCard>
        ) : null}
        <SurfaceCard>
          <TextField
            label="Overall Discount"
            value={form.discountText}
            onChangeText={form.typeDiscount}
            {...amountBox}
          />
        </SurfaceCard>
        <SupplierSelect value={form.supplierId} onChange={form.setSupplierId} />
      </FormScrollView>
      <BottomBar>
        <View style={tapGuard}>
          <SoftActionButton
            icon="check-bold"
            label="Complete Purchase"
            size="lg"
            busy={saving}
            onPress={onComplete}
          />
        </View>
      </BottomBar>
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { ...column, paddingTop: 8, paddingBottom: 16 },
  field: { marginBottom: 0 },
});
