import { UpdateAvailableStrip } from '../../appUpdate/UpdateAvailableStrip';
import { useOpenStore } from '../../state/openStore';
import { EmptyState, pictures, Screen, useStoreMenu } from '../../ui';
import { StoreHomeHeader } from '../StoreHomeHeader';

/** The first screen of an open store. */
export function HomeScreen() {
  const store = useOpenStore();
  const { openMenu } = useStoreMenu();
  return (
    <Screen>
      <StoreHomeHeader />
      <UpdateAvailableStrip style={{ marginHorizontal: 16 }} />
      <EmptyState
        picture={pictures.store}
        title={store?.storeName}
        text={store?.storeDescription}
        button={{ label: 'Open the menu', icon: 'menu', onPress: openMenu }}
        style={{ flex: 1 }}
      />
    </Screen>
  );
}
