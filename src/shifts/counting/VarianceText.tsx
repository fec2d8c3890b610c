/*
 * Shows a cash variance as bold text in the colour of its tone. The tone comes from varianceTone,
 * and the colour choice is exported so that other views can tint their sums alike.
 */
import { Text } from 'react-native-paper';
import type { Amount } from '../../state/records';
import { fonts, type GlassTokens, useGlass } from '../../ui';
import { formatVariance, type VarianceTone, varianceTone } from '../shiftMoney';

/**
 * A tone that is neither over nor short, null included, falls back to the title colour.
 */
export const varianceColor = (glass: GlassTokens, tone: VarianceTone | null): string =>
  tone === 'over' ? glass.successSoftFg : tone === 'short' ? glass.dangerSoftFg : glass.titleColor;

interface VarianceTextProps {
  value: Amount | null | undefined;
  currency: string;
  /** Says in words too whether the cash is over or short. */
  withWord?: boolean;
}

export function VarianceText({ value, currency, withWord = false }: VarianceTextProps) {
  const glass = useGlass();
  const tone = varianceTone(value);
  // Starts with a space to part it from the sum: " short" for a short count, nothing for other
  // tones.
  const word = withWord && (tone === 'over' || tone === 'short') ? ` ${tone}` : '';
  return (
    <Text style={{ fontFamily: fonts.bold, color: varianceColor(glass, tone) }}>
      {formatVariance(value, currency)}
      {word}
    </Text>
  );
}
