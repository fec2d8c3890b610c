import type { MobileMoneyProvider } from '../records/mobileMoneyProvider';

/** The providers a customer can pay with now, in the service's order. */
export function activeProviders(
  providers: readonly MobileMoneyProvider[] | null | undefined,
): MobileMoneyProvider[] {
  const active = (providers ?? []).filter(
    ({ providerStatus }) => !providerStatus || providerStatus === 'active',
  );
  const inOrder = active.filter(hasPosition).sort((a, b) => position(a) - position(b));
  // One without a readable position stays where it is, and the others are sorted around it.
  return active.map((provider) =>
    hasPosition(provider) ? (inOrder.shift() ?? provider) : provider,
  );
}

const position = ({ providerSortOrder }: MobileMoneyProvider) => Number(providerSortOrder ?? 0);
const hasPosition = (provider: MobileMoneyProvider) => Number.isFinite(position(provider));
