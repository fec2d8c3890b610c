import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import { StoreList } from '../lists/StoreList';

export function OtherStoresScreen() {
  return (
    <StoreList
      title="Other Stores"
      filledBy={useAppDataLoader().loadUserStoresAsAssistant}
      stores={useAppSelector((state) => state.deriziZudire.storesImAssisting)}
      emptyText="You don't have any stores you're assisting with"
    />
  );
}
