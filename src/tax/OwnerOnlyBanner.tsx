import { InfoBanner } from '../ui';
import { OWNER_ONLY_INTEGRATIONS_MESSAGE } from './integrationRights';

/** Stands where an owner finds what changes a registration or a link. */
export const OwnerOnlyBanner = () => (
  <InfoBanner icon="account-lock-outline">{OWNER_ONLY_INTEGRATIONS_MESSAGE}</InfoBanner>
);
