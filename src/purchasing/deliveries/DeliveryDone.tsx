import { StyleSheet } from 'react-native';
import { IconTile, Muted, SoftActionButton, Strong, SurfaceCard, useGlass } from '../../ui';
import type { DeliveryResult } from './useReceiveGoods';

/** What a saved delivery brought, and what is still to come. */
export function DeliveryDone({ result, onDone }: { result: DeliveryResult; onDone: () => void }) {
  const glass = useGlass();
  return (
    <SurfaceCard style={styles.card}>
      <IconTile icon="check-bold" size={64} radius={22} iconSize={32} color={glass.successSoftFg} />
      <Strong accessibilityRole="header" style={styles.title}>
        {result.title}
      </Strong>
      {result.lines.length > 0 ? (
        <Strong style={styles.line}>{result.lines.join('\n')}</Strong>
      ) : null}
      <Muted style={styles.line}>{result.summary}</Muted>
      {result.center ? <Muted>{`Delivered into ${result.center}.`}</Muted> : null}
      <SoftActionButton
        icon="check"
        label="Done"
        size="lg"
        onPress={onDone}
        style={styles.button}
      />
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  title: { fontSize: 20, textAlign: 'center', marginTop: 4 },
  line: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 12 },
});
