import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { type Form, TextField } from '../../ui';
import { sellingPriceProblem } from './itemFormRules';
import { textOf } from './textOf';

/** What an item sells for and, for its owner's eyes, what it costs. */
export function PriceFields({ form }: { form: Form<BusinessItem> }) {
  const isOwner = useIsStoreOwner();
  const price = { labelAbove: true, keyboardType: 'numeric', prefix: useCurrency() } as const;
  const cost = textOf(form, 'businessItemCostPrice');
  return (
    <>
      <TextField
        label="Selling Price"
        {...price}
        {...textOf(form, 'businessItemSellingPrice')}
        error={form.errors.businessItemSellingPrice && sellingPriceProblem(form.values)}
      />
      {isOwner ? (
        <TextField
          label="Cost Price"
          {...price}
          {...cost}
          onChangeText={(typed) => {
            cost.onChangeText(typed);
            // It is being mended, such as by the "1500" that was asked for.
            form.mark({ businessItemCostPrice: null });
          }}
        />
      ) : null}
    </>
  );
}
