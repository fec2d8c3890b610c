import { screen } from '../ui/navigation/routeEntry';
import { CompleteStoreAssistantInviteScreen } from './screens/CompleteStoreAssistantInviteScreen';
import { EditStoreAssistantPermissionsScreen } from './screens/EditStoreAssistantPermissionsScreen';
import { InviteStoreAssistantScreen } from './screens/InviteStoreAssistantScreen';
import { PendingStoreAssistantsScreen } from './screens/PendingStoreAssistantsScreen';
import { StoreAssistantDetailsScreen } from './screens/StoreAssistantDetailsScreen';

/** The screens over an open store. The list of assistants itself is one of the store menu's. */
export const assistantsRoutes = [
  screen('InviteStoreAssistantScreen', () => InviteStoreAssistantScreen),
  screen('CompleteStoreAssistantInviteScreen', () => CompleteStoreAssistantInviteScreen),
  screen('PendingStoreAssistantsScreen', () => PendingStoreAssistantsScreen),
  screen('StoreAssistantDetailsScreen', () => StoreAssistantDetailsScreen),
  screen('EditStoreAssistantPermissionsScreen', () => EditStoreAssistantPermissionsScreen),
];
