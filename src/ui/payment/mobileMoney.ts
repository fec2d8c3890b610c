import { type RecordId, sameAsTexts } from '../../state/ids';
import type { MobileMoneyProvider } from '../../state/records';
import { SALE_METHOD_MOBILE_MONEY } from './paymentMethods';

export const needsMobileMoneyProvider = (
  paymentMethod: string,
  providers: readonly MobileMoneyProvider[],
): boolean => paymentMethod === SALE_METHOD_MOBILE_MONEY && providers.length > 0;

export const findProvider = (
  providers: readonly MobileMoneyProvider[],
  id: RecordId | null | undefined,
): MobileMoneyProvider | null =>
  providers.find(({ mobileMoneyProviderId }) => sameAsTexts(mobileMoneyProviderId, id)) ?? null;
