/*
 * Draws one report as a card that folds open to its options and a generate button. The parent owns
 * both the open state and the choices: taps go up through onToggle and choose, and come back as
 * props. Which options appear depends mainly on the flags of the report definition, so a new
 * report usually needs only flags, not changes here. Pressing the button asks the parent for a
 * request at that moment and runs it through useSending, which also supplies the busy state.
 */
import { StyleSheet, View } from 'react-native';
import { centerLabel, isPrimaryCenter } from '../../centers/centerRecords';
import type { ApiEnvelope } from '../../server/envelope';
import type { ReportAnswer } from '../../server/services/payloads';
import type { StorageCenter } from '../../state/records';
import {
  ACCOUNTING_SYNC_FILTER_LABEL,
  ACCOUNTING_SYNC_FILTERS,
} from '../../tax/accountingSyncFilter';
import {
  Icon,
  IconTile,
  Muted,
  Pressable,
  reportOutcomes,
  SoftActionButton,
  Strong,
  SwitchRow,
  useGlass,
  useSending,
  withOpacity,
} from '../../ui';
import { OptionChips } from './OptionChips';
import { PeriodChoice } from './PeriodChoice';
import type { ReportChoices } from './reportRequest';
import type { ReportDefinition } from './reports';
import {
  LEAVE_OUT_UNMOVED_LABEL,
  periodCenterChoices,
  selectedPeriodCenterId,
} from './stockReportOptions';

/**
 * These props are passed on untouched from the card to ReportOptions, and from there to
 * StockOfNow. The accounting choice comes as its own prop because the parent decides on it; the
 * definition's supportsAccountingSync isn't read here.
 */
interface ReportOptionsProps {
  report: ReportDefinition;
  choices: ReportChoices;
  choose: (changes: Partial<ReportChoices>) => void;
  centers: readonly StorageCenter[];
  showsAccountingSync: boolean;
}

/**
 * The card doesn't remember whether it is open, so a parent can keep one card open at a time or
 * several.
 */
interface ReportCardProps extends ReportOptionsProps {
  expanded: boolean;
  onToggle: () => void;
  /** What has it made; nothing where the user was told that it can't be. */
  getRequest: () => (() => Promise<ApiEnvelope<ReportAnswer>>) | undefined;
}

