import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HelperText, Text } from 'react-native-paper';
import type { RecordId } from '../../state/ids';
import type { Store } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { Button, ConfirmDialog, Field, fonts, SurfaceCard, useGlass } from '../../ui';
import { StoreTypePicker } from './StoreTypePicker';
import type { StoreForm } from './useStoreForm';

/** The type stands fixed until the user has read what changing it means. */
export function EditableStoreType({ form, store }: { form: StoreForm; store: Store }) {
  const glass = useGlass();
  const { storeTypes, isLoaded } = useAppSelector((state) => state.storeTypes);
  const [unlockedId, setUnlockedId] = useState<RecordId | null>(null);
  const [asking, setAsking] = useState(false);
  const { storeTypeId } = form.values;
  const startingType = store.storeType;
  const isChanged = storeTypeId !== startingType?.storeTypeId;
  const picking = !startingType || isChanged || unlockedId === store.storeId;
  const labelOf = (id: number | null) =>
    storeTypes.find((type) => type.storeTypeId === id)?.storeTypeLabel;

  const picker = (
    <>
      <StoreTypePicker form={form} placeholder="Select store type" />
      {isLoaded && startingType && isChanged ? (
        <HelperText type="info">
          {`Was: ${startingType.storeTypeLabel || labelOf(startingType.storeTypeId) || '—'}. The new type only affects products added from now on.`}
        </HelperText>
      ) : null}
      {isLoaded && !startingType ? (
        <HelperText type="info">
          Set a store type for this store — drives product classification suggestions.
        </HelperText>
      ) : null}
    </>
  );

  return (
    <Field label="Store type" error={form.errors.storeTypeId}>
      {picking || !isLoaded ? (
        picker
      ) : (
        <>
          <SurfaceCard style={styles.card}>
            <View style={styles.texts}>
              <Text style={[styles.caption, { color: glass.mutedFg }]}>Current store type</Text>
              <Text style={[styles.type, { color: glass.titleColor }]}>
                {startingType.storeTypeLabel || labelOf(storeTypeId) || 'Not set'}
              </Text>
            </View>
            <Button mode="outlined" compact icon="pencil" onPress={() => setAsking(true)}>
              Change
            </Button>
          </SurfaceCard>
          <HelperText type="info">
            Tap "Change" to pick a different type. Changes only affect products you add in future —
            already-added products keep their classifications.
          </HelperText>
        </>
      )}
      <ConfirmDialog
        visible={asking}
        title="Change store type?"
        message="Your store type drives the product classifications (UNSPSC) suggested when you add new items. Changing it now won't affect products you've already added — only future ones."
        confirmLabel="Yes, change"
        onCancel={() => setAsking(false)}
        onConfirm={() => {
          setAsking(false);
          setUnlockedId(store.storeId);
        }}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 0 },
  texts: { flex: 1, gap: 2 },
  caption: { fontFamily: fonts.medium, fontSize: 12 },
  type: { fontFamily: fonts.semiBold, fontSize: 16 },
});
