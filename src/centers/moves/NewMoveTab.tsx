/*
 * Decides whether stock can be moved at all and shows either the form or the reason why not.
 * moveFormView picks the view from the loaded centers, the error and the connection, while the
 * offline and retry banners stand above whatever it picks. The remaining props pass through to
 * MoveStockForm untouched.
 */
import type { CenterMove, StorageCenter } from '../../state/records';
import {
  column,
  FormScrollView,
  InfoBanner,
  RetryBanner,
  Spinner,
  useNetworkStatus,
} from '../../ui';
import { useStorageCenterRights } from '../centerRights';
import { MoveStockForm } from './MoveStockForm';
import { moveFormView } from './moveCenters';
import type { MovePreset } from './moveForm';

/**
 * For users who may create centers; the others get the text below, which sends them to the store
 * owner.
 */
const ADD_A_SECOND =
  'Add a second storage center to move stock between them. Open Storage Centers and tap New storage center.';
const ASK_FOR_A_SECOND =
  'Stock moves between two storage centers, and this store has only one. Ask the store owner to add a second.';
const MOVING_NEEDS_INTERNET = "You're offline. Moving stock needs the internet.";

interface NewMoveTabProps {
  storeId: number;
  /** The active centers; null until they are loaded. */
  centers: readonly StorageCenter[] | null;
  error: string | null;
  preset: MovePreset | null;
  reloadCenters: () => Promise<unknown>;
  onMoved: (move: CenterMove | null) => void;
}

/** The move form, or what keeps it from showing. */
export function NewMoveTab({ centers, error, reloadCenters, ...form }: NewMoveTabProps) {
  const { isOffline } = useNetworkStatus();
  const { create: mayCreate } = useStorageCenterRights();
  // Loaded centers go before an error or a lost connection, so a failed reload leaves a form in
  // place under the banner. With 2 active centers the view is "form", with 1 or 0 "add-second".
  // The 0 for centers not yet loaded isn't looked at, because loaded is false then.
  const view = moveFormView({
    loaded: centers !== null,
    failed: error !== null,
    isOffline,
    activeCenters: centers?.length ?? 0,
  });
  // The "error" and "offline" views draw nothing of their own, as the banners already tell of
  // them. Offline there is no retry. The extra check of centers tells TypeScript that they aren't
  // null in the form.
  return (
    <FormScrollView contentContainerStyle={[column, { paddingTop: 8, paddingBottom: 32 }]}>
      {isOffline ? <InfoBanner icon="wifi-off">{MOVING_NEEDS_INTERNET}</InfoBanner> : null}
      <RetryBanner error={error} onRetry={isOffline ? undefined : () => void reloadCenters()} />
      {view === 'loading' ? <Spinner /> : null}
      {view === 'add-second' ? (
        <InfoBanner icon="warehouse">{mayCreate ? ADD_A_SECOND : ASK_FOR_A_SECOND}</InfoBanner>
      ) : null}
      {view === 'form' && centers ? (
        <MoveStockForm centers={centers} reloadCenters={reloadCenters} {...form} />
      ) : null}
    </FormScrollView>
  );
}
