import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Shift } from '../../state/records';
import { Caps, minusFirstMoney, paddedId, RecordCard, Strong } from '../../ui';
import { VarianceText } from '../counting/VarianceText';
import { ShiftStatePill } from '../ShiftStatePill';
import { isCashHidden, isShiftOpen } from '../shiftRules';
import {
  cashierOf,
  closingCashText,
  shiftIcon,
  shiftStateLabel,
  shortDateTime,
} from '../shiftTexts';
import { UNSENT_SALES } from '../unsentSales';

interface ShiftCardProps {
  shift: Shift;
  currency: string;
  /** Some of its sales are still on this phone. */
  lacksSales: boolean;
  onPress: (shift: Shift) => void;
}

export function ShiftCard({ shift, currency, lacksSales, onPress }: ShiftCardProps) {
  const isOpen = isShiftOpen(shift);
  const end = isOpen ? 'still open' : shortDateTime(shift.shiftClosedAt) || '—';
  return (
    <RecordCard
      icon={shiftIcon(shift)}
      code={`Shift • ${paddedId(shift.shiftId)}`}
      title={cashierOf(shift)}
      lines={[`${shortDateTime(shift.shiftOpenedAt)} → ${end}`]}
      onPress={() => onPress(shift)}
      tags={
        <>
          <ShiftStatePill shift={shift} label={shiftStateLabel(shift)} />
          <View style={styles.figures}>
            <Figure label="Opening">{minusFirstMoney(shift.shiftOpeningCash, currency)}</Figure>
            <Figure label="Closing">{closingCashText(shift, currency)}</Figure>
            {isCashHidden(shift) ? null : (
              <Figure label="Variance">
                {lacksSales && !isOpen ? (
                  UNSENT_SALES
                ) : (
                  <VarianceText value={isOpen ? null : shift.shiftVariance} currency={currency} />
                )}
              </Figure>
            )}
          </View>
        </>
      }
    />
  );
}

const Figure = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.figure}>
    <Caps>{label}</Caps>
    <Strong style={styles.value}>{children}</Strong>
  </View>
);

const styles = StyleSheet.create({
  // Halves, so that the figures of all cards stand under one another, and large ones have room.
  figures: { width: '100%', flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
  figure: { width: '50%', paddingRight: 8 },
  value: { fontSize: 14 },
});
