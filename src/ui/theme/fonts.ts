import { configureFonts } from 'react-native-paper';

/**
 * Each family is one weight of a bundled font. Styles name the family and leave `fontWeight` out:
 * a weight on top makes Android and browsers thicken the already bold letters once more.
 */
export const fonts = {
  regular: 'Manrope_400Regular',
  medium: 'Manrope_500Medium',
  semiBold: 'Manrope_600SemiBold',
  bold: 'Manrope_700Bold',
  heading: 'Sora_600SemiBold',
  headingBold: 'Sora_700Bold',
  headingExtraBold: 'Sora_800ExtraBold',
} as const;

const family = (fontFamily: string) => ({ fontFamily, fontWeight: 'normal' as const });

const typescale = configureFonts({
  config: {
    displayLarge: family(fonts.headingBold),
    displayMedium: family(fonts.headingBold),
    displaySmall: family(fonts.headingBold),
    headlineLarge: family(fonts.headingBold),
    headlineMedium: family(fonts.headingBold),
    headlineSmall: { ...family(fonts.headingBold), fontSize: 21, lineHeight: 28 },
    titleLarge: family(fonts.heading),
    titleMedium: family(fonts.bold),
    titleSmall: family(fonts.bold),
    // The label's line makes the height of the kit's buttons: 44 and more, for a thumb.
    labelLarge: { ...family(fonts.bold), lineHeight: 26 },
    labelMedium: family(fonts.semiBold),
    labelSmall: family(fonts.semiBold),
    bodyLarge: family(fonts.medium),
    bodyMedium: family(fonts.regular),
    bodySmall: family(fonts.regular),
  },
});

export const paperFonts: typeof typescale = {
  ...typescale,
  default: { ...typescale.default, ...family(fonts.regular) },
};
