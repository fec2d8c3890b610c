import { StyleSheet } from 'react-native';
import { Caps, fonts, Muted, Strong, SurfaceCard } from '../ui';

/** What a form comes to, on top of it. */
export const AmountHead = ({
  label,
  amount,
  note,
}: {
  label: string;
  amount: string;
  note: string;
}) => (
  <SurfaceCard style={styles.card}>
    <Caps>{label}</Caps>
    <Strong style={styles.amount}>{amount}</Strong>
    <Muted>{note}</Muted>
  </SurfaceCard>
);

const styles = StyleSheet.create({
  card: { gap: 4 },
  amount: { fontFamily: fonts.headingBold, fontSize: 28 },
});
