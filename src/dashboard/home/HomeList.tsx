import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable, SectionTitle, Strong, useGlass } from '../../ui';

interface HomeListProps {
  title: string;
  link: string;
  onPress: (() => void) | undefined;
  children: ReactNode;
}

/** A short list of the home, and the way to the whole of it. */
export const HomeList = ({ title, link, onPress, children }: HomeListProps) => (
  <View style={styles.list}>
    <View style={styles.heading}>
      <SectionTitle style={styles.title}>{title}</SectionTitle>
      <HomeLink label={link} onPress={onPress} />
    </View>
    {children}
  </View>
);

interface HomeLinkProps {
  label: string;
  /** Without it there is no link. */
  onPress: (() => void) | undefined;
  accessibilityLabel?: string;
}

export function HomeLink({ label, onPress, accessibilityLabel }: HomeLinkProps) {
  const glass = useGlass();
  if (!onPress) return null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      hitSlop={12}
      onPress={onPress}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <Strong color={glass.primarySoftFg} style={styles.link}>
        {label}
      </Strong>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  list: { marginBottom: 8 },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 10,
  },
  title: { marginBottom: 0, fontSize: 15 },
  link: { fontSize: 13 },
  pressed: { opacity: 0.6 },
});
