import { useAppSelector } from '../../state/store';
import { StoreList } from '../lists/StoreList';

export function OtherStoresScreen() {
  return (
    <StoreList
      title="Other Stores"
      stores={useAppSelector((state) => state.deriziZudire.storesImAssisting)}
      emptyText="You don't have any stores you're assisting with"
    />
  );
}
