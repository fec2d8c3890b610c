import { StackActions, useNavigation, usePreventRemove } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import { Text } from 'react-native-paper';
import { type ApiEnvelope, apiErrorText } from '../../../server/envelope';
import type { ImportAnswer } from '../../../server/services/payloads';
import { counted } from '../../../state/counted';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { endDraft } from '../../../state/slices/draftsSlice';
import { store } from '../../../state/store';
import { MessageDialog } from '../../dialogs/MessageDialog';
import { ProblemDialog } from '../../dialogs/ProblemDialog';
import { Shut } from '../../feedback/Shut';
import { useSending } from '../../feedback/useSending';
import { recordThing } from '../../forms/recordKind';
import { useGlass } from '../../theme';
import { SheetReviewScreen } from '../review/SheetReviewScreen';
import { useReviewedRows } from '../review/useReviewedRows';
import { ContactRowCard } from './ContactRowCard';
import {
  type ContactColumns,
  type ContactRow,
  countContactRows,
  isContactRowValid,
} from './contactRowRules';

interface ContactReviewScreenProps {
  /** "customer": all of the screen's texts are made from it. */
  noun: string;
  columns: ContactColumns;
  checkedRows: ContactRow[];
  /** Holds what is done to the rows. */
  draft: string;
  /** Each gives a new list, with every row it leaves alone as the same object. */
  edit: (rows: ContactRow[], rowId: string, field: string, text: string) => ContactRow[];
  remove: (rows: ContactRow[], rowId: string) => ContactRow[];
  applyErrors: (rows: ContactRow[], errors: unknown) => { rows: ContactRow[]; general: string[] };
  send: (storeId: RecordId, rows: ContactRow[]) => Promise<ApiEnvelope<ImportAnswer>>;
  /** Reads the subject's list anew after an import. */
  reload: (storeId: RecordId) => Promise<unknown>;
}

const lengthOf = (list: unknown) => (Array.isArray(list) ? list.length : 0);

/** "3 customers imported, 1 updated". */
export const importedMessage = (data: ImportAnswer | null | undefined, noun: string): string =>
  `${counted(lengthOf(data?.created), noun)} imported, ${lengthOf(data?.updated)} updated`;

/** The same name as the record's own form holds while it saves. */
const contactThing = (
  noun: string,
  storeId: RecordId | undefined,
  { code, columns: [name] }: ContactColumns,
  row: ContactRow,
) =>
  recordThing(
    noun,
    storeId,
    row.action === 'update' ? String(row[code]) : null,
    name ? String(row[name.field] ?? '') : '',
  );

/** Reviews the customers or suppliers of a file and imports them, all or none. */
export function ContactReviewScreen({
  noun,
  columns,
  checkedRows,
  draft,
  edit,
  remove,
  applyErrors,
  send,
  reload,
}: ContactReviewScreenProps) {
  const navigation = useNavigation();
  const glass = useGlass();
  const storeId = useOpenStore()?.storeId;
  const { rows, setRows, change } = useReviewedRows(
    draft,
    () => checkedRows,
    (before, { rowId = '', ...cell }) =>
      cell.field === undefined ? remove(before, rowId) : edit(before, rowId, cell.field, cell.text),
  );
  const [result, setResult] = useState<{ message: string; reloadFailed: boolean } | null>(null);
  const things = useMemo(
    () => rows.map((row) => contactThing(noun, storeId, columns, row)),
    [noun, storeId, columns, rows],
  );
  const { busy, keepsUser, run, problem, closeProblem } = useSending({ things, inPlace: true });
  usePreventRemove(keepsUser, () => {});

  const counts = useMemo(() => countContactRows(rows), [rows]);
  const nouns = `${noun}s`;
  const title = `${nouns.charAt(0).toUpperCase()}${nouns.slice(1)}`;
  const locked = busy || result !== null;

  const renderRow = useCallback(
    (row: ContactRow, position: number) => (
      <ContactRowCard row={row} position={position} columns={columns} onChange={change} />
    ),
    [columns, change],
  );

  const handleImport = () => {
    if (storeId === undefined || locked) return;
    void run(() => send(storeId, rows), {
      done: ({ message, data }) => {
        store.dispatch(endDraft(draft));
        setResult({ message: message || importedMessage(data, noun), reloadFailed: false });
        reload(storeId).catch(() =>
          setResult((shown) => shown && { ...shown, reloadFailed: true }),
        );
      },
      refused: (answer) => {
        const marked = applyErrors(rows, answer.errors);
        setRows(marked.rows);
        const anyMarked = marked.rows.some((row, index) => row !== rows[index]);
        const text = anyMarked
          ? 'Nothing was imported. Fix the rows marked in red, then import again.'
          : apiErrorText(answer, 'Nothing was imported. Please try again.');
        return { title: 'Import failed', text: marked.general.join(' ') || text };
      },
      lost: { happened: `Your ${nouns} have been imported`, look: `look at your ${nouns}` },
      lookAgain: () => reload(storeId),
      log: `Could not import the ${nouns}`,
    });
  };

  const updates = rows.some(({ action }) => action === 'update');
  return (
    <>
      <Shut when={locked}>
        <SheetReviewScreen
          title={`Review ${title}`}
          noun={noun}
          rows={rows}
          counts={counts}
          isInvalid={(row) => !isContactRowValid(row)}
          renderRow={renderRow}
          importing={busy}
          onImport={handleImport}
          backDisabled={keepsUser}
          summary={
            <Text style={{ color: glass.mutedFg }}>
              Fix the fields in red, or remove the row. Nothing is saved until you import.
              {updates ? ` On a ${noun} you update, a blank field clears that detail.` : ''}
            </Text>
          }
        />
      </Shut>
      <ProblemDialog problem={problem} onClose={closeProblem} />
      <MessageDialog
        visible={result !== null}
        icon="check-circle"
        title="Import complete"
        text={[
          result?.message,
          result?.reloadFailed &&
            `Your ${nouns} were saved, but the list did not refresh. Press Refresh on the ${title} screen.`,
        ]
          .filter(Boolean)
          .join('\n\n')}
        closeLabel={`Back to ${nouns}`}
        onClose={() => navigation.dispatch(StackActions.popToTop())}
      />
    </>
  );
}
