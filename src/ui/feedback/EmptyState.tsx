import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Text } from 'react-native-paper';
import type { ListLoad } from '../../server/loader/keeper';
import { Button } from '../buttons/Button';
import { useIsInDoubt } from '../lists/UnreadNotice';
import type { IconName } from '../surfaces/Icon';
import { IconTile } from '../surfaces/IconTile';
import { fonts, useGlass } from '../theme';

type Props = {
  /** What fills the list. Until the service has told, nobody knows that it is empty. */
  filledBy?: ListLoad | undefined;
  picture?: ImageSourcePropType;
  /** Drawn large when there is no picture. */
  icon?: IconName;
  title?: string;
  text?: string;
  button?: { label: string; icon?: IconName; onPress: () => void };
  /** Further ways on, under the button. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

const UNREAD = { title: "This list hasn't been read yet", text: undefined };

/** What a list or screen shows when it has nothing to show, and the way on from there. */
export function EmptyState({ filledBy, picture, icon, button, children, style, ...told }: Props) {
  const glass = useGlass();
  const { title, text } = useIsInDoubt(filledBy) ? UNREAD : told;
  return (
    <View style={[styles.empty, style]}>
      {picture ? (
        <Image source={picture} style={styles.picture} resizeMode="contain" alt="" />
      ) : icon ? (
        <IconTile icon={icon} size={84} radius={28} iconSize={40} />
      ) : null}
      {title ? <Text style={[styles.title, { color: glass.titleColor }]}>{title}</Text> : null}
      {text ? <Text style={[styles.text, { color: glass.mutedFg }]}>{text}</Text> : null}
      {button ? (
        <Button mode="contained" icon={button.icon} onPress={button.onPress} style={styles.button}>
          {button.label}
        </Button>
      ) : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', justifyContent: 'center', padding: 24, gap: 8 },
  picture: { width: 200, height: 160, marginBottom: 4 },
  title: { fontFamily: fonts.heading, fontSize: 17, textAlign: 'center', marginTop: 8 },
  text: {
    fontFamily: fonts.regular,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    maxWidth: 320,
  },
  button: { marginTop: 12 },
});
