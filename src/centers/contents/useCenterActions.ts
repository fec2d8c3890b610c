/*
 * Combines the network state, the state of the center and the user's rights into plain flags for
 * the screen. Being offline, having no center yet or an archived one turns them all off, whatever
 * the rights say.
 */
import type { StorageCenter } from '../../state/records';
import { useNetworkStatus } from '../../ui';
import { isArchivedCenter, isPrimaryCenter } from '../centerRecords';
import { useStorageCenterRights } from '../centerRights';

export interface CenterActions {
  add: boolean;
  remove: boolean;
  move: boolean;
  any: boolean;
}

/** What the user may do with a center's stock now. */
export function useCenterActions(center: StorageCenter | null): CenterActions {
  const { isOffline } = useNetworkStatus();
  const rights = useStorageCenterRights();
  const mayAct = center !== null && !isArchivedCenter(center) && !isOffline;
  // Rights to stock can differ between the primary center and the others, so they are looked up by
  // kind. Moving has one right for both.
  const stock = rights.stockIn(isPrimaryCenter(center));
  const add = mayAct && stock.add;
  const remove = mayAct && stock.remove;
  const move = mayAct && rights.move;
  return { add, remove, move, any: add || remove || move };
}
