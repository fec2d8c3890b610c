/*
 * Shows how a typed amount would be spread over the customer's debts, one row for each, and what
 * would still be owed afterwards.
 */
import { StyleSheet, View } from 'react-native';
import type { PaymentPreview } from '../../state/records';
import { FieldError, groupedMoney, useGlass, ValueRows } from '../../ui';
import { allocationLines, type OwingFigures } from './paidOff';

interface Props {
  preview?: PaymentPreview;
  error?: string;
  /**
   * The debts as they stand before the payment. Against a sale that owes 100.00, an allocation of
   * 40.00 reads "Part of" that sale, "40.00 of 100.00"; one of 100.00 reads "Pays off".
   */
  figures: OwingFigures;
  currency: string;
}

/** What the typed amount will pay off, before it is saved. */
export function PaymentPreviewBox({ preview, error, figures, currency }: Props) {
  const glass = useGlass();
  // An error takes the place of the rows, even when a preview is there as well.
  if (error) return <FieldError style={styles.error}>{error}</FieldError>;
  if (!preview) return null;
  return (
    <View style={[styles.box, { borderColor: glass.mutedFg }]}>
      <ValueRows
        rows={[
          ...allocationLines(preview.allocations, figures),
          {
            label: 'Will owe after this',
            value: groupedMoney(preview.owesAfter, currency),
            strong: true,
          },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 18,
    paddingHorizontal: 16,
    paddingVertical: 6,
    marginBottom: 12,
  },
  error: { marginTop: 0, marginBottom: 12 },
});
