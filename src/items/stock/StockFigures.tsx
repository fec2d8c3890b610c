import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency } from '../../state/openStore';
import { showsStockCost, stockCounts } from '../../state/rules';
import { useAppSelector } from '../../state/store';
import { cardWidth, StatCard, type StatCardProps, statColumns, useGlass } from '../../ui';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

const GAP = 10;

const TWO_DECIMALS = { minimumFractionDigits: 2, maximumFractionDigits: 2 };

/** What the store's stock is worth, and how much of it runs low. */
export function StockFigures() {
  const glass = useGlass();
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState(0);
  const isOwner = useIsStoreOwner();
  const currency = useCurrency();
  const { plural } = useBusinessItemLabels();
  const rows = useAppSelector((state) => state.businessItemsInventory.businessItemsInventory);
  const totals = useAppSelector((state) => state.businessItemsInventory.stockTotals);
  const counts = useMemo(() => stockCounts(rows), [rows]);

  const money = (amount: number) => `${currency} ${amount.toLocaleString(undefined, TWO_DECIMALS)}`;
  const neutral = { iconColor: glass.titleColor, tileBg: glass.iconTileBg };
  const cards: (StatCardProps | false | null)[] = [
    totals && {
      icon: 'cash',
      iconColor: glass.primarySoftFg,
      tileBg: glass.primarySoftBg,
      label: 'STOCK VALUE',
      value: money(totals.stockValue),
    },
    showsStockCost(totals, isOwner) && {
      ...neutral,
      icon: 'tag-outline',
      label: 'STOCK COST',
      value: money(totals?.stockCost ?? 0),
    },
    {
      ...neutral,
      icon: 'package-variant-closed',
      label: `TOTAL ${plural.toUpperCase()}`,
      value: counts.total,
    },
    {
      icon: 'alert-circle-outline',
      iconColor: glass.warningSoftFg,
      tileBg: glass.warningSoftBg,
      label: 'LOW STOCK',
      value: counts.lowStock,
    },
    {
      icon: 'alert-circle-outline',
      iconColor: glass.dangerSoftFg,
      tileBg: glass.dangerSoftBg,
      label: 'OUT OF STOCK',
      value: counts.outOfStock,
    },
  ];
  const room = measured || Math.max(0, window.width - 30);
  const width = cardWidth(room, statColumns(room), GAP);
  return (
    <View
      onLayout={({ nativeEvent }) => setMeasured(Math.round(nativeEvent.layout.width))}
      style={styles.cards}
    >
      {cards.map((card) =>
        card ? (
          <StatCard
            key={card.label}
            {...card}
            style={{ flexGrow: 0, flexShrink: 0, flexBasis: width }}
          />
        ) : null,
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cards: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GAP,
    marginHorizontal: 15,
    marginBottom: 12,
  },
});
