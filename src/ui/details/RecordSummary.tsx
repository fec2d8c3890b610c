import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { IconName } from '../surfaces/Icon';
import { IconTile } from '../surfaces/IconTile';
import { SurfaceCard } from '../surfaces/SurfaceCard';
import { Caps, Muted, Strong } from '../text/Texts';
import { fonts } from '../theme';

interface RecordSummaryProps {
  icon: IconName;
  /** "Sale • 00042", with a note such as "Items • 3" at the right end. */
  code: string;
  codeNote?: string;
  title?: string | null;
  /** What the record is about in one figure. */
  amount?: string;
  /** Lines such as "Sold by • Mary"; empty ones are left out. */
  facts?: readonly (string | null | undefined | false)[];
  /** Pills and what belongs to the record's state; stands above the amount. */
  children?: ReactNode;
}

/** The card on top of a detail screen. */
export function RecordSummary({
  icon,
  code,
  codeNote,
  title,
  amount,
  facts = [],
  children,
}: RecordSummaryProps) {
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.head}>
        <IconTile icon={icon} size={42} iconSize={22} />
        <Caps style={styles.start}>{code}</Caps>
        {codeNote ? <Caps>{codeNote}</Caps> : null}
      </View>
      {title ? (
        <Strong numberOfLines={2} style={styles.title}>
          {title}
        </Strong>
      ) : null}
      {children}
      {amount === undefined ? null : <Strong style={styles.amount}>{amount}</Strong>}
      {facts.map((fact) => (fact ? <Muted key={fact}>{fact}</Muted> : null))}
    </SurfaceCard>
  );
}

interface RecordLineProps {
  code?: string;
  name: string | null | undefined;
  facts?: readonly (string | null | undefined | false)[];
  /** The last line: a fact, with the line's total at its right end. */
  lastFact?: string;
  total?: string;
  children?: ReactNode;
}

/** One line of the record: a sold, bought or returned item. */
export function RecordLine({ code, name, facts = [], lastFact, total, children }: RecordLineProps) {
  return (
    <SurfaceCard style={styles.card}>
      {code ? <Caps>{code}</Caps> : null}
      <Strong numberOfLines={2}>{name}</Strong>
      {facts.map((fact) => (fact ? <Muted key={fact}>{fact}</Muted> : null))}
      {lastFact || total ? (
        <View style={styles.ends}>
          <Muted style={styles.start}>{lastFact}</Muted>
          <Strong>{total}</Strong>
        </View>
      ) : null}
      {children}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  ends: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 10 },
  start: { flex: 1 },
  title: { fontSize: 18 },
  amount: { fontFamily: fonts.headingBold, fontSize: 26, marginVertical: 4 },
});
