/*
 * Lets the user put together a move of stock between two centers and send it. useMoveForm owns the
 * form, the reading of the source's stock and the sending; this component turns input into new
 * forms through the with… functions. Each render checks the lines against the source's stock, and
 * the first problem found blocks the button and is named under it. The outcome comes back in the
 * form as done text, general errors or line errors, and is brought into view.
 */
import { useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RecordId } from '../../state/ids';
import type { CenterMove, StorageCenter } from '../../state/records';
import {
  Icon,
  InfoBanner,
  Muted,
  NotesField,
  ProblemDialog,
  RetryBanner,
  RevealContext,
  Shut,
  SoftActionButton,
  useGlass,
  useNetworkStatus,
} from '../../ui';
import { StorageCenterSelect } from '../picker/StorageCenterSelect';
import { CENTER_ARCHIVED_NOTE } from '../picker/useCenterPicker';
import { MoveItemPicker } from './MoveItemPicker';
import { MoveLineCard } from './MoveLineCard';
import {
  type MovePreset,
  withDestination,
  withItem,
  withoutLine,
  withQuantity,
  withSource,
} from './moveForm';
import { MAX_MOVE_LINES, MAX_MOVE_NOTES, moveLineProblem, moveProblem } from './moveLines';
import { useMoveForm } from './useMoveForm';

/**
 * Stands both on the add button and as the reason why the move can't be sent yet.
 */
const READING = 'Reading what is there…';

interface MoveStockFormProps {
  storeId: number;
  centers: readonly StorageCenter[];
  preset: MovePreset | null;
  reloadCenters: () => Promise<unknown>;
  onMoved: (move: CenterMove | null) => void;
}

