import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BusinessItem, StockTransferLine, TaxProfile } from '../../state/records';
import {
  Field,
  FieldError,
  joined,
  Muted,
  PickField,
  quantityOrDash,
  Strong,
  SurfaceCard,
  TextField,
  tintedBorder,
  useGlass,
  useQuantityText,
} from '../../ui';
import { WarningLine } from '../sending/stepParts';
import { unitsDiffer } from '../transferableItems';
import { shortReasonLabel } from '../transferFigures';
import {
  CREATE_HERE,
  MAX_SHORT_NOTE,
  needsTaxChoice,
  parseReceived,
  type ReceiveLineProblems,
  shortOf,
  type TransferReceiveLine,
  taxCodeForNewItem,
} from './receiveLines';
import { CREATE_LABEL, type ReceivePickerKind, taxTypeText } from './receivePickers';

interface ReceiveLineCardProps {
  number: number;
  line: TransferReceiveLine;
  sent: StockTransferLine;
  /** The item of this store that takes the stock, once one is picked. */
  picked: BusinessItem | undefined;
  taxProfile: TaxProfile | null;
  /** Empty until the user has tried to accept. */
  problems: ReceiveLineProblems;
  /** What the service said of this line. */
  serverTexts: readonly string[];
  onReceived: (typed: string) => void;
  onNote: (typed: string) => void;
  onPick: (kind: ReceivePickerKind) => void;
}

/** What arrived of one line, where it goes, and why the rest is missing. */
export function ReceiveLineCard(props: ReceiveLineCardProps) {
  const { number, line, sent, problems, serverTexts, onReceived, onNote, onPick } = props;
  const glass = useGlass();
  const short = shortOf(line, sent.quantity);
  const isWrong = Object.keys(problems).length > 0 || serverTexts.length > 0;
  const sentText = `Sent: ${quantityOrDash(sent.quantity ?? 0)}`;
  return (
    <SurfaceCard
      style={[styles.card, isWrong && { borderColor: tintedBorder(glass.dangerSoftFg) }]}
    >
      <View>
        <Strong>{`${number}. ${sent.sourceName || 'Item'}`}</Strong>
        <Muted>
          {joined(sent.sourceSku, sent.sourceUnit ? `${sentText} ${sent.sourceUnit}` : sentText)}
        </Muted>
      </View>
      <TextField
        label="Received"
        placeholder="0"
        keyboardType="decimal-pad"
        inputMode="decimal"
        {...useQuantityText(line.received, onReceived)}
        error={problems.received}
        style={styles.field}
      />
      {parseReceived(line.received) === 0 ? (
        <Muted>Nothing lands in this store from this line.</Muted>
      ) : (
        <Destination {...props} />
      )}
      {short > 0 ? (
        <>
          <Field
            label="Why didn't it all arrive?"
            error={problems.shortReason}
            style={styles.field}
          >
            <PickField
              label="Why didn't it all arrive?"
              icon="help-circle-outline"
              title={shortReasonLabel(line.shortReason) ?? 'Pick a reason'}
              subtitle={`${quantityOrDash(short)} did not arrive`}
              empty={!line.shortReason}
              onPress={() => onPick('reason')}
            />
          </Field>
          <TextField
            label="Note"
            multiline
            maxLength={MAX_SHORT_NOTE}
            value={line.shortNote}
            onChangeText={onNote}
            error={problems.shortNote}
            style={styles.field}
          />
        </>
      ) : null}
      {serverTexts.map((text) => (
        <FieldError key={text}>{text}</FieldError>
      ))}
    </SurfaceCard>
  );
}

function Destination({ line, sent, picked, taxProfile, problems, onPick }: ReceiveLineCardProps) {
  const creates = line.destination === CREATE_HERE;
  const unit = picked?.businessItemMeasurementUnit;
  const choosesTax = needsTaxChoice(sent.sourceTaxCode, taxProfile);
  const taxCode = taxCodeForNewItem(line.newItemTaxCode, sent.sourceTaxCode, taxProfile);
  let hint: ReactNode = null;
  if (creates && !problems.destination) {
    const same = choosesTax ? 'price and unit' : 'price, unit and tax type';
    hint = <Muted>{`A new item "${sent.sourceName ?? ''}" with the same ${same}.`}</Muted>;
  } else if (unitsDiffer(sent.sourceUnit, unit)) {
    hint = (
      <WarningLine
        text={`Check the unit: it was sent in ${sent.sourceUnit}, and this item is in ${unit}.`}
      />
    );
  }
  return (
    <>
      <Field label="Item in this store" error={problems.destination} style={styles.field}>
        <PickField
          label="Item in this store"
          icon={creates ? 'plus-circle-outline' : 'package-variant-closed'}
          title={creates ? CREATE_LABEL : (picked?.businessItemName ?? 'Pick an item')}
          subtitle={picked && joined(picked.businessItemSku, unit)}
          empty={line.destination === null}
          onPress={() => onPick('item')}
        />
      </Field>
      {hint}
      {creates && choosesTax ? (
        <Field label="Tax type for the new item" style={styles.field}>
          <PickField
            label="Tax type for the new item"
            icon="percent-outline"
            title={taxCode ? taxTypeText(taxCode) : 'Pick a tax type'}
            empty={!taxCode}
            onPress={() => onPick('tax')}
          />
        </Field>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 12 },
  field: { marginBottom: 0 },
});
