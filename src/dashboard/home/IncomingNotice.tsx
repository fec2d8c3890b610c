import { Text } from 'react-native-paper';
import { incomingNoticeText } from '../../transfers/transferTabs';
import { fonts, InfoBanner, Pressable } from '../../ui';

interface IncomingNoticeProps {
  count: number | null;
  onPress: (() => void) | undefined;
}

/** Tells that stock from another store waits to be received. */
export function IncomingNotice({ count, onPress }: IncomingNoticeProps) {
  const text = incomingNoticeText(count);
  if (!text) return null;
  if (!onPress) return <InfoBanner icon="inbox-arrow-down-outline">{text}</InfoBanner>;
  return (
    <Pressable accessibilityRole="button" onPress={onPress}>
      <InfoBanner icon="inbox-arrow-down-outline">
        {text}
        {'  '}
        <Text style={{ fontFamily: fonts.bold }}>Open</Text>
      </InfoBanner>
    </Pressable>
  );
}
