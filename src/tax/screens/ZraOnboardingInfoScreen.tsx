/*
 * Explains smart invoices before anything is asked of the owner, and leads on to the list of
 * prerequisites. It reads and sends no store data: apart from the colours of the theme, all it
 * shows is fixed text. The owner leaves it forwards to the next step or back to where they came
 * from.
 */
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Caps,
  FormScreen,
  IconTile,
  Muted,
  SoftActionButton,
  Strong,
  SurfaceCard,
  useAppNavigation,
  useGlass,
} from '../../ui';
import { TitledTile } from '../TitledTile';

/**
 * Each text is also the React key of its line, so no two may be equal.
 */
const WHAT_THE_APP_DOES = [
  'Automatically submits every invoice to ZRA',
  'Retries if ZRA is temporarily unavailable',
  'Stores your official ZRA receipt numbers',
  'Maintains a full compliance audit log',
];

/** What smart invoices are, for an owner who hasn't asked for them yet. */
export function ZraOnboardingInfoScreen() {
  // Colours come from this hook during rendering, while the style sheet below is made once and
  // holds sizes and gaps only. A colour moved there would no longer follow the hook.
  const glass = useGlass();
  const navigation = useAppNavigation();
  // The forward button navigates without replacing this screen, so the way back from the
  // prerequisites leads here again. "Not now" does the same as the back arrow and records nothing
  // about the choice.
  return (
    <FormScreen title="ZRA Smart Invoice" onBackPress={() => navigation.goBack()}>
      <SurfaceCard style={styles.card}>
        <TitledTile icon="receipt-text-check-outline">
          <Strong style={styles.title}>ZRA Smart Invoice</Strong>
          <Muted>Real-time tax compliance</Muted>
        </TitledTile>
        <Caps style={styles.caption}>What is it?</Caps>
        <Muted color={glass.titleColor}>
          ZRA Smart Invoice is a government requirement for VAT-registered businesses in Zambia.
          Every sale you make must be submitted to ZRA in real time so they can verify your tax
          compliance.
        </Muted>
        <Caps style={styles.caption}>What Pembra Stores does for you</Caps>
        {WHAT_THE_APP_DOES.map((text) => (
          <View key={text} style={styles.line}>
            <IconTile icon="check" size={24} radius={12} iconSize={14} />
            <Muted color={glass.titleColor} style={styles.text}>
              {text}
            </Muted>
          </View>
        ))}
        <Caps color={glass.dangerSoftFg} style={styles.caption}>
          What you need to do first
        </Caps>
        <Muted color={glass.titleColor}>
          You must register with ZRA and obtain a Device Serial Number before we can connect your
          store. We'll walk you through what's needed.
        </Muted>
      </SurfaceCard>
      <SoftActionButton
        icon="arrow-right-circle-outline"
        label="I understand — show me the steps"
        size="lg"
        onPress={() => navigation.navigate('ZraPrerequisitesScreen')}
      />
      <Button textColor={glass.mutedFg} style={styles.later} onPress={() => navigation.goBack()}>
        Not now
      </Button>
    </FormScreen>
  );
}

/**
 * The flex on the text gives it the width left beside the icon, so that a long line wraps inside
 * the row instead of running out of it.
 */
const styles = StyleSheet.create({
  card: { gap: 8 },
  title: { fontSize: 18 },
  caption: { marginTop: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1 },
  later: { marginTop: 8 },
});
