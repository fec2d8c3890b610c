import type { MobileMoneyProvider } from '../records/mobileMoneyProvider';

/** The providers a customer can pay with now, in the service's order. */
export function activeProviders(
  providers: readonly MobileMoneyProvider[] | null | undefined,
): MobileMoneyProvider[] {
  return (providers ?? [])
    .filter(({ providerStatus }) => !providerStatus || providerStatus === 'active')
    .sort((a, b) => sortOrder(a) - sortOrder(b));
}

/** An unreadable position counts as none: one such provider must not upset the order of the others. */
function sortOrder({ providerSortOrder }: MobileMoneyProvider): number {
  return Number(providerSortOrder ?? 0) || 0;
}
