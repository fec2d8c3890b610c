/*
 * Lists the integrations on offer to the open store and opens the detail screen of the one
 * pressed. The records come from the app's state, while the hook tells how their reading goes and
 * starts it again. Only the key travels to the detail screen, which finds the record in the same
 * state.
 */
import { RefreshControl, ScrollView } from 'react-native';
import { useOpenStoreId } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  column,
  EmptyState,
  InfoBanner,
  RetryBanner,
  Screen,
  Spinner,
  useAppNavigation,
  useRoomUnderList,
  useStoreMenu,
} from '../../ui';
import { IntegrationListItem } from '../integrations/IntegrationListItem';
import { useIntegrationsList } from '../integrations/useIntegrationsList';

/** The outside systems that the store can be linked to. */
export function IntegrationsScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const integrations = useAppSelector((state) => state.integrations.integrations);
  // The first load takes the whole body, but a failure counts only while the list is empty:
  // integrations that are already there stay on screen without a retry banner.
  const { isFirstLoad, hasFailed, refreshing, refresh } = useIntegrationsList(useOpenStoreId());
  const paddingBottom = useRoomUnderList(0);

  // The header's action, the pull gesture and the retry banner share one refresh. During the first
  // load only the header's action is there, as the scroll view isn't drawn yet.
  return (
    <Screen
      title="Integrations"
      onMenuPress={openMenu}
      actions={[{ icon: 'refresh', label: 'Refresh', onPress: refresh }]}
    >
      {isFirstLoad ? (
        <Spinner style={{ flex: 1 }} />
      ) : (
        <ScrollView
          contentContainerStyle={[column, { paddingTop: 8, paddingBottom }]}
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
        >
          <InfoBanner icon="power-plug-outline">
            Connect this store to the systems you already use. Once linked, Pembra Stores keeps them
            up to date as you sell, buy and move stock.
          </InfoBanner>
          {integrations.length > 0 ? null : hasFailed ? (
            <RetryBanner error="Could not load integrations." onRetry={refresh} />
          ) : (
            <EmptyState
              title="No integrations available"
              text="There is nothing to connect to for this store yet."
            />
          )}
          {integrations.map((integration) => (
            <IntegrationListItem
              key={integration.key}
              integration={integration}
              onPress={() =>
                navigation.navigate('IntegrationDetailScreen', { integrationKey: integration.key })
              }
            />
          ))}
        </ScrollView>
      )}
    </Screen>
  );
}
