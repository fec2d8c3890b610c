import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import { StoreList } from '../lists/StoreList';

export function ArchivedStoresScreen() {
  const stores = useAppSelector((state) => state.deriziZudire.stores);
  return (
    <StoreList
      title="Archived Stores"
      filledBy={useAppDataLoader().loadUserStores}
      stores={stores.filter(({ storeStatus }) => storeStatus === 'archived')}
      emptyText="You don't have any archived stores"
    />
  );
}
