/*
 * Draws the small shared parts of the sending steps: the route between two stores, the step
 * caption and the warnings. They keep no state; content comes in as props and colours come from
 * the theme. WarningBox frames a list of WarningLine rows, and a row can also be used alone.
 */
import { StyleSheet, View } from 'react-native';
import { Caps, Icon, Muted, pillTone, Strong, useGlass } from '../../ui';

interface TransferRouteStripProps {
  from: string;
  /** Null until a store is picked. */
  to: string | null;
}

/** Which store the stock leaves, and which it goes to. */
export function TransferRouteStrip({ from, to }: TransferRouteStripProps) {
  const glass = useGlass();
  // Only null brings up "Pick a store"; an empty string would be drawn as a name. Both halves take
  // equal width, so the arrow stays centred however long the names are.
  return (
    <View
      style={[
        styles.strip,
        { backgroundColor: glass.iconTileBg, borderColor: glass.iconTileBorder },
      ]}
    >
      <View style={styles.half}>
        <Caps>From</Caps>
        <Strong numberOfLines={2}>{from}</Strong>
      </View>
      <Icon name="arrow-right" size={20} color={glass.primarySoftFg} />
      <View style={styles.half}>
        <Caps>To</Caps>
        {to === null ? <Muted>Pick a store</Muted> : <Strong numberOfLines={2}>{to}</Strong>}
      </View>
    </View>
  );
}

/**
 * The type and the fixed "of 3" in the text belong together: another step means changing both.
 */
export function StepCaption({ step, text }: { step: 1 | 2 | 3; text: string }) {
  const glass = useGlass();
  return (
    <Muted numberOfLines={2} style={styles.caption}>
      <Strong color={glass.primarySoftFg} style={styles.step}>
        Step {step} of 3
      </Strong>
      {` · ${text}`}
    </Muted>
  );
}

/** What the service points out about a transfer that can be sent all the same. */
export function WarningBox({ messages }: { messages: readonly string[] }) {
  // The theme hook has to run before the early return below, since React needs the same hooks in
  // the same order on each render.
  const tone = pillTone(useGlass(), 'pending');
  if (messages.length === 0) return null;
  // Each text doubles as its row's key, so the messages must differ from one another.
  return (
    <View style={[styles.warnings, { backgroundColor: tone.bg, borderColor: tone.border }]}>
      {messages.map((message) => (
        <WarningLine key={message} text={message} />
      ))}
    </View>
  );
}

export function WarningLine({ text }: { text: string }) {
  const { warningSoftFg } = useGlass();
  return (
    <View style={styles.warning}>
      <Icon name="alert-outline" size={18} color={warningSoftFg} />
      <Muted style={styles.half} color={warningSoftFg}>
        {text}
      </Muted>
    </View>
  );
}

/**
 * WarningLine uses "half" as well as the route strip, so a change to it moves both. Its minWidth
 * of 0 lets long text shrink and wrap instead of pushing its neighbours out.
 */
const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderWidth: 1,
    borderRadius: 16,
    padding: 14,
    marginBottom: 12,
  },
  half: { flex: 1, minWidth: 0 },
  caption: { fontSize: 13, marginBottom: 12 },
  step: { fontSize: 13 },
  warnings: { borderWidth: 1, borderRadius: 14, padding: 12, gap: 8, marginBottom: 12 },
  warning: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
});
