import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { Icon, type IconName } from '../surfaces/Icon';
import { IconTile } from '../surfaces/IconTile';
import { Caps, Strong } from '../text/Texts';
import { useGlass, withOpacity } from '../theme';

interface RecordCardProps {
  icon: IconName;
  /** The small capitals on top: "Sale • 00042", with a note at their right end. */
  code: string;
  codeNote?: string;
  title?: string;
  titleLines?: number;
  /** Muted lines under the name; those that are empty are left out. */
  lines?: (string | null | undefined | false)[];
  /** Pills or badges. */
  tags?: ReactNode;
  /** The last line, with the amount that matters most at its right end. */
  note?: string;
  amount?: string;
  /** Without it the card is for reading only. */
  onPress?: () => void;
  /** Controls under the content that don't open the record. */
  actions?: ReactNode;
  /** Given: the card opens and closes, and shows its children while open. */
  open?: boolean;
  children?: ReactNode;
}

/** One record of a list. */
export function RecordCard(props: RecordCardProps) {
  const {
    icon,
    code,
    codeNote,
    title,
    titleLines = 1,
    lines = [],
    tags,
    note,
    amount,
    onPress,
    actions,
    open,
    children,
  } = props;
  const glass = useGlass();
  const muted = [styles.line, { color: glass.mutedFg }];
  return (
    <View
      style={[
        styles.card,
        {
          backgroundColor: glass.surface,
          borderColor: open ? withOpacity(glass.primarySoftFg, 0.6) : glass.surfaceBorder,
        },
      ]}
    >
      <Pressable
        accessibilityRole={onPress && 'button'}
        disabled={!onPress}
        accessibilityState={open === undefined ? undefined : { expanded: open }}
        android_ripple={{ color: glass.surfaceBorder }}
        onPress={onPress}
        style={({ pressed }) => [styles.content, pressed && styles.pressed]}
      >
        <IconTile icon={icon} size={42} iconSize={22} />
        <View style={styles.texts}>
          <View style={[styles.ends, styles.wrapping]}>
            <Caps numberOfLines={1} style={styles.start}>
              {code}
            </Caps>
            {codeNote ? <Caps>{codeNote}</Caps> : null}
          </View>
          {title ? <Strong numberOfLines={titleLines}>{title}</Strong> : null}
          {lines.map((line, place) =>
            line ? (
              // By place: another record's texts take over those that stand here.
              <Text key={place} numberOfLines={1} style={muted}>
                {line}
              </Text>
            ) : null,
          )}
          {tags ? <View style={styles.tags}>{tags}</View> : null}
          {note || amount ? (
            <View style={styles.ends}>
              <Text style={[muted, styles.start]}>{note}</Text>
              <Strong style={styles.amount}>{amount}</Strong>
            </View>
          ) : null}
        </View>
        {open === undefined ? null : (
          <Icon name={open ? 'chevron-up' : 'chevron-down'} size={22} color={glass.mutedFg} />
        )}
      </Pressable>
      {actions ? <View style={styles.actions}>{actions}</View> : null}
      {open && children ? (
        <View style={[styles.panel, { borderTopColor: glass.divider }]}>{children}</View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    borderWidth: 1,
    borderRadius: 18,
    marginHorizontal: 16,
    marginBottom: 10,
    overflow: 'hidden',
  },
  content: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, padding: 12 },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  ends: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  start: { flexGrow: 1, flexShrink: 1 },
  // What stands at the end takes a line of its own instead of cutting the start short.
  wrapping: { flexWrap: 'wrap', rowGap: 0 },
  line: { fontSize: 12.5, lineHeight: 17 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingVertical: 3 },
  // Always at the same place: a long note takes two lines beside it.
  amount: { alignSelf: 'flex-end', flexShrink: 0 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 14,
    paddingBottom: 12,
  },
  panel: { borderTopWidth: 1, padding: 14 },
});
