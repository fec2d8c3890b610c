/*
 * Builds the style sheet of the signed-out screens from a theme's colours and glass tokens. It is
 * made once, when the module loads, and always from the dark theme, so switching the app's theme
 * later doesn't touch it.
 */
import { StyleSheet } from 'react-native';
import { type AppTheme, appDarkTheme, fonts, getGlassTokens } from '../../ui';

/**
 * Shared with SignedOutScreen, which sets it as the surface colour of its theme. The dropdown
 * below takes it too, so a change here reaches both.
 */
export const fieldGround = (theme: { dark: boolean }) => (theme.dark ? '#111C33' : '#FFFFFF');

/** The look that all signed-out screens share. */
function makeAuthScreenStyles(theme: AppTheme) {
  const glass = getGlassTokens(theme);
  // Without `as const` the values would widen to plain strings, which the style types don't
  // accept.
  const centred = { alignItems: 'center', justifyContent: 'center' } as const;
  // The content grows to fill a tall screen, yet can still scroll when it is longer. Its width
  // stops at 520: on a screen 800 wide it leaves 140 on each side, and the padding of 20 leaves
  // 480 for the card. In linkLine the margin of -8 cancels the upper padding of 8, so the text
  // keeps its place while the line gains height. The row styles of the divider let its line take
  // whatever width the label leaves.
  return StyleSheet.create({
    safeArea: { flex: 1, backgroundColor: 'transparent' },
    content: {
      flexGrow: 1,
      width: '100%',
      maxWidth: 520,
      alignSelf: 'center',
      paddingHorizontal: 20,
      paddingTop: 12,
      paddingBottom: 32,
    },
    backTile: {
      ...centred,
      width: 40,
      height: 40,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: glass.iconTileBorder,
      backgroundColor: glass.iconTileBg,
    },
    logo: { width: 76, height: 76, borderRadius: 20, alignSelf: 'center', marginTop: 8 },
    badge: {
      ...centred,
      width: 72,
      height: 72,
      borderRadius: 24,
      borderWidth: 1,
      borderColor: glass.iconTileBorder,
      backgroundColor: glass.iconTileBg,
      alignSelf: 'center',
      marginTop: 8,
    },
    title: {
      fontFamily: fonts.headingExtraBold,
      fontSize: 24,
      lineHeight: 32,
      color: glass.titleColor,
      textAlign: 'center',
      marginTop: 18,
    },
    subtitle: {
      fontFamily: fonts.medium,
      fontSize: 13,
      lineHeight: 19,
      color: glass.mutedFg,
      textAlign: 'center',
      marginTop: 4,
      marginBottom: 20,
    },
    card: { padding: 18 },
    dropdown: {
      height: 54,
      // As much as a text field keeps free for its label.
      marginTop: 6,
      marginBottom: 14,
      borderRadius: 14,
      borderColor: theme.colors.outline,
      backgroundColor: fieldGround(theme),
    },
    error: { fontFamily: fonts.medium, fontSize: 12, color: theme.colors.error },
    info: { fontFamily: fonts.medium, fontSize: 12, color: glass.mutedFg, marginTop: 6 },
    linkLine: { alignSelf: 'flex-end', paddingVertical: 8, marginTop: -8, marginBottom: 10 },
    link: { fontFamily: fonts.bold, fontSize: 13, color: glass.primarySoftFg },
    submit: { borderRadius: 14 },
    submitContent: { height: 50 },
    submitLabel: { fontFamily: fonts.bold, fontSize: 15 },
    divider: { flexDirection: 'row', alignItems: 'center', gap: 10, marginVertical: 18 },
    dividerLine: { flex: 1, height: 1, backgroundColor: glass.surfaceBorder },
    dividerLabel: {
      fontFamily: fonts.semiBold,
      fontSize: 10,
      letterSpacing: 0.8,
      textTransform: 'uppercase',
      color: glass.mutedFg,
    },
    footer: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: 20,
    },
    footerText: {
      fontFamily: fonts.medium,
      fontSize: 13,
      color: glass.mutedFg,
      textAlign: 'center',
    },
  });
}

/** The signed-out screens are always dark, so they share one set. */
export const authStyles = makeAuthScreenStyles(appDarkTheme);
