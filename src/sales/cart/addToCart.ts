import { getTaxRate } from '../../items/taxTypes';
import { sameAsTexts } from '../../state/ids';
import { computeSaleItemTotals, nearestDecimal } from '../../state/money';
import { newLineId } from '../../state/newLineId';
import { readNumber } from '../../state/readNumber';
import type { BusinessItem, SaleItem } from '../../state/records';
import { addSaleItem, updateItemQty } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { createNewSaleItem } from '../saleRecords';
import { readStockAnew } from './readStockAnew';
import { checkSaleQuantity } from './saleQuantity';

/** Puts one unit of an item into the cart; gives the text to show when that can't be. */
export function addToCart(item: BusinessItem): string | null {
  const { saleItems } = store.getState().newSaleDataSlice;
  const allowNegativeStock = store.getState().deriziZudire.activeStore?.storeAllowNegativeStock;
  const line = saleItems.find(({ businessItemId }) =>
    sameAsTexts(businessItemId, item.businessItemId),
  );
  // 0.57 + 1 is 1.5699999999999998 to the computer. Stock counts to three decimals.
  const quantity = line ? nearestDecimal(line.itemQuantity + 1, 3) : 1;
  const check = checkSaleQuantity(item, saleItems, allowNegativeStock, quantity, line?.saleItemId);
  if (!check.ok) {
    readStockAnew(item.businessItemId);
    return `${item.businessItemName}: ${check.message}`;
  }
  if (line) {
    store.dispatch(updateItemQty({ id: line.saleItemId, quantity }));
    return null;
  }
  const price = readNumber(item.businessItemSellingPrice);
  // As 0 it would be given away: any cash would cover the total.
  if (price === null) {
    return `${item.businessItemName}: the selling price can't be read. Correct the item first.`;
  }
  store.dispatch(addSaleItem(newLine(item, price, saleItems)));
  return null;
}

function newLine(item: BusinessItem, itemPrice: number, saleItems: readonly SaleItem[]): SaleItem {
  const itemTaxCode = item.businessItemApplicableTax ?? '';
  const itemTaxRate = getTaxRate(itemTaxCode);
  return {
    ...createNewSaleItem(),
    saleItemId: newLineId(saleItems.map(({ saleItemId }) => saleItemId)),
    businessItemId: String(item.businessItemId),
    businessItemName: item.businessItemName,
    businessItemMeasurementUnit: item.businessItemMeasurementUnit ?? '',
    itemQuantity: 1,
    itemPrice,
    itemTaxCode,
    itemTaxRate,
    ...computeSaleItemTotals(itemPrice, 1, 0, itemTaxRate),
  };
}
