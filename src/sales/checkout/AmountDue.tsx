import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { FittingText, fonts, groupedMoney, useGlass } from '../../ui';

interface Props {
  total: number;
  tax: number;
  currency: string;
}

export function AmountDue({ total, tax, currency }: Props) {
  const glass = useGlass();
  const [width, setWidth] = useState(Infinity);
  return (
    <View style={styles.row} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View style={styles.texts}>
        <Text style={[styles.caption, { color: glass.mutedFg }]}>Customer will pay</Text>
        {tax > 0 ? (
          <Text style={[styles.tax, { color: glass.mutedFg }]}>
            Incl. {groupedMoney(tax, currency)} tax
          </Text>
        ) : null}
      </View>
      <FittingText room={width} style={[styles.total, { color: glass.titleColor }]}>
        {groupedMoney(total, currency)}
      </FittingText>
    </View>
  );
}

const styles = StyleSheet.create({
  // A very long total goes under its caption: it must never be cut short.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  texts: { flexGrow: 1 },
  caption: { fontFamily: fonts.semiBold, fontSize: 14 },
  tax: { fontSize: 12 },
  total: {
    maxWidth: '100%',
    marginLeft: 'auto',
    fontFamily: fonts.headingBold,
    fontSize: 30,
    textAlign: 'right',
  },
});
