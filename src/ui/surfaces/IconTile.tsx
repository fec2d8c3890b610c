/*
 * Draws a bordered square in the theme's tile colours and centres an icon, or a picture passed as
 * children, in it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGlass } from '../theme';
import { Icon, type IconName } from './Icon';

type Props = {
  icon?: IconName;
  size?: number;
  radius?: number;
  iconSize?: number;
  color?: string;
  /** A picture in place of the icon. */
  children?: ReactNode;
};

/**
 * The icon wins: children are drawn only without one. A larger size changes the box alone, so
 * iconSize and radius have to be raised with it.
 */
export function IconTile({ icon, size = 48, radius = 14, iconSize = 24, color, children }: Props) {
  const glass = useGlass();
  return (
    <View
      style={[
        styles.tile,
        {
          width: size,
          height: size,
          borderRadius: radius,
          backgroundColor: glass.iconTileBg,
          borderColor: glass.iconTileBorder,
        },
      ]}
    >
      {icon ? <Icon name={icon} size={iconSize} color={color ?? glass.primarySoftFg} /> : children}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
});
