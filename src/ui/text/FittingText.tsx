import { useState } from 'react';
import { StyleSheet, type TextProps } from 'react-native';
import { Text } from 'react-native-paper';
import { fitted } from './fittingSize';

interface Props extends TextProps {
  children: string;
  /** Where it is known beforehand; otherwise the text measures the room it was given. */
  room?: number;
  font?: Parameters<typeof fitted>[3];
}

/** A figure that gets smaller rather than lose its end. Its style says how large it may be. */
export function FittingText({ style, children, room, font, ...text }: Props) {
  const [width, setWidth] = useState(Infinity);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const { numberOfLines, ...size } = fitted(children, room ?? width, fontSize, font);
  return (
    <Text
      {...text}
      numberOfLines={numberOfLines}
      adjustsFontSizeToFit
      onLayout={
        room === undefined ? ({ nativeEvent }) => setWidth(nativeEvent.layout.width) : undefined
      }
      style={[style, size]}
    >
      {children}
    </Text>
  );
}
