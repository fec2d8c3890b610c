import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { pictures } from './pictures';

/** The app's icon. Give it a size; it keeps its shape inside. */
export function AppLogo({ style }: { style?: StyleProp<ImageStyle> }) {
  return (
    <Image
      source={pictures.logo}
      resizeMode="contain"
      accessibilityLabel="Pembra Stores"
      style={style}
    />
  );
}