/** A report that opens to show its options and the button that has it made. */
export function ReportCard({ expanded, onToggle, getRequest, ...options }: ReportCardProps) {
  const glass = useGlass();
  const { label, icon } = options.report;
  // The busy state reaches only the generate button; the head of the card can still be pressed to
  // fold it while a report is being made.
  const { busy, run } = useSending();

  const generate = () => {
    // Asked for on each press rather than during rendering, so the request is built from the
    // choices as they stand then. Without one there is nothing to run and no further message,
    // since the user has already been told why.
    const send = getRequest();
    if (!send) return;
    void run(send, reportOutcomes('Could not make the report'));
  };

  return (
    <View
      style={[
        styles.card,
        { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        expanded && { borderWidth: 1.5, borderColor: withOpacity(glass.primarySoftFg, 0.6) },
      ]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityState={{ expanded }}
        onPress={onToggle}
        style={({ pressed }) => [styles.head, pressed && styles.pressed]}
      >
        <IconTile icon={icon} size={44} />
        <Strong style={styles.label}>{label}</Strong>
        <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={24} color={glass.mutedFg} />
      </Pressable>
      {expanded ? (
        <View style={[styles.body, { borderTopColor: glass.divider }]}>
          <ReportOptions {...options} />
          <SoftActionButton
            size="lg"
            icon="cog-play-outline"
            label="Generate Report"
            busy={busy}
            onPress={generate}
          />
        </View>
      ) : null}
    </View>
  );
}

/**
 * Shows the options in a fixed order. A report with storageCenterOptions gets StockOfNow in place
 * of the period, matching reportBody, which sends no days for it. The export format is offered for
 * every report.
 */
function ReportOptions(props: ReportOptionsProps) {
  const { report, choices, choose, centers, showsAccountingSync } = props;
  // An empty list hides the choice of center altogether, so the chips below can count on at least
  // one center.
  const periodCenters = periodCenterChoices(report, centers);
  return (
    <>
      {report.supportsReportType ? (
        <OptionChips
          label="Report Type"
          options={[
            { value: 'summarized', label: 'Summarized' },
            { value: 'detailed', label: 'Detailed' },
          ]}
          value={choices.reportType}
          onChange={(reportType) => choose({ reportType })}
        />
      ) : null}
      {showsAccountingSync ? (
        <OptionChips
          label={ACCOUNTING_SYNC_FILTER_LABEL}
          options={ACCOUNTING_SYNC_FILTERS}
          value={choices.accountingSync}
          onChange={(accountingSync) => choose({ accountingSync })}
        />
      ) : null}
      {report.storageCenterOptions ? <StockOfNow {...props} /> : null}
      {periodCenters.length > 0 ? (
        <OptionChips
          label="Storage Center"
          options={periodCenters.map((center) => ({
            value: String(center.storageCenterId),
            label: centerLabel(center),
          }))}
          value={selectedPeriodCenterId(periodCenters, choices.periodCenterId) ?? ''}
          onChange={(id) => {
            // The primary center is stored as null rather than by its id, so the choice means "the
            // primary one" and not a fixed center. With primary 4, tapping "4" stores null and
            // tapping "7" stores the number 7. Chip values are text, hence the conversions both
            // ways. If no center is primary, the comparison is with "undefined", which matches no
            // numeric id, and the tapped id is stored.
            const primary = periodCenters.find(isPrimaryCenter);
            const isPrimary = String(primary?.storageCenterId) === id;
            choose({ periodCenterId: isPrimary ? null : Number(id) });
          }}
        />
      ) : null}
      {report.storageCenterOptions ? null : <PeriodChoice choices={choices} choose={choose} />}
      {report.leaveOutUnmovedOption ? (
        <View style={styles.switch}>
          <SwitchRow
            title={LEAVE_OUT_UNMOVED_LABEL}
            value={choices.leaveOutUnmoved}
            onValueChange={(leaveOutUnmoved) => choose({ leaveOutUnmoved })}
          />
        </View>
      ) : null}
      <OptionChips
        label="Export Format"
        options={[
          { value: 'pdf', label: 'PDF' },
          { value: 'excel', label: 'Excel' },
        ]}
        value={choices.format}
        onChange={(format) => choose({ format })}
      />
    </>
  );
}

/**
 * Unlike the center of a period report, null here means all centers, and the chosen id is stored
 * as it is instead of being turned into a number. The two choices live in separate fields,
 * storageCenterId and periodCenterId, so one doesn't overwrite the other.
 */
const StockOfNow = ({ choices, choose, centers }: ReportOptionsProps) => (
  <>
    <OptionChips
      label="Storage Center"
      options={[
        { value: null, label: 'All centers' },
        ...centers.map((center) => ({
          value: center.storageCenterId,
          label: centerLabel(center),
        })),
      ]}
      value={choices.storageCenterId}
      onChange={(storageCenterId) => choose({ storageCenterId })}
    />
    <OptionChips
      label="Items"
      options={[
        { value: true, label: 'Only items with stock' },
        { value: false, label: 'Every item' },
      ]}
      value={choices.onlyInStock}
      onChange={(onlyInStock) => choose({ onlyInStock })}
    />
    <Muted style={styles.note}>Stock as it is now, valued at cost price.</Muted>
  </>
);

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 18, marginBottom: 10, overflow: 'hidden' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  pressed: { opacity: 0.85 },
  label: { flex: 1 },
  body: { borderTopWidth: 1, padding: 14 },
  note: { marginBottom: 14 },
  switch: { marginBottom: 14 },
});
