/*
 * Shows net sales and profit by store section for a period that the user picks. The outer card
 * holds only the period; an inner card, built anew for every pair of store and period, does the
 * reading and the drawing. While there are no rows it shows a spinner, or nothing at all once a
 * reading has failed. Each bar is measured against the highest net sales among the rows.
 */
import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { SectionSalesRow } from '../../../server/services/payloads';
import { StoreService } from '../../../server/services/StoreService';
import { Muted, readData, Segments, Spinner, Strong, SurfaceCard, useGlass } from '../../../ui';
import { CardNote } from '../CardNote';
import { DashboardCardHeader } from '../DashboardCardHeader';
import { useReadingOfToday } from '../useReadingOfToday';
import { ShareBar } from './ShareBar';
import {
  isNoSectionRow,
  SECTION_SALES_EMPTY,
  SECTION_SALES_NOTE,
  SECTION_SALES_PERIODS,
  SECTION_SALES_SUBTITLE,
  type SectionSalesPeriod,
  sectionBarWidth,
  sectionMoney,
  sectionRowLabel,
  sectionSalesRows,
  topNetSales,
} from './sectionSales';

interface SectionSalesCardProps {
  storeId: number;
  currency: string;
  /** Counts the reloads of the home; 0 before the first. */
  refreshKey: number;
  style?: StyleProp<ViewStyle>;
}

/** Net sales and profit of each section of the store. */
export function SectionSalesCard(props: SectionSalesCardProps) {
  // Kept out here because PeriodCard is thrown away when its key changes; held inside, the choice
  // would be lost at the moment it was made.
  const [period, setPeriod] = useState<SectionSalesPeriod>('today');
  // Another store or period starts with nothing, whatever is still on its way for the one before.
  return (
    <PeriodCard
      key={`${props.storeId}:${period}`}
      {...props}
      period={period}
      onPeriod={setPeriod}
    />
  );
}

interface PeriodCardProps extends SectionSalesCardProps {
  period: SectionSalesPeriod;
  /**
   * Changes the state of the parent, which replaces the very card that called it.
   */
  onPeriod: (period: SectionSalesPeriod) => void;
}

function PeriodCard({ storeId, currency, refreshKey, style, period, onPeriod }: PeriodCardProps) {
  // Only the reload count makes up the question, since store and period can't change within one
  // PeriodCard. It stays null, so that nothing is asked, while storeId or refreshKey is 0.
  const { data: rows, error } = useReadingOfToday({
    question: storeId && refreshKey ? String(refreshKey) : null,
    // readData stands between the answer and its sections, with the text to use for a failure.
    // What sectionSalesRows makes of them is what gets kept, so the drawing below never sees the
    // raw answer.
    read: async () => {
      const answer = await StoreService.getSectionSales(storeId, period);
      return sectionSalesRows(readData(answer, 'No section sales.').sections);
    },
    failure: 'Could not load the sales by section',
  });
  // Once it has failed, the card stays away until there is something to show.
  const failed = useRef(false);
  // A ref outlives the error itself: if a reload clears the error, the card still doesn't come
  // back as a spinner. Rows always win, so a failed reload doesn't hide figures that are at hand.
  // Setting it during render is enough, because the next line reads it at once.
  if (error) failed.current = true;
  if (!rows && failed.current) return null;

  return (
    <SurfaceCard style={style}>
      <DashboardCardHeader
        stacked
        title="Sales by section"
        subtitle={SECTION_SALES_SUBTITLE}
        right={<Segments segments={SECTION_SALES_PERIODS} value={period} onChange={onPeriod} />}
      />
      {rows ? <SectionRows rows={rows} currency={currency} /> : <Spinner />}
      <Note />
    </SurfaceCard>
  );
}

function SectionRows({ rows, currency }: { rows: SectionSalesRow[]; currency: string }) {
  const glass = useGlass();
  // Worked out once for all rows, so that their bars share one scale. It runs before the check for
  // an empty list and therefore has to accept one.
  const top = topNetSales(rows);
  if (rows.length === 0) return <CardNote>{SECTION_SALES_EMPTY}</CardNote>;
  return (
    <View style={styles.rows}>
      {rows.map((row) => {
        // Sales outside any section are set back: muted text and a bar in the border colour, so
        // they don't read as one more section.
        const outside = isNoSectionRow(row);
        const Name = outside ? Muted : Strong;
        // A row without a section id gets the key 'none', so there may be only one such row. The
        // profit is written without a currency, as the net sales right before it already carry
        // one.
        return (
          <View key={row.storeSectionId ?? 'none'} style={styles.row}>
            <View style={styles.ends}>
              <Name numberOfLines={1} style={styles.name}>
                {sectionRowLabel(row)}
              </Name>
              <Name style={styles.figures}>
                {sectionMoney(row.netSales, currency)}
                <Muted style={styles.profit}>{` · profit ${sectionMoney(row.profit)}`}</Muted>
              </Name>
            </View>
            <ShareBar
              percent={sectionBarWidth(row.netSales, top)}
              color={outside ? glass.surfaceBorder : glass.primarySoftFg}
            />
          </View>
        );
      })}
    </View>
  );
}

/**
 * Stands below the spinner as well as the rows, so the explanation doesn't wait for the figures.
 */
function Note() {
  const glass = useGlass();
  return (
    <View style={[styles.note, { borderTopColor: glass.divider }]}>
      <Muted style={styles.profit}>{SECTION_SALES_NOTE}</Muted>
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 14 },
  row: { gap: 6 },
  // On a phone the figures of a long name go under it.
  ends: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10 },
  name: { flexShrink: 1, fontSize: 14 },
  figures: { fontSize: 14, marginLeft: 'auto' },
  profit: { fontSize: 12, lineHeight: 17 },
  note: { borderTopWidth: 1, marginTop: 14, paddingTop: 10 },
});
