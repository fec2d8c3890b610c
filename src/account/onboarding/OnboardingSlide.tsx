import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { SafeAreaView } from 'react-native-safe-area-context';
import {
  type AppTheme,
  Button,
  fonts,
  GlassCard,
  getGlassTokens,
  Icon,
  type IconName,
  IconTile,
} from '../../ui';
import { OnboardingProgressDots } from './OnboardingProgressDots';

type Props = {
  /** Takes the place of the icon. */
  image?: ImageSourcePropType;
  icon?: IconName;
  heroVariant?: 'light' | 'dark';
  title: string;
  subtitle: string;
  bullets: readonly string[];
  footnote?: ReactNode;
  total: number;
  current: number;
  nextLabel?: string;
  nextIcon?: IconName;
  onNext: () => void;
  onSkip: () => void;
};

export function OnboardingSlide({
  image,
  icon = 'star-four-points',
  heroVariant = 'light',
  title,
  subtitle,
  bullets,
  footnote,
  total,
  current,
  nextLabel = 'Next',
  nextIcon = 'arrow-right',
  onNext,
  onSkip,
}: Props) {
  const theme = useTheme<AppTheme>();
  const styles = makeOnboardingStyles(theme);
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.topBar}>
        <Button onPress={onSkip}>Skip</Button>
      </View>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.column}>
        {image ? (
          <View style={[styles.panel, heroVariant === 'dark' && styles.darkPanel]}>
            <Image source={image} resizeMode="contain" alt="" style={styles.picture} />
          </View>
        ) : (
          <View style={styles.tile}>
            <Icon name={icon} size={52} color={getGlassTokens(theme).primarySoftFg} />
          </View>
        )}
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.subtitle}>{subtitle}</Text>
        <GlassCard style={styles.bullets}>
          {bullets.map((bullet) => (
            <View key={bullet} style={styles.bullet}>
              <IconTile icon="check" size={28} radius={9} iconSize={16} />
              <Text style={styles.bulletText}>{bullet}</Text>
            </View>
          ))}
        </GlassCard>
        {footnote}
      </ScrollView>
      <View style={styles.footer}>
        <OnboardingProgressDots total={total} current={current} />
        <Button
          mode="contained"
          icon={nextIcon}
          onPress={onNext}
          style={styles.next}
          contentStyle={styles.nextContent}
          labelStyle={styles.nextLabel}
        >
          {nextLabel}
        </Button>
      </View>
    </SafeAreaView>
  );
}

function makeOnboardingStyles(theme: AppTheme) {
  const glass = getGlassTokens(theme);
  const width = { width: '100%', maxWidth: 560, alignSelf: 'center' } as const;
  return StyleSheet.create({
    screen: { flex: 1, backgroundColor: theme.colors.background },
    topBar: { height: 48, alignItems: 'flex-end', justifyContent: 'center', paddingRight: 8 },
    column: { ...width, paddingHorizontal: 20, paddingBottom: 20 },
    panel: {
      height: 248,
      borderRadius: 24,
      borderWidth: 1,
      borderColor: glass.surfaceBorder,
      backgroundColor: '#FFFFFF',
      alignItems: 'center',
      justifyContent: 'center',
    },
    darkPanel: { backgroundColor: 'rgb(15,23,42)' },
    picture: { width: '86%', height: '86%' },
    tile: {
      width: 104,
      height: 104,
      borderRadius: 32,
      alignSelf: 'center',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: 24,
      backgroundColor: glass.primarySoftBg,
    },
    title: {
      fontFamily: fonts.headingExtraBold,
      fontSize: 26,
      lineHeight: 34,
      color: glass.titleColor,
      textAlign: 'center',
      marginTop: 24,
    },
    subtitle: {
      fontFamily: fonts.medium,
      fontSize: 14,
      lineHeight: 21,
      color: glass.mutedFg,
      textAlign: 'center',
      marginTop: 8,
      marginBottom: 20,
    },
    bullets: { padding: 16, gap: 12 },
    bullet: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    bulletText: { flex: 1, fontFamily: fonts.medium, fontSize: 14, color: glass.titleColor },
    footer: { ...width, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 16, gap: 16 },
    next: { borderRadius: 16 },
    nextContent: { height: 52, flexDirection: 'row-reverse' },
    nextLabel: { fontFamily: fonts.bold, fontSize: 15 },
  });
}
