/*
 * A provider that a sale can name through `saleMobileMoneyProviderId`; status and sort order may
 * be missing.
 */
import type { RecordId } from '../ids';
import type { Amount } from './values';

export interface MobileMoneyProvider {
  mobileMoneyProviderId: RecordId;
  providerName: string;
  /** Missing counts as "active". */
  providerStatus?: string | null;
  providerSortOrder?: Amount | null;
}
