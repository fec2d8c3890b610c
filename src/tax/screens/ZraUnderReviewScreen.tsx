/*
 * Confirms that a request has been sent and tells what follows, in fixed text that reads no
 * status. The credentials form puts this screen in its own place after a successful request, and
 * the one button here leads to the store's dashboard.
 */
import { StyleSheet } from 'react-native';
import {
  FormScreen,
  IconTile,
  InfoBanner,
  Muted,
  SectionTitle,
  SoftActionButton,
  Strong,
  SurfaceCard,
  useAppNavigation,
} from '../../ui';
import { NumberedStepCard } from '../request/NumberedStepCard';

/**
 * The position gives each card its number, 1 to 3, and the text is its React key, so the order
 * counts and no two texts may be equal.
 */
const NEXT_STEPS = [
  'Our team will verify your ZRA credentials with the ZRA portal.',
  "We'll provision a Smart Invoice connection for your store on our servers.",
  "You'll be notified once your store is approved and active.",
];

/** Tells what happens after a request. The way on is the store's own first screen. */
export function ZraUnderReviewScreen() {
  const navigation = useAppNavigation();
  // No back action is passed to the frame, as the form that led here is gone. The button resets
  // the navigation to a single route, so the steps before the request can't be reached by going
  // back from the dashboard.
  return (
    <FormScreen title="Request Submitted">
      <SurfaceCard style={styles.card}>
        <IconTile icon="clock-time-four-outline" size={72} radius={22} iconSize={36} />
        <Strong accessibilityRole="header" style={styles.title}>
          Request Submitted
        </Strong>
        <Muted style={styles.text}>
          Your ZRA Smart Invoice request is under review by the Pembra Stores team.
        </Muted>
      </SurfaceCard>
      <SectionTitle>What happens next?</SectionTitle>
      {NEXT_STEPS.map((description, at) => (
        <NumberedStepCard key={description} index={at + 1} description={description} />
      ))}
      <InfoBanner icon="alert-circle-outline">
        Smart invoicing is not active yet. Your sales will be recorded normally until your request
        is approved.
      </InfoBanner>
      <SoftActionButton
        icon="home-outline"
        label="Back to Store Dashboard"
        size="lg"
        onPress={() => navigation.reset({ index: 0, routes: [{ name: 'StoreDashboard' }] })}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  title: { fontSize: 20, marginTop: 6 },
  text: { textAlign: 'center' },
});
