import {
  ASSISTED_STORES_TITLE,
  EXCLUSIVE_STORES_EMPTY,
  isExclusiveAccount,
  storesToOpen,
} from '../../assistants/exclusiveAccess';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import { EmptyState, pictures, useAppNavigation } from '../../ui';

/** For whoever has no store of their own: the way to a first one, or to those that they assist. */
export function NoStores() {
  const navigation = useAppNavigation();
  const { loadUserStores } = useAppDataLoader();
  const assisted = useAppSelector((state) => state.deriziZudire.storesImAssisting);
  const isExclusive = isExclusiveAccount(assisted);
  return (
    <EmptyState
      filledBy={loadUserStores}
      picture={pictures.noStores}
      // On a short phone, floating buttons stand beside its text.
      style={{ paddingHorizontal: 52 }}
      {...(isExclusive || storesToOpen(assisted).length > 0
        ? {
            text: isExclusive ? EXCLUSIVE_STORES_EMPTY : "You don't have a store of your own yet.",
            button: {
              label: ASSISTED_STORES_TITLE,
              icon: 'storefront-outline',
              onPress: () => navigation.navigate('OtherStoresScreen'),
            },
          }
        : {
            title: "You don't have any stores",
            text: 'Create your first store to get started',
            button: {
              label: 'Create a new store',
              icon: 'plus',
              onPress: () => navigation.navigate('NewStoreScreen'),
            },
          })}
    />
  );
}
