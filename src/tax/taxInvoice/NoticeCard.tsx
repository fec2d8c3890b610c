/*
 * Shows one text in a card whose tone sets background and text colour together; the error tone
 * also gives the text the alert role for screen readers.
 */
import { Strong, SurfaceCard, useGlass } from '../../ui';

interface NoticeCardProps {
  tone: 'info' | 'warning' | 'error';
  text: string;
}

/** Why there is no tax invoice, or what it lacks. */
export function NoticeCard({ tone, text }: NoticeCardProps) {
  const glass = useGlass();
  // Each pair is background first, then text, which the destructuring below relies on.
  const tones = {
    info: [glass.iconTileBg, glass.primarySoftFg],
    warning: ['rgba(245,158,11,0.12)', glass.dark ? 'rgb(253,224,71)' : 'rgb(180,83,9)'],
    error: [glass.dangerSoftBg, glass.dangerSoftFg],
  };
  const [backgroundColor, color] = tones[tone];
  return (
    <SurfaceCard style={{ backgroundColor }}>
      <Strong accessibilityRole={tone === 'error' ? 'alert' : undefined} color={color}>
        {text}
      </Strong>
    </SurfaceCard>
  );
}
