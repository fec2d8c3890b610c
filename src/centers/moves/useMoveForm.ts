import { useCallback, useEffect, useRef, useState } from 'react';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { counted } from '../../state/counted';
import type { CenterMove, StorageCenter } from '../../state/records';
import { draftsToWarnOf } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { judgeSent, useDraft, useSending } from '../../ui';
import { centerWithId } from '../centerRecords';
import { refusedText } from '../centerTexts';
import { firstMoveError, readMoveErrors } from './moveErrors';
import {
  afterMove,
  EMPTY_MOVE,
  isSameMove,
  type MoveForm,
  type MovePreset,
  withFreshCenters,
  withPreset,
} from './moveForm';
import { moveBody } from './moveLines';
import { useSourceItems } from './useSourceItems';

interface Settings {
  storeId: number;
  /** The active ones; the same list until they are read again. */
  centers: readonly StorageCenter[];
  preset: MovePreset | null;
  reloadCenters: () => Promise<unknown>;
  /** A move was made, or may have been: then there is none to give. */
  onMoved: (move: CenterMove | null) => void;
}

const NO_MOVE = { form: EMPTY_MOVE };

const countOf = ({ lines }: MoveForm) => counted(lines.length, 'item');

export function useMoveForm({ storeId, centers, preset, reloadCenters, onMoved }: Settings) {
  const { values, latest, change } = useDraft(`${draftsToWarnOf.move}${storeId}`, NO_MOVE);
  const { form } = values;
  const setForm = useCallback(
    (update: (current: MoveForm) => MoveForm) => {
      const current = latest().form;
      const next = update(current);
      if (next !== current) change({ form: next });
    },
    [latest, change],
  );
  const [sent, setSent] = useState(EMPTY_MOVE.lines);
  const source = useSourceItems(storeId, form.from, form.lines);
  const moving = useSending({
    things: form.lines.map((line) => `move:${storeId}:${form.from}:${line.businessItemId}`),
    inPlace: true,
  });

  useEffect(() => setForm((current) => withFreshCenters(current, centers)), [centers, setForm]);

  const applied = useRef<number>(undefined);
  useEffect(() => {
    if (!preset?.openedAt || preset.openedAt === applied.current || centers.length === 0) return;
    applied.current = preset.openedAt;
    const items = store.getState().businessItems.businessItems;
    setForm((current) => withPreset(current, preset, centers, items));
  }, [preset, centers, setForm]);

  const nameOf = (id: MoveForm['from']) => centerWithId(centers, id)?.storageCenterName;

  const send = () => {
    const sent = form;
    if (!sent.from || !sent.to) return;
    setSent(sent.lines);
    const body = moveBody(sent.from, sent.to, sent.notes, sent.lines);
    const fromName = nameOf(sent.from);
    const doneText = `Moved ${countOf(sent)} from ${fromName} to ${nameOf(sent.to) ?? 'the other center'}.`;
    setForm((current) => ({ ...current, generalErrors: [], lineErrors: {} }));

    void moving.run(() => StorageCenterService.createTransfer(storeId, body), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.transfer)),
      done: ({ data }) => {
        setForm((current) => afterMove(current, sent, doneText));
        onMoved(data?.transfer ?? null);
        void source.reload();
      },
      refused: async (answer) => {
        const found = readMoveErrors(answer, sent.lines.length, 'Could not move the stock.');
        if (!isSameMove(latest().form, sent))
          return `Nothing was moved from ${fromName}. ${firstMoveError(found, sent.lines)}`;
        if (answer.httpStatus === 403) {
          setForm((current) => ({ ...current, generalErrors: [refusedText(answer)] }));
        } else {
          const byKey = [...found.lineErrors].map(([at, text]) => [sent.lines[at]?.key, text]);
          setForm((current) => ({
            ...current,
            generalErrors: found.generalErrors,
            lineErrors: Object.fromEntries(byKey),
          }));
          void source.reload();
        }
        await reloadCenters();
        return null;
      },
      lost: { happened: 'The stock has been moved', look: 'look at the history' },
      lookAgain: () => {
        onMoved(null);
        return source.reload();
      },
      log: 'Failed to move stock',
    });
  };

  return { form, setForm, source, moving, sent, send, nameOf };
}
