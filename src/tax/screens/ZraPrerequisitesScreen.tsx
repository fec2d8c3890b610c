/*
 * Walks the owner through what must be settled on the tax authority's portal before the
 * credentials can be entered. The steps are fixed text with the host names of the configured
 * addresses put in, drawn as numbered cards. One button goes on to the credentials form and the
 * other opens the portal; neither checks whether the steps have been done.
 */
import { openAddress } from '../../platform/links';
import { settings } from '../../platform/settings';
import {
  FormScreen,
  InfoBanner,
  Muted,
  SoftActionButton,
  Strong,
  useAppNavigation,
} from '../../ui';
import { NumberedStepCard } from '../request/NumberedStepCard';
import { say } from '../say';

/**
 * Shortens an address to what a reader needs: it drops a leading http or https scheme, in capitals
 * too, then cuts at the first slash, so a path such as "/a/b" goes while a port stays. Splitting
 * on a slash gives at least one piece even for an empty text, so the fallback is never taken at
 * run time.
 */
const hostOf = (address: string): string =>
  address.replace(/^https?:\/\//, '').split('/', 1)[0] ?? '';

/**
 * Built once when the module loads, so the settings must hold their addresses by then. The titles
 * serve as React keys and have to differ.
 */
const STEPS = [
  {
    title: 'Sign up on the Smart Invoice Taxpayer Portal',
    description: `Go to ${hostOf(settings.taxPortalUrl)} and sign up using your business TPIN. Create a password — you'll use it to log back in. If you don't have a TPIN, contact ZRA to register your business first.`,
  },
  {
    title: 'Download and complete the Commitment Form',
    description: `Download the Smart Invoice Commitment Form from the ZRA website (${hostOf(settings.taxWebSiteUrl)} → Smart Invoice Registration Guide) and fill it in with your business details.`,
  },
  {
    title: 'Apply for a VSDC device',
    description:
      'Log back in to the Smart Invoice portal, click “Apply”, choose VSDC as the Smart Invoice type, attach your signed Commitment Form, and press Send.',
  },
  {
    title: 'Get your Device Serial Number',
    description:
      "Once ZRA approves your application, click your profile icon next to the Apply button and open Device management. Note your Device Serial Number — you'll enter it on the next screen.",
  },
];

/** What a business settles with the tax authority itself before the app can be connected. */
export function ZraPrerequisitesScreen() {
  const navigation = useAppNavigation();
  // Reads the address at each press. A falsy result from openAddress means that nothing opened,
  // and the user is told, since the button would otherwise seem dead.
  const openPortal = async () => {
    if (!(await openAddress(settings.taxPortalUrl))) say('Could not open the portal.');
  };
  // The cards count from 1 while the array counts from 0, so the order of STEPS is the numbering
  // the user sees.
  return (
    <FormScreen title="Before You Continue" onBackPress={() => navigation.goBack()}>
      <Strong accessibilityRole="header" style={{ fontSize: 20 }}>
        Before you continue
      </Strong>
      <Muted style={{ marginTop: 4, marginBottom: 14 }}>
        Complete these steps on ZRA's own portal first. We'll connect your store once you have your
        credentials.
      </Muted>
      {STEPS.map((step, at) => (
        <NumberedStepCard key={step.title} index={at + 1} {...step} />
      ))}
      <InfoBanner icon="information-outline">
        Your 10-digit TPIN is the same number you use for all ZRA tax filings and returns.
      </InfoBanner>
      <SoftActionButton
        icon="check-circle-outline"
        label="I have my ZRA credentials"
        size="lg"
        onPress={() => navigation.navigate('ZraCredentialsScreen')}
      />
      <SoftActionButton
        icon="open-in-new"
        label="Go to Smart Invoice portal"
        size="lg"
        variant="ghost"
        onPress={() => void openPortal()}
        style={{ marginTop: 10 }}
      />
    </FormScreen>
  );
}
