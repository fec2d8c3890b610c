/*
 * Pairs the closing cash input with a row that compares it with the expected cash on every render.
 * It keeps no state: the typed text belongs to the caller, and the variance is worked out from it
 * afresh.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Amount } from '../../state/records';
import { ValueRows } from '../../ui';
import { variancePreview } from '../shiftMoney';
import { CashField } from './CashFormDialog';
import { VarianceText } from './VarianceText';

interface CashCountedFieldProps {
  ref: ComponentProps<typeof CashField>['ref'];
  value: string;
  onChangeText: (typed: string) => void;
  currency: string;
  expectedCash: Amount | null | undefined;
  /**
   * Must be false where the cash is hidden, because the typed cash minus the variance gives the
   * expected cash away.
   */
  showVariance: boolean;
  /** Why the expected cash may not be right, if so. */
  unsure: string | null;
}

/** Takes the cash counted in the drawer, and shows at once how far it is off. */
export function CashCountedField({
  expectedCash,
  showVariance,
  unsure,
  ...field
}: CashCountedFieldProps) {
  // Null while the text is no amount, which brings up the prompt. Otherwise a reason in unsure
  // takes the place of the figure: '1,000.50' against 1000 shows 0.50 over only when unsure is
  // null.
  const variance = variancePreview(field.value, expectedCash);
  return (
    <>
      <CashField label="Closing cash" {...field} />
      {showVariance ? (
        <View style={styles.variance}>
          <ValueRows
            dense
            rows={[
              {
                label: 'Variance',
                value:
                  variance === null
                    ? 'Type the cash you counted'
                    : (unsure ?? (
                        <VarianceText value={variance} currency={field.currency} withWord />
                      )),
              },
            ]}
          />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ variance: { marginTop: -4, marginBottom: 16 } });
