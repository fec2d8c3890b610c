import { StackActions, useNavigation, usePreventRemove } from '@react-navigation/native';
import { useCallback, useMemo, useRef, useState } from 'react';
import { Text } from 'react-native-paper';
import { systemAlert } from '../../../platform/alert';
import { logFailure } from '../../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../../server/envelope';
import type { ImportAnswer } from '../../../server/services/payloads';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { MessageDialog } from '../../dialogs/MessageDialog';
import { useWrite } from '../../feedback/useWrite';
import { doneWhen } from '../../feedback/writeOutcomes';
import { useGlass } from '../../theme';
import { SheetReviewScreen } from '../review/SheetReviewScreen';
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
  checkedRows: ContactRow[] | undefined;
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
export function importedMessage(data: ImportAnswer | null | undefined, noun: string): string {
  const created = lengthOf(data?.created);
  return `${created} ${noun}${created === 1 ? '' : 's'} imported, ${lengthOf(data?.updated)} updated`;
}

/** Reviews the customers or suppliers of a file and imports them, all or none. */
export function ContactReviewScreen({
  noun,
  columns,
  checkedRows,
  edit,
  remove,
  applyErrors,
  send,
  reload,
}: ContactReviewScreenProps) {
  const navigation = useNavigation();
  const glass = useGlass();
  const storeId = useOpenStore()?.storeId;
  const [rows, setRows] = useState(checkedRows ?? []);
  const [result, setResult] = useState<{ message: string; reloadFailed: boolean } | null>(null);
  const { busy, run } = useWrite();
  usePreventRemove(busy, () => {});

  const counts = useMemo(() => countContactRows(rows), [rows]);
  const nouns = `${noun}s`;
  const title = `${nouns.charAt(0).toUpperCase()}${nouns.slice(1)}`;
  const locked = busy || result !== null;

  // The cards keep one change function for good, so that a keystroke redraws one card.
  const rules = useRef({ edit, remove });
  rules.current = { edit, remove };
  const change = useCallback(
    (rowId: string, field: string, text: string) =>
      setRows((before) => rules.current.edit(before, rowId, field, text)),
    [],
  );
  const drop = useCallback(
    (rowId: string) => setRows((before) => rules.current.remove(before, rowId)),
    [],
  );
  const renderRow = useCallback(
    (row: ContactRow, position: number) => (
      <ContactRowCard
        row={row}
        position={position}
        columns={columns}
        locked={locked}
        onChange={change}
        onRemove={drop}
      />
    ),
    [columns, locked, change, drop],
  );

  const failed = (message: string) => void systemAlert({ title: 'Import failed', message });

  const handleImport = () => {
    if (storeId === undefined || locked) return;
    const finish = ({ message, data }: ApiEnvelope<ImportAnswer>) => {
      setResult({ message: message || importedMessage(data, noun), reloadFailed: false });
      reload(storeId).catch(() => setResult((shown) => shown && { ...shown, reloadFailed: true }));
    };
    void run(() => send(storeId, rows), {
      judge: doneWhen(({ success }) => success === true),
      done: finish,
      // Many rows take long on a slow line. Whoever still waits here mustn't import them again.
      late: finish,
      refused: (answer) => {
        const marked = applyErrors(rows, answer.errors);
        setRows(marked.rows);
        if (marked.general.length > 0) failed(marked.general.join(' '));
        else if (marked.rows.some((row, index) => row !== rows[index])) {
          failed('Nothing was imported. Fix the rows marked in red, then import again.');
        } else failed(apiErrorText(answer, 'Nothing was imported. Please try again.'));
      },
      unknown: (error) => {
        logFailure('Import error', error);
        failed(
          `The connection dropped during the import. Look at your ${nouns} before you try again, in case it went through.`,
        );
      },
    });
  };

  const updates = rows.some(({ action }) => action === 'update');
  return (
    <>
      <SheetReviewScreen
        title={`Review ${title}`}
        noun={noun}
        rows={rows}
        counts={counts}
        isInvalid={(row) => !isContactRowValid(row)}
        renderRow={renderRow}
        importing={busy}
        mayImport={!locked}
        onImport={handleImport}
        backDisabled={busy}
        summary={
          <Text style={{ color: glass.mutedFg }}>
            Fix the fields in red, or remove the row. Nothing is saved until you import.
            {updates ? ` On a ${noun} you update, a blank field clears that detail.` : ''}
          </Text>
        }
      />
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
