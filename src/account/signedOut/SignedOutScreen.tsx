import { useIsFocused } from '@react-navigation/native';
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text, ThemeProvider } from 'react-native-paper';
import { SafeAreaView } from 'react-native-safe-area-context';
import {
  AppLogo,
  type AppTheme,
  appDarkTheme,
  FormScrollView,
  GlassCard,
  Icon,
  type IconName,
  Pressable,
  ProblemDialog,
  type Sending,
} from '../../ui';
import { AuthBackdrop } from './AuthBackdrop';
import { authStyles, fieldGround } from './authScreenStyles';

const darkWithFieldGround: AppTheme = {
  ...appDarkTheme,
  colors: { ...appDarkTheme.colors, surface: fieldGround(appDarkTheme) },
};

type Props = {
  onBack: () => void;
  backLabel?: string;
  /** The app's logo stands in its place when left out. */
  icon?: IconName;
  title: string;
  subtitle: string;
  /** Between the subtitle and the card. */
  notices?: ReactNode;
  /** The content of the glass card. */
  children: ReactNode;
  footer?: ReactNode;
  /** What the screen sends; its problems are told here. */
  sending?: Sending;
  /** Dialogs open over the whole app, so they show only while this screen is on top. */
  dialogs?: ReactNode;
};

/** The frame of the screens on which one signs in, registers or recovers a password. */
export function SignedOutScreen({
  onBack,
  backLabel = 'Back',
  icon,
  title,
  subtitle,
  notices,
  children,
  footer,
  sending,
  dialogs,
}: Props) {
  const isFocused = useIsFocused();
  return (
    <ThemeProvider theme={darkWithFieldGround}>
      <StatusBar style="light" />
      <AuthBackdrop>
        <SafeAreaView edges={['top', 'left', 'right']} style={authStyles.safeArea}>
          <FormScrollView contentContainerStyle={authStyles.content}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={backLabel}
              hitSlop={8}
              onPress={onBack}
              style={authStyles.backTile}
            >
              <Icon name="arrow-left" size={22} color={appDarkTheme.colors.onSurface} />
            </Pressable>
            {icon ? (
              <View style={authStyles.badge}>
                <Icon name={icon} size={34} color={appDarkTheme.colors.onPrimaryContainer} />
              </View>
            ) : (
              <AppLogo style={authStyles.logo} />
            )}
            <Text accessibilityRole="header" style={authStyles.title}>
              {title}
            </Text>
            <Text style={authStyles.subtitle}>{subtitle}</Text>
            {notices}
            <GlassCard radius={24} style={authStyles.card}>
              {children}
            </GlassCard>
            {footer}
          </FormScrollView>
        </SafeAreaView>
      </AuthBackdrop>
      {isFocused ? dialogs : null}
      {isFocused && sending ? (
        <ProblemDialog problem={sending.problem} onClose={sending.closeProblem} />
      ) : null}
    </ThemeProvider>
  );
}
