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

interface DropdownColors {
  field: string;
  placeholder: string;
  text: string;
  icon: string;
  option: string;
  search: string;
}

const dropdownStyle = (colors: DropdownColors) =>
  StyleSheet.create({
    dropdown: { ...field, backgroundColor: colors.field },
    placeholderStyle: { fontSize: 16, color: colors.placeholder },
    selectedTextStyle: { fontSize: 16, color: colors.text },
    iconStyle: { width: 20, height: 20, tintColor: colors.icon },
    itemContainerStyle: { backgroundColor: colors.option },
    itemTextStyle: { fontSize: 16, color: colors.text },
    inputSearchStyle: { height: 40, backgroundColor: colors.search },
  });

export const dropdownLightModeStyle = dropdownStyle({
  field: 'white',
  placeholder: 'rgb(107, 114, 128)',
  text: 'rgb(17, 24, 39)',
  icon: 'rgb(75, 85, 99)',
  option: 'rgb(250, 250, 251)',
  search: 'white',
});

export const dropdownDarkModeStyle = dropdownStyle({
  field: 'rgb(22, 24, 31)',
  placeholder: 'rgb(176, 180, 190)',
  text: 'rgb(243, 244, 246)',
  icon: 'rgb(229, 231, 235)',
  option: 'rgb(38, 41, 50)',
  search: 'rgb(62, 66, 77)',
});

/** The fill of the chosen option in the open list. */
export const dropdownActiveColor = { light: '#ddd', dark: '#636262ff' };
