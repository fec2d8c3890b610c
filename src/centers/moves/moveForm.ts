import type { RecordId } from '../../state/ids';
import { sameAsNumbers, sameAsTexts } from '../../state/ids';
import type { BusinessItem, StorageCenter } from '../../state/records';
import { centerWithId } from '../centerRecords';
import { picksAfterReload, toAfterFromPick } from './moveCenters';
import { type MoveLine, moveLineFor } from './moveLines';

export interface MoveForm {
  from: RecordId | null;
  to: RecordId | null;
  /** The chosen center was archived meanwhile, and has to be picked again. */
  fromGone: boolean;
  toGone: boolean;
  lines: MoveLine[];
  notes: string;
  /** What the service said of single lines, by their keys. */
  lineErrors: Record<string, string>;
  generalErrors: string[];
  /** What the last move did. */
  doneText: string | null;
}

export const EMPTY_MOVE: MoveForm = {
  from: null,
  to: null,
  fromGone: false,
  toGone: false,
  lines: [],
  notes: '',
  lineErrors: {},
  generalErrors: [],
  doneText: null,
};

/** What another screen has chosen for a new move; `openedAt` tells one request from the next. */
export interface MovePreset {
  fromStorageCenterId?: RecordId | null;
  businessItemId?: RecordId | null;
  openedAt?: number;
}

type Centers = readonly StorageCenter[];

/** The lines stay: they then count against the stock of the new source. */
export const withSource = (form: MoveForm, centers: Centers, from: RecordId): MoveForm => ({
  ...form,
  from,
  fromGone: false,
  to: toAfterFromPick(centers, from, form.to, form.toGone),
  lineErrors: {},
  generalErrors: [],
  doneText: null,
});

export const withDestination = (form: MoveForm, to: RecordId): MoveForm => ({
  ...form,
  to,
  toGone: false,
  generalErrors: [],
  doneText: null,
});

/** An item stands on one line at most. */
export function withItem(form: MoveForm, item: Parameters<typeof moveLineFor>[0]): MoveForm {
  const isThere = form.lines.some((line) =>
    sameAsNumbers(line.businessItemId, item.businessItemId),
  );
  return isThere ? form : { ...form, lines: [...form.lines, moveLineFor(item)], doneText: null };
}

export function withQuantity(form: MoveForm, key: string, quantity: string): MoveForm {
  const { [key]: _answered, ...lineErrors } = form.lineErrors;
  const lines = form.lines.map((line) => (line.key === key ? { ...line, quantity } : line));
  return { ...form, lines, lineErrors, doneText: null };
}

export const withoutLine = (form: MoveForm, key: string): MoveForm => ({
  ...form,
  lines: form.lines.filter((line) => line.key !== key),
});

/** Takes the chosen centers away that are no longer among the active ones. */
export function withFreshCenters(form: MoveForm, centers: Centers): MoveForm {
  const { from, to, fromGone, toGone } = picksAfterReload(centers, form.from, form.to);
  if (!fromGone && !toGone) return form;
  return {
    ...form,
    from,
    to,
    fromGone: form.fromGone || fromGone,
    toGone: form.toGone || toGone,
    lineErrors: fromGone ? {} : form.lineErrors,
    // The note under the select says it better than the refusal.
    generalErrors: [],
  };
}

/** The last move left its centers behind, and nothing has been said of the next one. */
const isDone = ({ doneText, lines, notes }: MoveForm): boolean =>
  doneText !== null && lines.length === 0 && !notes.trim();

/** A move from another center starts anew; one that is being put together for the same center goes on. */
export function withPreset(
  form: MoveForm,
  preset: MovePreset,
  centers: Centers,
  items: readonly BusinessItem[],
): MoveForm {
  const source = centerWithId(centers, preset.fromStorageCenterId);
  const goesOn = sameAsTexts(source?.storageCenterId, form.from) && !isDone(form);
  const sourced = source
    ? withSource(goesOn ? form : EMPTY_MOVE, centers, source.storageCenterId)
    : form;
  const item = items.find(({ businessItemId }) =>
    sameAsNumbers(businessItemId, preset.businessItemId),
  );
  return item ? withItem(sourced, item) : sourced;
}

/** Whether the form still holds some of what was sent: another move may have been begun since. */
export const isSameMove = (form: MoveForm, sent: MoveForm): boolean =>
  form.lines.some(({ key }) => sent.lines.some((line) => line.key === key));

/** What was sent leaves the form; lines added since then stay. */
export const afterMove = (form: MoveForm, sent: MoveForm, doneText: string): MoveForm => ({
  ...form,
  lines: form.lines.filter((line) => !sent.lines.some(({ key }) => key === line.key)),
  notes: form.notes === sent.notes ? '' : form.notes,
  doneText,
});
