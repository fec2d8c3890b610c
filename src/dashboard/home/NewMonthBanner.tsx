import { useState } from 'react';
import { Banner } from 'react-native-paper';

const LAST_DAY = 5;

/** Cheers the shop on in the first days of a month. */
export function NewMonthBanner() {
  const [dismissed, setDismissed] = useState(false);
  // Screen readers would tell of a banner that only isn't visible.
  if (dismissed || new Date().getDate() > LAST_DAY) return null;
  return (
    <Banner
      visible
      icon="calendar-today"
      actions={[{ label: 'Got it', onPress: () => setDismissed(true) }]}
    >
      {"A new month has begun 🥳🥳🥳, \n Let's aim for higher sales!"}
    </Banner>
  );
}
