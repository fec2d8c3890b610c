/*
 * Turns a variant name into the background, text and border colours of pills, banners, buttons and
 * badges. The first three take their colours from the glass tokens passed in, and their borders
 * come from tintedBorder except on the ghost button. Badges instead read a fixed table with a
 * light and a dark tone per variant. Names that match no case fall back to a neutral or default
 * look rather than throwing.
 */
import { type GlassTokens, type ThemeMode, tintedBorder } from './glass';

export type Tone = { bg: string; fg: string; border: string };

export type PillVariant = 'success' | 'pending' | 'danger' | 'neutral';
export type BannerVariant = 'neutral' | 'danger';
export type ButtonVariant = 'primary' | 'success' | 'danger' | 'ghost';
export type BadgeVariant = 'default' | 'success' | 'destructive' | 'muted' | 'outline';

/**
 * The border follows the text colour, so changing a foreground token also shifts the border.
 */
const tone = (bg: string, fg: string): Tone => ({ bg, fg, border: tintedBorder(fg) });

/**
 * Takes any string, so a misspelt variant compiles and gets the same neutral tone as 'neutral' or
 * undefined.
 */
export function pillTone(glass: GlassTokens, variant?: string): Tone {
  switch (variant) {
    case 'success':
      return tone(glass.successSoftBg, glass.successSoftFg);
    case 'pending':
      return tone(glass.warningSoftBg, glass.warningSoftFg);
    case 'danger':
      return tone(glass.dangerSoftBg, glass.dangerSoftFg);
    default:
      return tone(glass.iconTileBg, glass.mutedFg);
  }
}

/**
 * Outside 'danger', the border is tinted from the icon colour, not the text colour, which is why
 * tone() isn't used there.
 */
export function bannerTone(glass: GlassTokens, variant?: string): Tone & { icon: string } {
  if (variant === 'danger') {
    return { ...tone(glass.dangerSoftBg, glass.dangerSoftFg), icon: glass.dangerSoftFg };
  }
  return {
    bg: glass.iconTileBg,
    fg: glass.titleColor,
    icon: glass.primarySoftFg,
    border: tintedBorder(glass.primarySoftFg),
  };
}

export function buttonTone(glass: GlassTokens, variant: ButtonVariant = 'primary'): Tone {
  switch (variant) {
    case 'success':
      return tone(glass.successSoftBg, glass.successSoftFg);
    case 'danger':
      return tone(glass.dangerSoftBg, glass.dangerSoftFg);
    case 'ghost':
      return { bg: glass.surface, fg: glass.titleColor, border: glass.surfaceBorder };
    default:
      return tone(glass.primarySoftBg, glass.primarySoftFg);
  }
}

/**
 * The Record type makes a new BadgeVariant fail to compile until it has both tones here. Callers
 * receive these very objects, so changing one would recolour later badges.
 */
const badgePalettes: Record<BadgeVariant, { light: Tone; dark: Tone }> = {
  success: {
    light: { bg: 'rgba(16,185,129,0.12)', fg: 'rgb(4,120,87)', border: 'rgba(16,185,129,0.28)' },
    dark: { bg: 'rgba(16,185,129,0.16)', fg: 'rgb(110,231,183)', border: 'rgba(16,185,129,0.35)' },
  },
  destructive: {
    light: { bg: 'rgba(244,63,94,0.10)', fg: 'rgb(190,18,60)', border: 'rgba(244,63,94,0.25)' },
    dark: { bg: 'rgba(244,63,94,0.16)', fg: 'rgb(253,164,175)', border: 'rgba(244,63,94,0.35)' },
  },
  muted: {
    light: { bg: 'rgba(100,116,139,0.10)', fg: 'rgb(51,65,85)', border: 'rgba(100,116,139,0.20)' },
    dark: {
      bg: 'rgba(148,163,184,0.14)',
      fg: 'rgb(203,213,225)',
      border: 'rgba(148,163,184,0.25)',
    },
  },
  outline: {
    light: { bg: 'transparent', fg: 'rgb(30,41,59)', border: 'rgba(15,23,42,0.18)' },
    dark: { bg: 'transparent', fg: 'rgb(226,232,240)', border: 'rgba(255,255,255,0.18)' },
  },
  default: {
    light: { bg: 'rgba(59,130,246,0.10)', fg: 'rgb(29,78,216)', border: 'rgba(59,130,246,0.25)' },
    dark: { bg: 'rgba(59,130,246,0.18)', fg: 'rgb(147,197,253)', border: 'rgba(59,130,246,0.35)' },
  },
};

/**
 * An own-key check matters: with `in`, 'toString' would pass and the lookup would return a
 * function without light or dark.
 */
const isBadgeVariant = (name: string): name is BadgeVariant => Object.hasOwn(badgePalettes, name);

/**
 * An unknown 'info' in a dark theme yields the default dark tone, with text rgb(147,197,253).
 */
export function getBadgePalette(theme: ThemeMode, variant = 'default'): Tone {
  const palette = badgePalettes[isBadgeVariant(variant) ? variant : 'default'];
  return theme.dark ? palette.dark : palette.light;
}

/** The two colour circles behind the large screen header: `a` upper left, `b` lower right. */
export const HEADER_ACCENTS = {
  primary: { a: 'rgba(59,130,246,0.55)', b: 'rgba(99,102,241,0.45)' },
  emerald: { a: 'rgba(16,185,129,0.55)', b: 'rgba(5,150,105,0.45)' },
  violet: { a: 'rgba(139,92,246,0.55)', b: 'rgba(168,85,247,0.45)' },
  amber: { a: 'rgba(245,158,11,0.55)', b: 'rgba(249,115,22,0.45)' },
  rose: { a: 'rgba(244,63,94,0.55)', b: 'rgba(236,72,153,0.45)' },
} as const;

export type HeaderAccent = keyof typeof HEADER_ACCENTS;
