import { screen } from '../ui/navigation/routeEntry';
import { IntegrationDetailScreen } from './screens/IntegrationDetailScreen';
import { ZraCredentialsScreen } from './screens/ZraCredentialsScreen';
import { ZraOnboardingInfoScreen } from './screens/ZraOnboardingInfoScreen';
import { ZraPrerequisitesScreen } from './screens/ZraPrerequisitesScreen';
import { ZraSmartInvoiceScreen } from './screens/ZraSmartInvoiceScreen';
import { ZraSyncLogScreen } from './screens/ZraSyncLogScreen';
import { ZraTaxInvoiceScreen } from './screens/ZraTaxInvoiceScreen';
import { ZraUnderReviewScreen } from './screens/ZraUnderReviewScreen';

/** The screens over an open store. The status and the integrations are in the store's menu. */
export const taxRoutes = [
  screen('ZraSmartInvoiceScreen', () => ZraSmartInvoiceScreen),
  screen('ZraOnboardingInfoScreen', () => ZraOnboardingInfoScreen),
  screen('ZraPrerequisitesScreen', () => ZraPrerequisitesScreen),
  screen('ZraCredentialsScreen', () => ZraCredentialsScreen),
  screen('ZraUnderReviewScreen', () => ZraUnderReviewScreen),
  screen('ZraSyncLogScreen', () => ZraSyncLogScreen),
  screen('ZraTaxInvoiceScreen', () => ZraTaxInvoiceScreen),
  screen('IntegrationDetailScreen', () => IntegrationDetailScreen),
];
