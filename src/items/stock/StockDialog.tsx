import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { StorageCenterSelect } from '../../centers/picker/StorageCenterSelect';
import type { useCenterPicker } from '../../centers/picker/useCenterPicker';
import {
  DialogBody,
  type IconName,
  IconTile,
  joined,
  KeyboardAwareDialog,
  Muted,
  ProblemDialog,
  pillTone,
  type Sending,
  Shut,
  SoftActionButton,
  Strong,
  useGlass,
} from '../../ui';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

interface StockDialogProps {
  title: string;
  icon: IconName;
  tone: 'success' | 'danger' | 'neutral';
  center: ReturnType<typeof useCenterPicker>;
  saving: Sending;
  /** Keeps the confirming button off. */
  blocked?: boolean;
  onConfirm: () => void;
  onClose: () => void;
  /** Stands above the choice of the storage center. */
  intro?: ReactNode;
  children: ReactNode;
}

/** The frame of every dialog that changes an item's stock, with the storage center that it changes it in. */
export function StockDialog(props: StockDialogProps) {
  const { title, icon, tone, center, saving, blocked = false, onConfirm, onClose } = props;
  const glass = useGlass();
  const { singularTitle } = useBusinessItemLabels();
  const color = tone === 'neutral' ? glass.primarySoftFg : pillTone(glass, tone).fg;
  return (
    <KeyboardAwareDialog visible onDismiss={onClose}>
      <View style={styles.head}>
        <IconTile icon={icon} color={color} />
        <View style={styles.titles}>
          <Strong accessibilityRole="header" style={styles.title}>
            {title}
          </Strong>
          <Muted numberOfLines={1}>
            {joined(singularTitle, center.otherCenter?.storageCenterName)}
          </Muted>
        </View>
      </View>
      <Shut when={saving.keepsUser}>
        <DialogBody contentContainerStyle={styles.body}>
          {props.intro}
          {center.showPicker ? (
            // The dialog tells of the change by its place, and has to show the same one until then.
            <Shut when={saving.busy && !saving.heldByEarlier}>
              <StorageCenterSelect label="Storage center" {...center} onChange={center.pick} />
            </Shut>
          ) : null}
          {props.children}
        </DialogBody>
        <View style={styles.buttons}>
          <SoftActionButton
            icon="close"
            label="Cancel"
            variant="ghost"
            onPress={onClose}
            style={styles.button}
          />
          <SoftActionButton
            icon="check"
            label={title}
            variant={tone === 'neutral' ? 'primary' : tone}
            busy={saving.busy}
            disabled={blocked || center.mustPick}
            onPress={onConfirm}
            style={styles.confirm}
          />
        </View>
      </Shut>
      <ProblemDialog problem={saving.problem} onClose={saving.closeProblem} />
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  // The dialog itself leaves room above its first part.
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 24,
    paddingBottom: 18,
  },
  titles: { flex: 1, gap: 2 },
  title: { fontSize: 19 },
  body: { paddingTop: 6, paddingBottom: 8 },
  buttons: { flexDirection: 'row', gap: 10, padding: 24, paddingTop: 12 },
  button: { flex: 2 },
  confirm: { flex: 3 },
});
