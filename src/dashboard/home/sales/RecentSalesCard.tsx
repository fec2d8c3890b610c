/*
 * Shows the latest sales with number, items, payment method, total and a status pill, and opens
 * one at a press. The rows are short summaries, so opening a sale means finding its full record
 * among those loaded in the app's state and making it the active one. When it isn't loaded, the
 * press leads to the list of all sales instead, if the user has a way there.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { sameAsNumbers } from '../../../state/ids';
import type { RecentSale } from '../../../state/records';
import { setActiveSale } from '../../../state/slices/saleSlice';
import { store, useAppSelector } from '../../../state/store';
import {
  getPaymentMethodLabel,
  type IconName,
  Muted,
  Pressable,
  StatusPill,
  Strong,
  SurfaceCard,
  useAppNavigation,
  useGlass,
} from '../../../ui';
import { CardNote } from '../CardNote';
import { DashboardCardHeader } from '../DashboardCardHeader';
import { dashboardMoney } from '../figures';
import { HomeLink } from '../HomeList';

interface RecentSalesCardProps {
  /**
   * Drawn in the order given and without a limit, so the caller settles both.
   */
  sales: readonly RecentSale[];
  currency: string;
  /** The way to the list of all sales, for who has it. */
  viewAll: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

type Tone = 'success' | 'pending' | 'danger';

/**
 * The match is exact, capitals included. Whatever is neither "Paid" nor "Partial" counts as
 * danger, and so does an empty status, which the pill then labels "Unpaid".
 */
function recentSaleTone(status: string): Tone {
  if (status === 'Paid') return 'success';
  return status === 'Partial' ? 'pending' : 'danger';
}

/**
 * Typed by Tone, so a new tone without an icon fails to compile.
 */
const ICONS: Record<Tone, IconName> = {
  success: 'check-circle-outline',
  pending: 'progress-clock',
  danger: 'alert-circle-outline',
};

export function RecentSalesCard(props: RecentSalesCardProps) {
  const { sales, currency, viewAll, style } = props;
  const glass = useGlass();
  const navigation = useAppNavigation();
  // Subscribed to and not read once, so a row that was disabled can become pressable when its sale
  // gets loaded.
  const loaded = useAppSelector((state) => state.sales.sales);
  // Compares the ids as numbers, as the summary and the loaded record may write the same id
  // differently. Gives undefined when the sale isn't loaded.
  const find = ({ saleId }: RecentSale) =>
    loaded.find((sale) => sameAsNumbers(sale.saleId, saleId));
  // Looks the sale up again at the press. Without a match it falls back to viewAll, and does
  // nothing where that is missing too; the row is disabled in that very case, so the two
  // conditions must change together.
  const open = (recent: RecentSale) => {
    const sale = find(recent);
    if (!sale) return viewAll?.();
    // The sale has to be active before the screen opens, because the navigation carries no id to
    // tell it which one to show.
    store.dispatch(setActiveSale(sale));
    navigation.navigate('SaleScreen');
  };
  return (
    <SurfaceCard style={style}>
      <DashboardCardHeader
        title="Recent sales"
        right={
          <HomeLink label="View all ›" accessibilityLabel="View all sales" onPress={viewAll} />
        }
      />
      {sales.length === 0 ? <CardNote>No sales recorded yet.</CardNote> : null}
      {sales.map((sale, place) => {
        // One tone picks both the pill's colour and its icon, so the two can't disagree.
        const tone = recentSaleTone(sale.status);
        return (
          <Pressable
            key={sale.saleId}
            accessibilityRole="button"
            accessibilityLabel={`Open sale ${sale.receiptNo}`}
            disabled={!viewAll && !find(sale)}
            onPress={() => open(sale)}
            style={({ pressed }) => [
              styles.line,
              place > 0 && { borderTopWidth: 1, borderTopColor: glass.divider },
              pressed && styles.pressed,
            ]}
          >
            <View style={styles.texts}>
              <Strong numberOfLines={1}>{`#${sale.receiptNo}`}</Strong>
              <Muted numberOfLines={1} style={styles.about}>
                {[sale.items, getPaymentMethodLabel(sale.method)].filter(Boolean).join(' · ')}
              </Muted>
            </View>
            <View style={styles.end}>
              <Strong>{dashboardMoney(sale.total, currency, 2)}</Strong>
              <View>
                <StatusPill icon={ICONS[tone]} variant={tone} label={sale.status || 'Unpaid'} />
              </View>
            </View>
          </Pressable>
        );
      })}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10 },
  pressed: { opacity: 0.8 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  about: { fontSize: 13, lineHeight: 18 },
  end: { alignItems: 'flex-end', gap: 4 },
});
