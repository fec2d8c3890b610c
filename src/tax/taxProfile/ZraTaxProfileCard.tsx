/*
 * Shows a store's registration, levies and permitted tax types, or a note that nothing is set, and
 * lets the user change them in a dialog. The card reads the saved profile from its props, whereas
 * the dialog works on the choice held by the form hook, so unsaved edits don't show in the card.
 * The hook also supplies the sending state, the error and the notice, which this component hands
 * on to the dialog.
 */
import { StyleSheet, View } from 'react-native';
import type { RecordId } from '../../state/ids';
import type { TaxProfile } from '../../state/records';
import {
  Badge,
  Caps,
  ConfirmDialog,
  InfoBanner,
  Muted,
  SectionTitle,
  SoftActionButton,
  Strong,
  SurfaceCard,
  ValueRows,
} from '../../ui';
import { TaxProfileFields } from './TaxProfileFields';
import { leviesText, registrationLabel } from './taxProfileRules';
import { useTaxProfileForm } from './useTaxProfileForm';

interface ZraTaxProfileCardProps {
  storeId: RecordId;
  /**
   * With null the card shows the note, and its button says 'Set' instead of 'Change'.
   */
  taxProfile: TaxProfile | null;
  /**
   * Hides the button alone; the values and a warning stay visible.
   */
  readOnly?: boolean;
}

/** What the store is registered for, and so which tax types its items may use. */
export function ZraTaxProfileCard({
  storeId,
  taxProfile,
  readOnly = false,
}: ZraTaxProfileCardProps) {
  // The button that opens the dialog is off while a save is busy, and the dialog's Save is off
  // while the form is outdated.
  const form = useTaxProfileForm(storeId, taxProfile);
  return (
    <>
      <SectionTitle style={{ marginTop: 8 }}>Tax profile</SectionTitle>
      <SurfaceCard style={styles.card}>
        {taxProfile ? <ProfileValues profile={taxProfile} /> : <NotSet />}
        {readOnly ? null : (
          <SoftActionButton
            icon="pencil-outline"
            label={taxProfile ? 'Change' : 'Set'}
            size="sm"
            disabled={form.sending.busy}
            onPress={form.open}
            style={styles.button}
          />
        )}
      </SurfaceCard>
      {taxProfile?.warning ? (
        <InfoBanner icon="alert-outline" variant="danger">
          {taxProfile.warning}
        </InfoBanner>
      ) : null}
      <ConfirmDialog
        visible={form.isOpen}
        title="Tax profile"
        confirmLabel="Save"
        sending={form.sending}
        disabled={form.isOutdated}
        onConfirm={form.save}
        onCancel={form.close}
      >
        <TaxProfileFields value={form.choice} onChange={form.change} error={form.error} />
        <View style={{ marginTop: 12 }}>{form.notice}</View>
      </ConfirmDialog>
    </>
  );
}

function NotSet() {
  return (
    <>
      <Strong>Not set — all tax types allowed.</Strong>
      <Muted style={styles.note}>
        ZRA refuses a tax code your TPIN is not registered for. Tell us what you are registered for
        so items only offer the codes ZRA accepts.
      </Muted>
    </>
  );
}

function ProfileValues({ profile }: { profile: TaxProfile }) {
  // A profile without a code list gets an empty one, so the heading stands without badges. With
  // the codes A and B and B as default, the badges read 'A' and 'B · default'.
  const { allowedTaxCodes = [], defaultTaxCode } = profile;
  return (
    <>
      <ValueRows
        rows={[
          { label: 'Registration', value: registrationLabel(profile.registration) },
          { label: 'Levies', value: leviesText(profile) },
        ]}
      />
      <Caps>Tax types your items may use</Caps>
      <View style={styles.codes}>
        {allowedTaxCodes.map((code) => (
          <Badge
            key={code}
            variant={code === defaultTaxCode ? 'default' : 'muted'}
            label={code === defaultTaxCode ? `${code} · default` : code}
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  note: { fontSize: 12.5, lineHeight: 18 },
  codes: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  button: { alignSelf: 'flex-start', marginTop: 8 },
});
