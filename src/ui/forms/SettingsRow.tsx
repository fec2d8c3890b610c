import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { Icon, type IconName } from '../surfaces/Icon';
import { IconTile } from '../surfaces/IconTile';
import { fonts, useGlass } from '../theme';

export interface SettingTexts {
  icon?: IconName;
  title: string;
  subtitle?: string;
}

/** What a row says, beside the control at its end. */
export function SettingContent({ icon, title, subtitle }: SettingTexts) {
  const glass = useGlass();
  return (
    <>
      {icon ? <IconTile icon={icon} size={40} radius={12} iconSize={20} /> : null}
      <View style={styles.texts}>
        <Text style={[styles.title, { color: glass.titleColor }]}>{title}</Text>
        {subtitle ? (
          <Text style={[styles.subtitle, { color: glass.mutedFg }]}>{subtitle}</Text>
        ) : null}
      </View>
    </>
  );
}

type RowProps = SettingTexts & {
  onPress?: () => void;
  /** A line above the row, for rows stacked in one card. */
  divider?: boolean;
  /** The control at the end; a row that leads somewhere shows an arrow there instead. */
  right?: ReactNode;
};

export function SettingsRow({ icon, title, subtitle, onPress, divider = false, right }: RowProps) {
  const glass = useGlass();
  const content = <SettingContent icon={icon} title={title} subtitle={subtitle} />;
  const line = divider && { borderTopWidth: 1, borderTopColor: glass.divider };
  // The control stands beside the pressable part: a button inside a button confuses screen readers.
  return (
    <View style={[styles.row, line]}>
      {onPress ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={title}
          accessibilityHint={subtitle}
          onPress={onPress}
          style={({ pressed }) => [styles.content, pressed && styles.faded]}
        >
          {content}
          {right ? null : <Icon name="chevron-right" size={22} color={glass.mutedFg} />}
        </Pressable>
      ) : (
        <View style={styles.content}>{content}</View>
      )}
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.semiBold, fontSize: 15 },
  subtitle: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  faded: { opacity: 0.7 },
});
