import { useState } from 'react';
import { Banner } from 'react-native-paper';

const LAST_DAY = 5;

/** Cheers the shop on in the first days of a month. */
export function NewMonthBanner() {
  const [dismissed, setDismissed] = useState(false);
  return (
    <Banner
      visible={!dismissed && new Date().getDate() <= LAST_DAY}
      icon="calendar-today"
      actions={[{ label: 'Got it', onPress: () => setDismissed(true) }]}
    >
      {"A new month has begun 🥳🥳🥳, \n Let's aim for higher sales!"}
    </Banner>
  );
}
