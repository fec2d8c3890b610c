import { useTheme } from 'react-native-paper';

const lightTokens = {
  titleColor: 'rgb(15,23,42)',
  mutedFg: 'rgba(71,85,105,0.85)',
  surface: 'rgba(243,248,255,0.90)',
  surfaceBorder: 'rgba(15,23,42,0.08)',
  divider: 'rgba(15,23,42,0.06)',
  glassBg: 'rgba(236,244,255,0.60)',
  glassBorder: 'rgba(15,23,42,0.08)',
  iconTileBg: 'rgba(59,130,246,0.08)',
  iconTileBorder: 'rgba(15,23,42,0.08)',
  fabBg: 'rgba(243,248,255,0.92)',
  fabBorder: 'rgba(15,23,42,0.08)',
  primarySoftBg: 'rgba(59,130,246,0.08)',
  primarySoftFg: 'rgb(29,78,216)',
  dangerSoftBg: 'rgba(244,63,94,0.08)',
  dangerSoftFg: 'rgb(190,18,60)',
  warningSoftBg: 'rgba(234,179,8,0.12)',
  warningSoftFg: 'rgb(161,98,7)',
  successSoftBg: 'rgba(34,197,94,0.10)',
  successSoftFg: 'rgb(21,128,61)',
};

export type GlassTokens = typeof lightTokens;

const darkTokens: GlassTokens = {
  titleColor: 'rgb(245,247,251)',
  mutedFg: 'rgba(229,231,235,0.65)',
  surface: 'rgba(96,165,250,0.06)',
  surfaceBorder: 'rgba(255,255,255,0.08)',
  divider: 'rgba(255,255,255,0.06)',
  glassBg: 'rgba(96,165,250,0.05)',
  glassBorder: 'rgba(255,255,255,0.08)',
  iconTileBg: 'rgba(59,130,246,0.12)',
  iconTileBorder: 'rgba(255,255,255,0.12)',
  fabBg: 'rgba(30,41,59,0.86)',
  fabBorder: 'rgba(255,255,255,0.12)',
  primarySoftBg: 'rgba(59,130,246,0.12)',
  primarySoftFg: 'rgb(147,197,253)',
  dangerSoftBg: 'rgba(244,63,94,0.18)',
  dangerSoftFg: 'rgb(253,164,175)',
  warningSoftBg: 'rgba(234,179,8,0.14)',
  warningSoftFg: 'rgb(253,224,71)',
  successSoftBg: 'rgba(34,197,94,0.12)',
  successSoftFg: 'rgb(134,239,172)',
};

/** All that the app's own colours depend on. */
export type ThemeMode = { dark: boolean };

export function getGlassTokens(theme: ThemeMode): GlassTokens {
  return { ...(theme.dark ? darkTokens : lightTokens) };
}

/** An `rgb(…)` colour with the given opacity. */
export function withOpacity(rgb: string, opacity: number): string {
  const channels = rgb.match(/[\d.]+/g)?.slice(0, 3) ?? ['0', '0', '0'];
  return `rgba(${channels.join(',')},${opacity})`;
}

/** The border that goes with a tone's text colour. */
export const tintedBorder = (toneColor: string) => withOpacity(toneColor, 0.25);

export type Glass = GlassTokens & { dark: boolean };

const light: Glass = Object.freeze({ ...lightTokens, dark: false });
const dark: Glass = Object.freeze({ ...darkTokens, dark: true });

/** The colours of the theme in force; the same object until the theme changes. */
export function useGlass(): Glass {
  return useTheme().dark ? dark : light;
}
