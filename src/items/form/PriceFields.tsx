import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { type Form, TextField } from '../../ui';
import { pricePointProblem } from '../../ui/text/typedNumbers';
import { sellingPriceProblem } from './itemFormRules';
import { textOf } from './textOf';

/** What an item sells for and, for its owner's eyes, what it costs. */
export function PriceFields({ form }: { form: Form<BusinessItem> }) {
  const isOwner = useIsStoreOwner();
  const price = { labelAbove: true, keyboardType: 'numeric', prefix: useCurrency() } as const;
  const cost = textOf(form, 'businessItemCostPrice');
  // What has been found wrong is judged anew with each key: nothing is wrong with the "1500" that was asked for.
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
          error={cost.error && cost.value ? pricePointProblem(cost.value) : cost.error}
        />
      ) : null}
    </>
  );
}
