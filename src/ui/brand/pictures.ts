import type { ImageSourcePropType } from 'react-native';

/** The app's own drawings. */
export const pictures = {
  logo: require('../../../assets/images/logo.png'),
  store: require('../../../assets/images/store.png'),
  noStores: require('../../../assets/images/no-stores.png'),
  invite: require('../../../assets/images/invite.png'),
  person: require('../../../assets/images/person.png'),
  assistant: require('../../../assets/images/onboarding-assistant.png'),
  item: require('../../../assets/images/item.png'),
} satisfies Record<string, ImageSourcePropType>;
