import { type Choice, ChoiceTiles } from '../forms/ChoiceTiles';
import { SurfaceCard } from '../surfaces/SurfaceCard';
import { FieldLabel } from '../text/Texts';
import { MobileMoneyProviderSelect } from './MobileMoneyProviderSelect';
import type { usePaymentMethod } from './usePaymentMethod';

interface Props {
  label: string;
  methods: readonly Choice[];
  payment: ReturnType<typeof usePaymentMethod>;
}

/** Asks how the money comes in, and through whom where that matters. */
export function PaymentMethodCards({ label, methods, payment }: Props) {
  return (
    <>
      <SurfaceCard>
        <FieldLabel>{label}</FieldLabel>
        <ChoiceTiles
          label="Payment Method"
          choices={methods}
          perRow={methods.length === 4 ? 2 : 3}
          value={payment.method}
          onChange={payment.pickMethod}
        />
      </SurfaceCard>
      {payment.needsProvider ? (
        <MobileMoneyProviderSelect
          providers={payment.providers}
          value={payment.providerId}
          onChange={payment.pickProvider}
          showError={payment.providerMissing}
        />
      ) : null}
    </>
  );
}