export function MoveStockForm(props: MoveStockFormProps) {
  const { centers } = props;
  const glass = useGlass();
  const { isOffline } = useNetworkStatus();
  // A card is shut when its line object is itself in sent, so lines must be passed on uncopied. A
  // line added while a move is under way isn't in sent and stays open.
  const { form, setForm, source, moving, sent, send, nameOf } = useMoveForm(props);
  // This alone doesn't show the picker: the source's items have to be known as well.
  const [picking, setPicking] = useState(false);
  const { from, to, lines, doneText, generalErrors } = form;
  // Until a source is chosen there is no name, and the label of the select stands in.
  const sourceName = nameOf(from) ?? 'From';

  // Worked out once per render, so that the cards and the button judge by the same stock and the
  // same problem.
  const checked = lines.map((line) => {
    const available = source.stockOf(line);
    return { line, available, problem: moveLineProblem(available, line.quantity) };
  });
  const wrong = checked.find(({ problem }) => problem);
  // Null means the stock isn't known, which is different from a stock of 0.
  const isUnread = checked.some(({ available }) => available === null);
  // The order matters: first the centers and the number of lines, then the first wrong line by
  // name, last the stock still unknown. Without a wrong line the middle part is undefined and ??
  // goes on. If the second of two lines, Rice, is the only wrong one, the text starts with "Rice:
  // ". A failed reading gives its own error in place of the waiting text.
  const problem =
    moveProblem(from, to, lines.length) ??
    (wrong && `${wrong.line.name}: ${wrong.problem}`) ??
    (isUnread ? (source.error ?? READING) : null);

  // It stands above the lines, and the button that was pressed under them.
  const outcome = useRef<View>(null);
  const reveal = useContext(RevealContext);
  // Runs after the banners are drawn, and the ref is read only when reveal calls the function.
  // Typing a quantity keeps the same generalErrors array, so it doesn't bring old errors into view
  // again. Adding an item or changing a quantity clears doneText, so the same words after a second
  // move count as a change.
  useEffect(() => {
    if (doneText || generalErrors.length > 0) reveal(() => outcome.current);
  }, [doneText, generalErrors, reveal]);

  // Changes are made from the current form, not the one of this render, because an answer may have
  // changed it in between. On a card the service's error goes before the local check, and
  // withQuantity drops it once that line is edited. A line with a blank quantity shows no local
  // error, though its problem can still block the button.
  return (
    <>
      <StorageCenterSelect
        label="From"
        centers={centers}
        value={from}
        onChange={({ storageCenterId }) =>
          setForm((current) => withSource(current, centers, storageCenterId))
        }
        note={form.fromGone ? CENTER_ARCHIVED_NOTE : null}
      />
      <View style={styles.arrow}>
        <Icon name="arrow-down" size={20} color={glass.mutedFg} />
      </View>
      <StorageCenterSelect
        label="To"
        centers={centers}
        disabledId={from}
        value={to}
        onChange={({ storageCenterId }) =>
          setForm((current) => withDestination(current, storageCenterId))
        }
        note={form.toGone ? CENTER_ARCHIVED_NOTE : null}
      />
      <View ref={outcome}>
        {doneText ? <InfoBanner icon="check">{doneText}</InfoBanner> : null}
        {generalErrors.map((error) => (
          <InfoBanner key={error} icon="alert-circle-outline" variant="danger">
            {error}
          </InfoBanner>
        ))}
      </View>
      <RetryBanner error={source.error} onRetry={() => void source.reload()} />
      {checked.map(({ line, available, problem: lineProblem }) => (
        // What is on its way leaves the form with the answer.
        <Shut key={line.key} when={moving.busy && sent.includes(line)}>
          <MoveLineCard
            line={line}
            sourceName={sourceName}
            available={available}
            error={form.lineErrors[line.key] ?? (line.quantity.trim() ? lineProblem : null)}
            onQuantity={(typed) => setForm((current) => withQuantity(current, line.key, typed))}
            onRemove={() => setForm((current) => withoutLine(current, line.key))}
          />
        </Shut>
      ))}
      <AddItemButton
        from={from}
        reading={source.reading}
        isKnown={source.items !== null}
        lineCount={lines.length}
        onPress={() => setPicking(true)}
      />
      <NotesField
        value={form.notes}
        maxLength={MAX_MOVE_NOTES}
        placeholder="e.g. Weekly top-up for the shop"
        onChangeText={(notes) => setForm((current) => ({ ...current, notes }))}
      />
      <Muted style={styles.note}>
        A move changes nothing the business owns, so it is not sent to ZRA, Odoo or Manager.
      </Muted>
      <SoftActionButton
        icon="transfer-right"
        size="lg"
        label={moving.busy ? 'Moving…' : 'Move stock'}
        busy={moving.busy}
        disabled={isOffline || source.reading || Boolean(problem)}
        onPress={send}
      />
      {problem && lines.length > 0 && !moving.busy ? (
        <Muted style={styles.problem}>{problem}</Muted>
      ) : null}
      <ProblemDialog problem={moving.problem} onClose={moving.closeProblem} />
      {picking && source.items ? (
        <MoveItemPicker
          sourceName={sourceName}
          items={source.items}
          hasMore={source.hasMore}
          lines={lines}
          onPick={(item) => {
            setPicking(false);
            // No item leaves the form as it is, and so does one already on a line, by the check in
            // withItem.
            if (item) setForm((current) => withItem(current, item));
          }}
          onClose={() => setPicking(false)}
        />
      ) : null}
    </>
  );
}

interface AddItemButtonProps {
  from: RecordId | null;
  reading: boolean;
  /** Whether the app knows what is there. */
  isKnown: boolean;
  /**
   * Counts the lines in the form, whether or not they have a quantity.
   */
  lineCount: number;
  onPress: () => void;
}

function AddItemButton({ from, reading, isKnown, lineCount, onPress }: AddItemButtonProps) {
  // The limit is kept here, by disabling the button: withItem doesn't count the lines.
  const isFull = lineCount >= MAX_MOVE_LINES;
  const label = isFull ? `${MAX_MOVE_LINES} items is the most` : 'Add item';
  // After a failed reading the button isn't waiting any more, but it stays disabled while isKnown
  // is false.
  return (
    <>
      <SoftActionButton
        icon="plus"
        variant="ghost"
        label={reading ? READING : label}
        disabled={from === null || reading || !isKnown || isFull}
        onPress={onPress}
      />
      <Muted style={styles.hint}>
        {from === null
          ? 'Pick where the stock comes from first.'
          : 'Search by name, SKU or barcode.'}
      </Muted>
    </>
  );
}

const styles = StyleSheet.create({
  arrow: { alignItems: 'center', marginVertical: -6 },
  hint: { fontSize: 12, textAlign: 'center', marginTop: 4, marginBottom: 16 },
  note: { marginBottom: 16 },
  problem: { textAlign: 'center', marginTop: 8 },
});
