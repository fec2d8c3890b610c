import { StyleSheet } from 'react-native';
import { TextInput } from 'react-native-paper';
import { roundPurchaseAmount } from '../../state/money';
import {
  ChoiceTiles,
  FieldLabel,
  groupedMoney,
  moneyFromText,
  PAYMENT_METHOD_LIST,
  SurfaceCard,
  TextField,
  ValueRows,
} from '../../ui';
import { AmountHead } from '../AmountHead';
import { SupplierSelect } from '../suppliers/SupplierSelect';
import { StepFrame } from './StepFrame';
import type { PurchaseForm } from './usePurchaseForm';

interface PurchasePaymentFormProps {
  form: PurchaseForm;
  currency: string;
  saving: boolean;
  onComplete: () => void;
}

/** How the purchase is paid for, and who gets the money. */
export function PurchasePaymentForm({
  form,
  currency,
  saving,
  onComplete,
}: PurchasePaymentFormProps) {
  const { due } = form;
  const change = roundPurchaseAmount(moneyFromText(form.paidText) - due);
  const money = (amount: number) => groupedMoney(amount, currency);
  const amountBox = {
    keyboardType: 'decimal-pad',
    inputMode: 'decimal',
    left: currency ? <TextInput.Affix text={`${currency} `} /> : undefined,
    style: styles.field,
  } as const;
  return (
    <StepFrame saveLabel="Complete Purchase" saving={saving} onSave={onComplete}>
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
            selectTextOnFocus
            {...amountBox}
          />
          {change > 0 ? (
            <ValueRows
              rows={[{ label: 'You will receive change', value: money(change), strong: true }]}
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
    </StepFrame>
  );
}

const styles = StyleSheet.create({ field: { marginBottom: 0 } });
