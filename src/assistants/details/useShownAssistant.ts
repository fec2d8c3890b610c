import { sameAsTexts } from '../../state/ids';
import type { StoreAssistant } from '../../state/records';
import { useAppSelector } from '../../state/store';

/** The assistant as the store knows them now; the one the screen was opened with once they are gone. */
export const useShownAssistant = (opened: StoreAssistant): StoreAssistant =>
  useAppSelector((state) =>
    state.storeAssistants.assistants.find(({ storePersonnelId }) =>
      sameAsTexts(storePersonnelId, opened.storePersonnelId),
    ),
  ) ?? opened;
