import { useMemo } from 'react';
import type { RecordId } from '../../state/ids';
import { useAppSelector } from '../../state/store';
import { Field, SurfaceCard, ThemedDropdown } from '../../ui';

interface SupplierSelectProps {
  /** 0 for none. */
  value: RecordId;
  onChange: (supplierId: RecordId) => void;
  placeholder: string;
}

/** One of the store's suppliers, or none. */
export function SupplierSelect({ value, onChange, placeholder }: SupplierSelectProps) {
  const suppliers = useAppSelector((state) => state.suppliersSlice.suppliers);
  const options = useMemo(
    () =>
      suppliers.map(({ supplierId, supplierName }) => ({
        supplierId,
        supplierName,
        key: String(supplierId),
      })),
    [suppliers],
  );
  return (
    <SurfaceCard>
      <Field label="Supplier" style={{ marginBottom: 0 }}>
        <ThemedDropdown
          data={options}
          labelField="supplierName"
          valueField="key"
          value={String(value)}
          onChange={({ supplierId }) => onChange(supplierId)}
          onClear={() => onChange(0)}
          placeholder={placeholder}
          accessibilityLabel="Supplier"
          search
          searchPlaceholder="Search..."
          maxHeight={300}
        />
      </Field>
    </SurfaceCard>
  );
}
