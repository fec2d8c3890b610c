/*
 * Draws a card with the sale's padded id, the time it was sold and, where known, the seller.
 */
import { StyleSheet } from 'react-native';
import type { Sale } from '../../state/records';
import { Caps, Muted, paddedId, Strong, SurfaceCard, saleDateTime } from '../../ui';

/** Tells which sale the items come back from. */
export function ReturnedSaleBanner({ sale }: { sale: Sale }) {
  const { saleId, saleCreatedAt, saleMadeByPerson } = sale;
  // The separator belongs to the seller's text, so a sale without a name leaves no loose dot after
  // the date.
  const seller = saleMadeByPerson ? `  •  ${saleMadeByPerson}` : '';
  return (
    <SurfaceCard style={styles.card}>
      <Caps>Sale being returned</Caps>
      <Strong>{`Sale • ${paddedId(saleId)}`}</Strong>
      <Muted>{`Sold On • ${saleCreatedAt ? saleDateTime(saleCreatedAt) : '—'}${seller}`}</Muted>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({ card: { padding: 12, gap: 2, marginBottom: 10 } });
