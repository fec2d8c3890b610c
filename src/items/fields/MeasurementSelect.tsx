import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import { Button, fonts, Icon, Spinner, ThemedDropdown, tintedBorder, useGlass } from '../../ui';

interface MeasurementSelectProps {
  value: string | null | undefined;
  /** Gets a unit's code, or an empty text when the choice is cleared. */
  onChange: (code: string) => void;
}

/** Picks one of the tax authority's measurement units. */
export function MeasurementSelect({ value, onChange }: MeasurementSelectProps) {
  const units = useAppSelector((state) => state.zraReference.measurementUnits);
  const options = useMemo(
    () => units.map(({ code, codeName }) => ({ code, label: `${codeName} (${code})` })),
    [units],
  );
  if (options.length === 0) return <NoUnits />;
  return (
    <ThemedDropdown
      data={options}
      labelField="label"
      valueField="code"
      value={value}
      placeholder="Select measurement unit"
      accessibilityLabel="Measurement unit"
      search
      searchPlaceholder="Search units..."
      maxHeight={320}
      onChange={({ code }) => onChange(code)}
      onClear={() => onChange('')}
    />
  );
}

function NoUnits() {
  const glass = useGlass();
  const { loadZraReference } = useAppDataLoader();
  const [retrying, setRetrying] = useState(false);
  const [tried, setTried] = useState(false);

  const retry = async () => {
    setRetrying(true);
    await loadZraReference();
    setRetrying(false);
    setTried(true);
  };

  const colour = { color: glass.dangerSoftFg };
  return (
    <View
      style={[
        styles.panel,
        { backgroundColor: glass.dangerSoftBg, borderColor: tintedBorder(glass.dangerSoftFg) },
      ]}
    >
      <View style={styles.head}>
        <Icon name="alert-circle-outline" size={18} color={glass.dangerSoftFg} />
        <Text style={[styles.title, colour]}>Measurement units unavailable</Text>
      </View>
      <Text style={[styles.text, colour]}>
        {tried
          ? 'Still no units from the server. Please contact support — items cannot be fiscalised without a valid ZRA unit.'
          : "We couldn't load the ZRA measurement units for this store."}
      </Text>
      {retrying ? (
        <Spinner size="small" />
      ) : (
        <Button mode="outlined" compact textColor={glass.dangerSoftFg} onPress={retry}>
          Try again
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { borderWidth: 1, borderRadius: 14, padding: 12, gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { fontFamily: fonts.bold, fontSize: 13 },
  text: { fontSize: 12.5, lineHeight: 18 },
});
