import { useState } from 'react';
import { StyleSheet, type TextProps } from 'react-native';
import { Text } from 'react-native-paper';
import { fittingSize, SMALLEST_SCALE } from './fittingSize';

/** A figure that gets smaller, down to 60 %, rather than lose its end. Its style says how large it may be. */
export function FittingText({ style, children, ...text }: TextProps & { children: string }) {
  const [width, setWidth] = useState<number | null>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  return (
    <Text
      {...text}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={SMALLEST_SCALE}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[style, width !== null && { fontSize: fittingSize(children, width, fontSize) }]}
    >
      {children}
    </Text>
  );
}
