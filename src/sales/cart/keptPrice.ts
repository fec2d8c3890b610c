import { sellingPriceText } from '../../items/businessItem';
import { sameAsTexts } from '../../state/ids';
import { readNumber } from '../../state/readNumber';
import type { BusinessItem } from '../../state/records';
import { store } from '../../state/store';

/**
 * A line keeps the price that it began with. Whoever has just picked its item at another one is told so; null where
 * there is nothing to tell.
 */
export function keptPriceNotice(item: BusinessItem): string | null {
  const { newSaleDataSlice, deriziZudire } = store.getState();
  const line = newSaleDataSlice.saleItems.find(({ businessItemId }) =>
    sameAsTexts(businessItemId, item.businessItemId),
  );
  const price = readNumber(item.businessItemSellingPrice);
  if (!line || price === null || price === line.itemPrice) return null;
  const now = sellingPriceText(deriziZudire.activeStore?.storeCurrency ?? '', item);
  return `${item.businessItemName} costs ${now} now. Remove it and add it again to sell at that price.`;
}
