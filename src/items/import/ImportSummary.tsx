/*
 * Shows what applies to the whole import above its rows: where counts go, how they are taken, and
 * one tax type for all. It only displays and reports; the tax picked goes to onBulkTax, and the
 * caller applies it to the rows.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName, Muted, ThemedDropdown, useGlass } from '../../ui';
import { getTaxLabel, type TaxType } from '../taxTypes';
import { STOCK_COUNT_NOTE } from './itemImportRules';

interface ImportSummaryProps {
  /** The storage center that the counts go to, where that isn't the primary one. */
  centerName: string | null;
  countsStock: boolean;
  taxTypes: TaxType[];
  /**
   * Null until a tax is picked for all rows, and then the placeholder invites to pick one. For a
   * code without a label, the placeholder is the code itself.
   */
  bulkTax: string | null;
  onBulkTax: (code: string) => void;
}

/** What holds for all rows of the file. */
export function ImportSummary(props: ImportSummaryProps) {
  const { centerName, countsStock, taxTypes, bulkTax, onBulkTax } = props;
  return (
    <>
      {centerName ? (
        <Note
          icon="warehouse"
          text={`Counting stock in ${centerName}. Stock Counts and new items' opening stock go there.`}
        />
      ) : null}
      {countsStock ? <Note icon="information-outline" text={STOCK_COUNT_NOTE} /> : null}
      <Muted>Same tax type for every row? Pick it here. You can still change each row after.</Muted>
      <ThemedDropdown
        data={taxTypes}
        labelField="label"
        valueField="code"
        value={bulkTax}
        placeholder={bulkTax ? getTaxLabel(bulkTax) || bulkTax : 'Set tax type for all rows'}
        accessibilityLabel="Set tax type for all rows"
        onChange={({ code }) => onBulkTax(code)}
      />
    </>
  );
}

/**
 * The text takes the width that the icon leaves, so a long note wraps beside it and not below.
 */
function Note({ icon, text }: { icon: IconName; text: string }) {
  const glass = useGlass();
  return (
    <View style={styles.note}>
      <Icon name={icon} size={20} color={glass.primarySoftFg} />
      <Muted style={styles.text}>{text}</Muted>
    </View>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', gap: 10 },
  text: { flex: 1 },
});
