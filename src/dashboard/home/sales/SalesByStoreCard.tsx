/*
 * Compares the month's sales of several stores, each with its name, its amount and a bar. The rows
 * come ready from the caller, topStores picks those to draw, and the stores kept in the app's
 * state lend each amount its own currency. The bars compare bare amounts, with no conversion
 * between currencies.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { sameAsTexts } from '../../../state/ids';
import type { StoreSalesShare } from '../../../state/records';
import { useAppSelector } from '../../../state/store';
import { Strong, SurfaceCard, useGlass } from '../../../ui';
import { CardNote } from '../CardNote';
import { DashboardCardHeader } from '../DashboardCardHeader';
import { dashboardMoney } from '../figures';
import { storeBarWidth, topStores } from './chart';
import { ShareBar } from './ShareBar';

interface SalesByStoreCardProps {
  rows: readonly StoreSalesShare[];
  /** Of a store that this phone doesn't know. */
  currency: string;
  style?: StyleProp<ViewStyle>;
}

/** What each of the owner's stores sold this month. */
export function SalesByStoreCard({ rows, currency, style }: SalesByStoreCardProps) {
  const glass = useGlass();
  const stores = useAppSelector((state) => state.deriziZudire.stores);
  // Ids are compared as texts here. A store that isn't found and one whose currency is empty both
  // end up with the card's currency, hence || and not ??.
  const currencyOf = ({ storeId }: StoreSalesShare) =>
    stores.find((store) => sameAsTexts(store.storeId, storeId))?.storeCurrency || currency;
  // Given out by place and not by store, so a store changes colour when its rank changes. After
  // five they start over: place 5 gives 5 % 5 = 0, the first colour again.
  const fills = [
    glass.primarySoftFg,
    glass.successSoftFg,
    glass.warningSoftFg,
    '#6366f1',
    '#ec4899',
  ] as const;
  // An empty list shows the note, and the block of rows below it then has nothing in it. Bar
  // widths are worked out against all rows and not just the ones drawn, so the scale doesn't
  // depend on what topStores leaves out.
  return (
    <SurfaceCard style={style}>
      <DashboardCardHeader title="Sales by store" subtitle="This month" />
      {rows.length === 0 ? <CardNote room={28}>No store sales this month.</CardNote> : null}
      <View style={styles.rows}>
        {topStores(rows).map((row, place) => (
          <View key={row.storeId} style={styles.row}>
            <View style={styles.ends}>
              <Strong numberOfLines={1} style={styles.name}>
                {row.storeName}
              </Strong>
              <Strong style={styles.amount}>{dashboardMoney(row.amount, currencyOf(row))}</Strong>
            </View>
            <ShareBar
              percent={storeBarWidth(row.amount, rows)}
              color={fills[place % fills.length] ?? fills[0]}
            />
          </View>
        ))}
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 14 },
  row: { gap: 6 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
  name: { flexShrink: 1 },
  // The name gives way: an amount is never broken in two.
  amount: { flexShrink: 0 },
});
