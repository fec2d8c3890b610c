import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { Amount } from '../../state/records';
import { fonts, Icon, Pressable, plainMoney, SurfaceCard, useGlass } from '../../ui';
import { getTaxLabel } from '../taxTypes';
import { asShown, type PriceBreakdown, priceBreakdown, rateText } from './priceBreakdown';

interface SellingPriceBreakdownProps {
  sellingPrice: Amount | null | undefined;
  taxCode: string | null | undefined;
  /** Only the store's owner gets to see it, and the profit with it. */
  costPrice?: Amount | null;
  currency?: string;
  showProfit?: boolean;
}

/** Shows how much of a price is tax, what is left of it, and what the store earns. */
export function SellingPriceBreakdown({
  sellingPrice,
  taxCode,
  costPrice,
  currency = '',
  showProfit = true,
}: SellingPriceBreakdownProps) {
  const glass = useGlass();
  const [explained, setExplained] = useState(false);
  const parts = priceBreakdown(sellingPrice, taxCode, showProfit ? costPrice : null);
  if (!parts) return null;

  const money = (value: number) => plainMoney(asShown(value), currency);
  const { tax, withoutTax, profit } = parts;
  const muted = { color: glass.mutedFg };
  const rule = [styles.rule, { borderTopColor: glass.divider }];
  return (
    <SurfaceCard style={styles.card}>
      <Text style={[styles.heading, { color: glass.titleColor }]}>
        {`Price breakdown (${getTaxLabel(taxCode)})`}
      </Text>
      <View style={styles.row}>
        <Text style={[styles.label, muted]}>{`Tax included (${taxCode})`}</Text>
        <Text style={[styles.value, { color: glass.titleColor }]}>{money(tax)}</Text>
      </View>
      <View style={styles.row}>
        <Text style={[styles.label, muted]}>Price excl. tax</Text>
        <Text style={[styles.value, { color: glass.titleColor }]}>{money(withoutTax)}</Text>
      </View>
      {profit === null ? null : (
        <View style={[styles.row, ...rule]}>
          <Text style={[styles.label, muted]}>Profit after tax</Text>
          <Text
            style={[
              styles.profit,
              { color: asShown(profit) < 0 ? glass.dangerSoftFg : glass.primarySoftFg },
            ]}
          >
            {money(profit)}
          </Text>
        </View>
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityState={{ expanded: explained }}
        onPress={() => setExplained(!explained)}
        style={[styles.row, styles.question, ...rule]}
      >
        <Icon name="information-outline" size={18} color={glass.primarySoftFg} />
        <Text style={[styles.label, { color: glass.primarySoftFg }]}>How is this calculated?</Text>
        <Icon
          name={explained ? 'chevron-up' : 'chevron-down'}
          size={20}
          color={glass.primarySoftFg}
        />
      </Pressable>
      {explained
        ? formulas(parts, money).map((formula) => <InfoFormula key={formula.title} {...formula} />)
        : null}
    </SurfaceCard>
  );
}

interface Formula {
  title: string;
  formula: string;
  figures: string;
  note: string;
}

function formulas(parts: PriceBreakdown, money: (value: number) => string): Formula[] {
  const { price, tax, withoutTax, cost, profit } = parts;
  const rate = rateText(parts.rate);
  const blocks = [
    {
      title: `Tax included (${rate})`,
      formula: 'Selling price × rate ÷ (1 + rate)',
      figures: `${money(price)} × ${rate} ÷ (1 + ${rate}) = ${money(tax)}`,
      note: 'The selling price already includes tax, so the tax is extracted from it (VAT-inclusive) rather than added on top.',
    },
    {
      title: 'Price excl. tax',
      formula: 'Selling price − tax included',
      figures: `${money(price)} − ${money(tax)} = ${money(withoutTax)}`,
      note: 'What you keep from the sale before the tax portion is set aside.',
    },
  ];
  if (cost === null || profit === null) return blocks;
  return [
    ...blocks,
    {
      title: 'Profit after tax',
      formula: 'Price excl. tax − cost price',
      figures: `${money(withoutTax)} − ${money(cost)} = ${money(profit)}`,
      note: 'Your margin once the tax portion and what the item cost you are both removed.',
    },
  ];
}

/** How one figure comes about. */
export function InfoFormula({ title, formula, figures, note }: Formula) {
  const glass = useGlass();
  return (
    <View style={styles.formula}>
      <Text style={[styles.value, { color: glass.titleColor }]}>{title}</Text>
      <Text style={[styles.small, { color: glass.primarySoftFg }]}>{formula}</Text>
      <Text style={[styles.small, { color: glass.titleColor }]}>{figures}</Text>
      <Text style={[styles.small, { color: glass.mutedFg }]}>{note}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  heading: { fontFamily: fonts.bold, fontSize: 13 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1, fontSize: 13 },
  value: { fontFamily: fonts.semiBold, fontSize: 13 },
  profit: { fontFamily: fonts.bold, fontSize: 17 },
  rule: { borderTopWidth: 1, paddingTop: 10, marginTop: 2 },
  question: { minHeight: 40 },
  formula: { gap: 3, paddingVertical: 6 },
  small: { fontSize: 12.5, lineHeight: 18 },
});
