import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import {
  fonts,
  IconTile,
  KeyboardAwareDialog,
  SoftActionButton,
  SurfaceCard,
  useDoubleTapGuard,
  useGlass,
  ValueRows,
} from '../../ui';
import { type CompletionSummary, saleCompleteTitle } from './saleSummary';

interface Props {
  visible: boolean;
  /** The sale is on this phone and still has to be sent. */
  queued: boolean;
  summary: CompletionSummary | null;
  canPrint: boolean;
  printing: boolean;
  onPrint: () => void;
  onNewSale: () => void;
}

/** Tells how the sale went and what change to give. The way out is the next sale. */
export function SaleCompleteDialog(props: Props) {
  const { visible, queued, summary, canPrint, printing, onPrint, onNewSale } = props;
  const glass = useGlass();
  // The dialog may open under the thumb that pressed Complete Sale, and must be read first.
  const tapGuard = useDoubleTapGuard(visible);
  const muted = [styles.line, { color: glass.mutedFg }];
  return (
    <KeyboardAwareDialog visible={visible} dismissable={false}>
      <View style={[styles.content, tapGuard]}>
        {/* However long the names and large the letters, the way out stays in sight. */}
        <ScrollView style={styles.scroll} contentContainerStyle={styles.summary}>
          <View style={styles.head}>
            <IconTile
              icon={queued ? 'cloud-upload-outline' : 'check-bold'}
              color={queued ? glass.warningSoftFg : glass.successSoftFg}
            />
            <View style={styles.texts}>
              <Text accessibilityRole="header" style={[styles.title, { color: glass.titleColor }]}>
                {summary?.title ?? saleCompleteTitle(queued)}
              </Text>
              {summary?.codeLine ? <Text style={muted}>{summary.codeLine}</Text> : null}
              {summary?.note ? (
                <Text style={[muted, summary.isNoteProblem && { color: glass.dangerSoftFg }]}>
                  {summary.note}
                </Text>
              ) : null}
            </View>
          </View>
          <SurfaceCard style={styles.rows}>
            <ValueRows large rows={summary?.rows ?? []} />
          </SurfaceCard>
          {summary?.owesLine ? (
            <Text style={{ color: glass.titleColor }}>{summary.owesLine}</Text>
          ) : null}
          {canPrint ? null : (
            <Text style={muted}>To print receipts, install the Pembra Stores printing app.</Text>
          )}
        </ScrollView>
        <View style={styles.actions}>
          {canPrint ? (
            <SoftActionButton
              icon="printer-outline"
              label="Print receipt"
              variant="ghost"
              size="lg"
              busy={printing}
              onPress={onPrint}
              style={styles.action}
            />
          ) : null}
          <SoftActionButton
            icon="cart-plus"
            label="New sale"
            size="lg"
            onPress={onNewSale}
            style={styles.action}
          />
        </View>
      </View>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  // The kit puts a margin over a dialog's first child.
  content: { paddingHorizontal: 20, paddingBottom: 20, gap: 16, flexShrink: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  summary: { gap: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.heading, fontSize: 18 },
  line: { fontSize: 13, lineHeight: 18 },
  actions: { flexDirection: 'row', gap: 10 },
  action: { flex: 1, paddingHorizontal: 8 },
  rows: { marginBottom: 0, paddingVertical: 8 },
});
