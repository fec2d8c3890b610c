import { getTaxRate } from '../../items/taxTypes';
import { setBusinessItems, updateBusinessItem } from '../../state/slices/businessItemsSlice';
import { updateItemTax } from '../../state/slices/newSaleDataSlice';
import { store, watchActions } from '../../state/store';
import { itemWithId } from './saleQuantity';

/**
 * A tax type that is corrected while its item lies in the cart, here or on another phone, holds for that sale too:
 * the authority would get the wrong one. The price stays the one that the customer was told.
 */
export function followTaxTypes(): void {
  watchActions([setBusinessItems, updateBusinessItem], () => {
    const { newSaleDataSlice, businessItems } = store.getState();
    for (const {
      saleItemId: id,
      businessItemId,
      itemTaxCode: before,
    } of newSaleDataSlice.saleItems) {
      const item = itemWithId(businessItems.businessItems, businessItemId);
      const itemTaxCode = item?.businessItemApplicableTax ?? '';
      if (item && itemTaxCode !== before) {
        store.dispatch(updateItemTax({ id, itemTaxCode, itemTaxRate: getTaxRate(itemTaxCode) }));
      }
    }
  });
}
