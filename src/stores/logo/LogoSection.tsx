/*
 * Shows the receipt logo of a store with a button to choose another. Picking and checking happen
 * in the picker that is passed in; this part only draws its state. A warning comes with a logo
 * that can be used, whereas a problem means that the pick gave none, so the saved logo stays in
 * view beside the error.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Button, Field, FieldError, fonts, Icon, pictures, useGlass } from '../../ui';
import type { LogoPicker } from './useLogoPicker';

interface Props {
  picker: LogoPicker;
  storeLogo: string | null | undefined;
  /**
   * Disables the button, so that no other logo can be picked while the caller saves.
   */
  saving: boolean;
}

export function LogoSection({ picker, storeLogo, saving }: Props) {
  const glass = useGlass();
  const { logo, problem, preparing } = picker;
  // A picked logo goes before the saved one. The picker holds none while it prepares a new
  // picture, so the saved logo returns for that moment. An empty storeLogo counts as no logo below
  // and gives the placeholder.
  const shown = logo?.uri ?? storeLogo;
  const note = [styles.note, { color: glass.mutedFg }];
  return (
    <Field label="Receipt logo">
      <View style={styles.section}>
        {shown ? (
          <>
            <Image
              source={{ uri: shown }}
              resizeMode="contain"
              accessibilityLabel="Receipt logo"
              style={styles.logo}
            />
            <Text style={note}>Prints in black and white on receipts</Text>
          </>
        ) : (
          <Image source={pictures.store} resizeMode="contain" alt="" style={styles.placeholder} />
        )}
        {logo?.warning ? (
          <View style={styles.warning}>
            <Icon name="alert-outline" size={16} color={glass.warningSoftFg} />
            <Text style={[styles.note, { color: glass.warningSoftFg }]}>{logo.warning}</Text>
          </View>
        ) : null}
        {problem ? <FieldError style={styles.problem}>{problem}</FieldError> : null}
        <Button
          mode="outlined"
          icon="image-outline"
          onPress={picker.pick}
          busy={preparing}
          disabled={saving}
        >
          {shown ? 'Change logo' : 'Select logo'}
        </Button>
        <Text style={note}>Printed at the top of every receipt. PNG, JPG or WEBP.</Text>
      </View>
    </Field>
  );
}

/**
 * The frame is a fixed square, and "contain" keeps the logo's proportions inside it: one four
 * times as wide as it is tall fills the width and about a quarter of the height.
 */
const styles = StyleSheet.create({
  section: { alignItems: 'center', gap: 8 },
  logo: {
    width: 200,
    height: 200,
    borderWidth: 1,
    borderRadius: 14,
    borderColor: 'rgba(15,23,42,0.12)',
    // Receipts are white, whatever the theme.
    backgroundColor: 'white',
  },
  placeholder: { width: 150, height: 150 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  note: { fontFamily: fonts.medium, fontSize: 12, textAlign: 'center' },
  problem: { textAlign: 'center' },
});
