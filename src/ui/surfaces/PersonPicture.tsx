import { Image } from 'react-native';
import { pictures } from '../brand/pictures';

/** A person's own picture, or the app's for those without one. */
export const PersonPicture = ({ avatar, size }: { avatar?: string | null; size: number }) => (
  <Image
    source={avatar ? { uri: avatar } : pictures.person}
    style={{ width: size, height: size, borderRadius: size / 2 }}
    alt=""
  />
);
