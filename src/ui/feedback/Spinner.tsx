import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useTheme } from 'react-native-paper';

export function Spinner(props: ActivityIndicatorProps) {
  const { colors } = useTheme();
  return (
    <ActivityIndicator
      size="large"
      color={colors.primary}
      accessibilityLabel="Loading"
      {...props}
    />
  );
}
