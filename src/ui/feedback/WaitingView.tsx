import { StyleSheet, View } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { AppLogo } from '../brand/AppLogo';
import { Button } from '../buttons/Button';
import { GridBackground } from '../surfaces/GridBackground';
import { Spinner } from './Spinner';

export const appBootingScreenStyles = StyleSheet.create({
  container: { flex: 1, flexDirection: 'column', alignItems: 'center', justifyContent: 'center' },
  pembraLogo: { width: 150, height: 150 },
});

type Props = {
  /** What is going on, over a spinner. */
  waitingFor?: string;
  /** Set once it has failed: takes the place of the spinner and offers another try. */
  problem?: {
    title: string;
    text?: string;
    onRetry: () => void;
    otherWay?: { label: string; onPress: () => void };
  } | null;
};

/** Fills the screen while the app prepares something the user has to wait for. */
export function WaitingView({ waitingFor, problem }: Props) {
  const { colors } = useTheme();
  return (
    <View style={[appBootingScreenStyles.container, { backgroundColor: colors.background }]}>
      <GridBackground />
      <AppLogo style={appBootingScreenStyles.pembraLogo} />
      {problem ? (
        <View style={styles.texts} accessibilityLiveRegion="polite">
          <Text variant="titleMedium" style={styles.text}>
            {problem.title}
          </Text>
          {problem.text ? (
            <Text variant="titleSmall" style={styles.text}>
              {problem.text}
            </Text>
          ) : null}
          <Button mode="contained" icon="refresh" onPress={problem.onRetry}>
            Try again
          </Button>
          {problem.otherWay ? (
            <Button onPress={problem.otherWay.onPress} style={styles.otherWay}>
              {problem.otherWay.label}
            </Button>
          ) : null}
        </View>
      ) : (
        <View style={styles.texts}>
          <Text variant="titleMedium" style={styles.text}>
            {waitingFor}
          </Text>
          <Spinner />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { alignItems: 'center', paddingHorizontal: 32, marginTop: 30 },
  text: { textAlign: 'center', marginBottom: 30 },
  otherWay: { marginTop: 12 },
});
