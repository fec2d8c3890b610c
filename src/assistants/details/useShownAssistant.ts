import { sameAsTexts } from '../../state/ids';
import type { StoreAssistant } from '../../state/records';
import { type RootState, useAppSelector } from '../../state/store';

export const findAssistant =
  (opened: StoreAssistant) =>
  ({ storeAssistants }: RootState): StoreAssistant | undefined =>
    storeAssistants.assistants.find(({ storePersonnelId }) =>
      sameAsTexts(storePersonnelId, opened.storePersonnelId),
    );

/** The assistant as the store knows them now; the one the screen was opened with once they are gone. */
export const useShownAssistant = (opened: StoreAssistant): StoreAssistant =>
  useAppSelector(findAssistant(opened)) ?? opened;
