import { StyleSheet } from 'react-native';

/** Centres the title and the text of the dialogs that report how a save ended. */
export const loginScreenStyles = StyleSheet.create({
  title: { textAlign: 'center' },
  description: { textAlign: 'center' },
});
