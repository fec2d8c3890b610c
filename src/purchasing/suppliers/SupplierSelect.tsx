/*
 * Lets the user pick one of the suppliers in the state and reports its id, with 0 for none.
 * UnreadNotice gets the loader of the suppliers, and the caller owns the choice: it passes `value`
 * in and takes the new id from `onChange`.
 */
import { useMemo } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { useAppSelector } from '../../state/store';
import { Field, SurfaceCard, ThemedDropdown, UnreadNotice } from '../../ui';

interface SupplierSelectProps {
  /** 0 for none. */
  value: RecordId;
  /**
   * Gets 0 when the choice is cleared or the entry for none is picked.
   */
  onChange: (supplierId: RecordId) => void;
  /** The first entry, for none; without it a button clears the choice. */
  none?: string;
}

/** One of the store's suppliers, or none. */
export function SupplierSelect({ value, onChange, none }: SupplierSelectProps) {
  const suppliers = useAppSelector((state) => state.suppliersSlice.suppliers);
  const { loadSuppliers } = useAppDataLoader();
  // The keys are texts because the dropdown compares them with `String(value)`. With `none` given
  // and suppliers 3 and 7 they are "0", "3" and "7", and the value 0 finds the first entry.
  const options = useMemo(
    () =>
      [...(none ? [{ supplierId: 0, supplierName: none }] : []), ...suppliers].map(
        ({ supplierId, supplierName }) => ({
          supplierId,
          supplierName,
          key: String(supplierId),
        }),
      ),
    [suppliers, none],
  );
  // There is one way back to none at a time: with `none` it is the first entry and `onClear` stays
  // undefined, without it the clear button reports 0.
  return (
    <SurfaceCard>
      <UnreadNotice load={loadSuppliers} style={null} />
      <Field label="Supplier" style={{ marginBottom: 0 }}>
        <ThemedDropdown
          data={options}
          labelField="supplierName"
          valueField="key"
          value={String(value)}
          onChange={({ supplierId }) => onChange(supplierId)}
          onClear={none ? undefined : () => onChange(0)}
          placeholder="Select supplier"
          accessibilityLabel="Supplier"
          search
          searchPlaceholder="Search..."
          maxHeight={300}
        />
      </Field>
    </SurfaceCard>
  );
}
