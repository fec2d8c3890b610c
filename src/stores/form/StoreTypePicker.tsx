/*
 * Offers the store types in a dropdown and writes the picked id straight into the store form, or
 * puts an error text in its place while the types aren't loaded.
 */
import { useAppSelector } from '../../state/store';
import { FieldError, ThemedDropdown } from '../../ui';
import type { StoreForm } from './useStoreForm';

export function StoreTypePicker({ form, placeholder }: { form: StoreForm; placeholder: string }) {
  const { storeTypes, isLoaded } = useAppSelector((state) => state.storeTypes);
  // A list that has loaded but is empty passes this test and gives a dropdown without choices.
  if (!isLoaded) {
    return (
      <FieldError>Couldn't load store types — pull down on the stores list to retry.</FieldError>
    );
  }
  return (
    <ThemedDropdown
      data={storeTypes}
      labelField="storeTypeLabel"
      valueField="storeTypeId"
      value={form.values.storeTypeId}
      onChange={({ storeTypeId }) => form.change({ storeTypeId })}
      placeholder={placeholder}
      accessibilityLabel="Store type"
      maxHeight={300}
    />
  );
}
