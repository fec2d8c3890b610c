import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

/** What the screens of this folder are opened with: they all show the active store, or lists. */
type StoresRouteParams = {
  MainDashboard: undefined;
  NewStoreScreen: undefined;
  EditStoreScreen: undefined;
  ArchiveStoreScreen: undefined;
  OtherStoresScreen: undefined;
  ArchivedStoresScreen: undefined;
  StoreBootingScreen: undefined;
};

export const useStoresNavigation = () =>
  useNavigation<NativeStackNavigationProp<StoresRouteParams>>();
