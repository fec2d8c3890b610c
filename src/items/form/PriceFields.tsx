import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { type Form, TextField } from '../../ui';
import { sellingPriceError } from './itemFormRules';
import { textOf } from './textOf';

/** What an item sells for and, for its owner's eyes, what it costs. */
export function PriceFields({ form }: { form: Form<BusinessItem> }) {
  const isOwner = useIsStoreOwner();
  const price = { labelAbove: true, keyboardType: 'numeric', prefix: useCurrency() } as const;
  return (
    <>
      <TextField
        label="Selling Price"
        {...price}
        {...textOf(form, 'businessItemSellingPrice')}
        error={form.errors.businessItemSellingPrice && sellingPriceError(form.values)}
      />
      {isOwner ? (
        <TextField label="Cost Price" {...price} {...textOf(form, 'businessItemCostPrice')} />
      ) : null}
    </>
  );
}
