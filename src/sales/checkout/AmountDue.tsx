import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, groupedMoney, useGlass } from '../../ui';

interface Props {
  total: number;
  tax: number;
  currency: string;
}

export function AmountDue({ total, tax, currency }: Props) {
  const glass = useGlass();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={[styles.caption, { color: glass.mutedFg }]}>Customer will pay</Text>
        {tax > 0 ? (
          <Text style={[styles.tax, { color: glass.mutedFg }]}>
            Incl. {groupedMoney(tax, currency)} tax
          </Text>
        ) : null}
      </View>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.total, { color: glass.titleColor }]}
      >
        {groupedMoney(total, currency)}
      </Text>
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
