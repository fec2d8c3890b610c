import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, TextInput } from 'react-native-paper';

/** Many computers have no camera, and many browsers read no codes. */
export function TypedCode({ onCode }: { onCode: (text: string) => void }) {
  const [text, setText] = useState('');
  const use = () => {
    if (text.trim()) onCode(text.trim());
  };
  return (
    <View style={styles.row}>
      <TextInput
        mode="outlined"
        dense
        label="Code as text"
        accessibilityLabel="Code as text"
        value={text}
        onChangeText={setText}
        onSubmitEditing={use}
        style={styles.field}
      />
      <Button mode="contained-tonal" onPress={use} disabled={!text.trim()}>
        Use
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 16 },
  field: { flex: 1 },
});
