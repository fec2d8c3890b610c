import { useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { TextInput } from 'react-native-paper';

/** Many computers have no camera, and many browsers read no codes. */
export function TypedCode({
  onCode,
  style,
}: {
  onCode: (text: string) => void;
  style?: StyleProp<TextStyle>;
}) {
  const [text, setText] = useState('');
  const use = () => {
    if (text.trim()) onCode(text.trim());
  };
  return (
    <TextInput
      mode="outlined"
      label="Code as text"
      accessibilityLabel="Code as text"
      value={text}
      onChangeText={setText}
      onSubmitEditing={use}
      style={style}
      outlineStyle={{ borderRadius: 14 }}
      right={
        <TextInput.Icon
          icon="arrow-right"
          accessibilityLabel="Use this code"
          disabled={!text.trim()}
          onPress={use}
        />
      }
    />
  );
}
