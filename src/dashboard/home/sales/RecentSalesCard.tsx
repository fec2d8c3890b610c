import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { RecentSale } from '../../../state/records';
import {
  getPaymentMethodLabel,
  type IconName,
  Muted,
  StatusPill,
  Strong,
  SurfaceCard,
  useGlass,
} from '../../../ui';
import { CardNote } from '../CardNote';
import { DashboardCardHeader } from '../DashboardCardHeader';
import { dashboardMoney } from '../figures';
import { HomeLink } from '../HomeList';

interface RecentSalesCardProps {
  sales: readonly RecentSale[];
  currency: string;
  onOpen: (sale: RecentSale) => void;
  onViewAll: () => void;
  style?: StyleProp<ViewStyle>;
}

type Tone = 'success' | 'pending' | 'danger';

export function recentSaleTone(status: string): Tone {
  if (status === 'Paid') return 'success';
  return status === 'Partial' ? 'pending' : 'danger';
}

const ICONS: Record<Tone, IconName> = {
  success: 'check-circle-outline',
  pending: 'progress-clock',
  danger: 'alert-circle-outline',
};

export function RecentSalesCard(props: RecentSalesCardProps) {
  const { sales, currency, onOpen, onViewAll, style } = props;
  const glass = useGlass();
  return (
    <SurfaceCard style={style}>
      <DashboardCardHeader
        title="Recent sales"
        right={
          <HomeLink label="View all ›" accessibilityLabel="View all sales" onPress={onViewAll} />
        }
      />
      {sales.length === 0 ? <CardNote>No sales recorded yet.</CardNote> : null}
      {sales.map((sale, place) => {
        const tone = recentSaleTone(sale.status);
        return (
          <Pressable
            key={sale.saleId}
            accessibilityRole="button"
            accessibilityLabel={`Open sale ${sale.receiptNo}`}
            onPress={() => onOpen(sale)}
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
