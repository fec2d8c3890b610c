import { StyleSheet } from 'react-native';

const field = {
  height: 50,
  borderRadius: 6,
  borderWidth: 1,
  borderColor: 'rgb(0, 95, 175)',
  marginTop: 10,
  paddingHorizontal: 14,
  boxShadow: '0px 1px 2px rgba(0, 0, 0, 0.12)',
} as const;

export const dropdownLightModeStyle = StyleSheet.create({
  dropdown: { ...field, backgroundColor: 'white' },
  placeholderStyle: { fontSize: 16, color: 'rgb(107, 114, 128)' },
  selectedTextStyle: { fontSize: 16, color: 'rgb(17, 24, 39)' },
  iconStyle: { width: 20, height: 20, tintColor: 'rgb(75, 85, 99)' },
  itemContainerStyle: { backgroundColor: 'rgb(250, 250, 251)' },
  itemTextStyle: { fontSize: 16, color: 'rgb(17, 24, 39)' },
  inputSearchStyle: { height: 40, color: 'rgb(17, 24, 39)', backgroundColor: 'white' },
});

export const dropdownDarkModeStyle: typeof dropdownLightModeStyle = StyleSheet.create({
  dropdown: { ...field, backgroundColor: 'rgb(22, 24, 31)' },
  placeholderStyle: { fontSize: 16, color: 'rgb(176, 180, 190)' },
  selectedTextStyle: { fontSize: 16, color: 'rgb(243, 244, 246)' },
  iconStyle: { width: 20, height: 20, tintColor: 'rgb(229, 231, 235)' },
  itemContainerStyle: { backgroundColor: 'rgb(38, 41, 50)' },
  itemTextStyle: { fontSize: 16, color: 'rgb(243, 244, 246)' },
  inputSearchStyle: { height: 40, color: 'rgb(243, 244, 246)', backgroundColor: 'rgb(62, 66, 77)' },
});

/** The fill of the chosen option in the open list. */
export const dropdownActiveColor = { light: '#ddd', dark: '#636262ff' };
