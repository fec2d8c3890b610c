import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../../buttons/Pressable';
import { Icon } from '../../surfaces/Icon';
import { SurfaceCard } from '../../surfaces/SurfaceCard';
import { Badge } from '../../tags/Badge';
import { FieldError } from '../../text/Texts';
import { fonts, useGlass } from '../../theme';
import type { Messages } from './rowErrors';

interface SheetRowCardProps {
  /** Its place in the list, from 1. */
  position: number;
  fileRow: unknown;
  /** The code of the record that the row changes; none for a new record. */
  updates?: unknown;
  messages: Messages;
  /** The field of that code. It can't be edited, so its message stands by itself. */
  codeField: string;
  /** The fields that show their own messages; all others end up at the card's foot. */
  shownFields: readonly string[];
  onRemove: () => void;
  children?: ReactNode;
}

/** The frame of one row under review: what it does, whether it can be imported, and its way out. */
export function SheetRowCard({
  position,
  fileRow,
  updates,
  messages,
  codeField,
  shownFields,
  onRemove,
  children,
}: SheetRowCardProps) {
  const glass = useGlass();
  const problems = Object.entries(messages);
  const isValid = problems.length === 0;
  const elsewhere = problems.filter(([key]) => key !== codeField && !shownFields.includes(key));
  return (
    <SurfaceCard
      style={[styles.card, !isValid && { borderColor: glass.dangerSoftFg, borderWidth: 1.5 }]}
    >
      <View style={styles.head}>
        <View style={[styles.position, { backgroundColor: glass.iconTileBg }]}>
          <Text style={[styles.number, { color: glass.titleColor }]}>{position}</Text>
        </View>
        {updates === undefined ? (
          <Badge label="New" variant="success" style={styles.badge} />
        ) : (
          <Badge label={`Update #${updates}`} style={styles.badge} />
        )}
        <Icon
          name={isValid ? 'check-circle' : 'alert-circle'}
          size={18}
          color={isValid ? glass.successSoftFg : glass.dangerSoftFg}
        />
        <Text numberOfLines={1} style={[styles.fileRow, { color: glass.mutedFg }]}>
          {`File row ${fileRow}`}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`Remove file row ${fileRow}`}
          hitSlop={8}
          onPress={onRemove}
          style={({ pressed }) => [styles.remove, pressed && styles.faded]}
        >
          <Icon name="trash-can-outline" size={18} color={glass.dangerSoftFg} />
          <Text style={[styles.number, { color: glass.dangerSoftFg }]}>Remove</Text>
        </Pressable>
      </View>
      {messages[codeField] ? (
        <FieldError style={styles.problem}>{messages[codeField]}</FieldError>
      ) : null}
      {children}
      {elsewhere.map(([key, text]) => (
        <FieldError key={key} style={styles.problem}>
          {text}
        </FieldError>
      ))}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { paddingBottom: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 14 },
  position: {
    minWidth: 28,
    height: 28,
    paddingHorizontal: 6,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
  badge: { alignSelf: 'center' },
  number: { fontFamily: fonts.bold, fontSize: 13 },
  fileRow: { flex: 1, fontFamily: fonts.medium, fontSize: 12.5 },
  remove: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 40 },
  faded: { opacity: 0.5 },
  problem: { fontSize: 13, marginTop: 0, marginBottom: 12 },
});
