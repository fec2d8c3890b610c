import { useMemo } from 'react';
import type { MobileMoneyProvider } from '../../state/records';
import { Field } from '../forms/Field';
import { ThemedDropdown } from '../forms/ThemedDropdown';
import { SurfaceCard } from '../surfaces/SurfaceCard';

type Option = MobileMoneyProvider & { value: string };

interface Props {
  providers: readonly MobileMoneyProvider[];
  /** The chosen provider's id as text. */
  value: string | null;
  onChange: (provider: Option) => void;
  showError: boolean;
}

export function MobileMoneyProviderSelect({ providers, value, onChange, showError }: Props) {
  const options = useMemo(
    () =>
      providers.map((provider) => ({ ...provider, value: String(provider.mobileMoneyProviderId) })),
    [providers],
  );
  return (
    <SurfaceCard>
      <Field
        label="Mobile money provider"
        error={showError && 'Pick the mobile money provider the customer paid with'}
        style={{ marginBottom: 0 }}
      >
        <ThemedDropdown
          data={options}
          labelField="providerName"
          valueField="value"
          value={value}
          onChange={onChange}
          placeholder="Pick the provider"
          accessibilityLabel="Mobile money provider"
          maxHeight={300}
        />
      </Field>
    </SurfaceCard>
  );
}
