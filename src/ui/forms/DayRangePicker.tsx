import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { localDay } from '../../offline/saleTimes';
import { Icon } from '../surfaces/Icon';
import { PressableCard } from '../surfaces/PressableCard';
import { shortMonthName } from '../text/dates';
import { Caps, Strong } from '../text/Texts';
import { useGlass } from '../theme';
import { DayPickerDialog } from './DayPickerDialog';
import { type DayRange, withDay } from './dayRange';

interface DayRangePickerProps {
  range: DayRange;
  onChange: (range: DayRange) => void;
  /** Beside the two days. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The first and the last day that a list is narrowed to, none of them later than today. */
export function DayRangePicker({ range, onChange, children, style }: DayRangePickerProps) {
  const [picking, setPicking] = useState<keyof DayRange | null>(null);
  return (
    <View style={[styles.days, style]}>
      <DateButton label="From" day={range.first} onPress={() => setPicking('first')} />
      <DateButton label="To" day={range.last} onPress={() => setPicking('last')} />
      {children}
      <DayPickerDialog
        visible={picking !== null}
        lastDay={new Date()}
        onPick={(day) => {
          if (picking) onChange(withDay(range, picking, localDay(day)));
          setPicking(null);
        }}
        onDismiss={() => setPicking(null)}
      />
    </View>
  );
}

interface DateButtonProps {
  label: string;
  day: string | null;
  onPress: () => void;
}

/** "5 Mar". */
function dayText(day: string): string {
  const [, month, date] = day.split('-').map(Number);
  return month && date ? `${date} ${shortMonthName(month)}` : day;
}

function DateButton({ label, day, onPress }: DateButtonProps) {
  const glass = useGlass();
  const text = day ? dayText(day) : 'Any day';
  return (
    <PressableCard label={`${label}: ${text}`} onPress={onPress} style={styles.button}>
      <Icon name="calendar-outline" size={20} color={glass.primarySoftFg} />
      <View>
        <Caps>{label}</Caps>
        <Strong>{text}</Strong>
      </View>
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  days: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    borderRadius: 14,
    paddingHorizontal: 12,
  },
});
