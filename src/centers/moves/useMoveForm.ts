import { useEffect, useRef, useState } from 'react';
import { logFailure } from '../../platform/log';
import type { ApiEnvelope } from '../../server/envelope';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { counted } from '../../state/counted';
import type { CenterMove, StorageCenter } from '../../state/records';
import { store } from '../../state/store';
import { doneWhen, judgeOnceOnly, NOT_REACHED, useWrite } from '../../ui';
import { centerWithId } from '../centerRecords';
import { refusedText } from '../centerTexts';
import { readMoveErrors } from './moveErrors';
import {
  afterMove,
  EMPTY_MOVE,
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
  reloadCenters: () => Promise<void>;
  /** A move was made, or may have been: then there is none to give. */
  onMoved: (move: CenterMove | null) => void;
}

const countOf = ({ lines }: MoveForm) => counted(lines.length, 'item');

export function useMoveForm({ storeId, centers, preset, reloadCenters, onMoved }: Settings) {
  const [form, setForm] = useState(EMPTY_MOVE);
  const source = useSourceItems(storeId, form.from);
  const write = useWrite();

  useEffect(() => setForm((current) => withFreshCenters(current, centers)), [centers]);

  const applied = useRef<number>(undefined);
  useEffect(() => {
    if (!preset?.openedAt || preset.openedAt === applied.current || centers.length === 0) return;
    applied.current = preset.openedAt;
    const items = store.getState().businessItems.businessItems;
    setForm((current) => withPreset(current, preset, centers, items));
  }, [preset, centers]);

  const nameOf = (id: MoveForm['from']) => centerWithId(centers, id)?.storageCenterName;

  const send = () => {
    const sent = form;
    if (write.busy || !sent.from || !sent.to) return;
    const body = moveBody(sent.from, sent.to, sent.notes, sent.lines);
    const doneText = `Moved ${countOf(sent)} from ${nameOf(sent.from)} to ${nameOf(sent.to) ?? 'the other center'}.`;
    setForm((current) => ({ ...current, generalErrors: [], lineErrors: {} }));

    const finish = ({ data }: { data?: { transfer: CenterMove } | null }) => {
      setForm((current) => ({ ...afterMove(current, sent, doneText), generalErrors: [] }));
      onMoved(data?.transfer ?? null);
      void source.reload();
    };
    const refuse = async (answer: ApiEnvelope) => {
      if (answer.httpStatus === 403) {
        setForm((current) => ({ ...current, generalErrors: [refusedText(answer)] }));
      } else {
        const found = readMoveErrors(answer, sent.lines.length, 'Could not move the stock.');
        const byKey = [...found.lineErrors].map(([at, text]) => [sent.lines[at]?.key, text]);
        setForm((current) => ({
          ...current,
          generalErrors: found.generalErrors,
          lineErrors: Object.fromEntries(byKey),
        }));
        void source.reload();
        // An error page doesn't tell whether the move was made.
        if (judgeOnceOnly(answer) !== 'refused') onMoved(null);
      }
      await reloadCenters();
    };
    void write.run(() => StorageCenterService.createTransfer(storeId, body), {
      judge: doneWhen(({ success, data }) => success === true && Boolean(data?.transfer)),
      done: finish,
      late: finish,
      refused: refuse,
      unknown: (error) => {
        logFailure('Failed to move stock', error);
        setForm((current) => ({ ...current, generalErrors: [NOT_REACHED] }));
        // The move may have been made. Its history and what is left show the user whether it was.
        onMoved(null);
        void source.reload();
      },
    });
  };

  return { form, setForm, source, sending: write.busy, send, nameOf };
}
