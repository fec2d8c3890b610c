import { Image, type ImageStyle, type StyleProp } from 'react-native';

/** The app's icon. Give it a size; it keeps its shape inside. */
export function AppLogo({ style }: { style?: StyleProp<ImageStyle> }) {
  return (
    <Image
      source={require('../../../assets/images/logo.png')}
      resizeMode="contain"
      accessibilityLabel="Pembra Stores"
      style={style}
    />
  );
}
