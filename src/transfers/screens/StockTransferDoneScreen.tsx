import { StyleSheet, View } from 'react-native';
import { useOpenStoreId } from '../../state/openStore';
import {
  FormScreen,
  Icon,
  InfoBanner,
  Muted,
  quantityOrDash,
  RecordLine,
  SoftActionButton,
  Strong,
  useAppNavigation,
  useGlass,
  useHardwareBack,
} from '../../ui';
import { resetDraft, useTransferDraft } from '../sending/transferDraft';
import { useStep } from '../sending/useStep';
import { isAsDrafted } from '../sending/whatWasSent';
import { sentText } from '../transferTexts';

/** A transfer is on its way. */
export function StockTransferDoneScreen() {
  const glass = useGlass();
  const navigation = useAppNavigation();
  const storeId = useOpenStoreId();
  const draft = useTransferDraft();
  const { result, destination } = draft;
  const startAnew = () => {
    resetDraft(storeId || null);
    navigation.popToTop();
  };
  useHardwareBack(startAnew);
  useStep(result !== null);
  return (
    <FormScreen title="Stock Transfer" onBackPress={startAnew}>
      <View style={styles.top}>
        <View style={[styles.badge, { backgroundColor: glass.successSoftBg }]}>
          <Icon name="check-bold" size={40} color={glass.successSoftFg} />
        </View>
        <Strong accessibilityRole="header" style={styles.title}>
          Sent
        </Strong>
        {result ? <Muted style={styles.text}>{sentText(result, destination)}</Muted> : null}
      </View>
      {result && !isAsDrafted(draft) ? (
        <>
          <InfoBanner icon="information-outline">
            This transfer had already been sent before your last changes. This is what was sent:
          </InfoBanner>
          {result.lines.map((line) => (
            <RecordLine
              key={line.stockTransferItemId}
              name={line.sourceName}
              lastFact={line.sourceSku ?? undefined}
              total={[quantityOrDash(line.quantity), line.sourceUnit].filter(Boolean).join(' ')}
            />
          ))}
        </>
      ) : null}
      {result ? (
        <SoftActionButton
          icon="file-document-outline"
          label="View transfer"
          size="lg"
          style={styles.button}
          onPress={() =>
            navigation.navigate('StockTransferDetailScreen', {
              stockTransferId: result.stockTransferId,
            })
          }
        />
      ) : null}
      <SoftActionButton
        icon="plus"
        label="New transfer"
        size="lg"
        variant="ghost"
        onPress={startAnew}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  top: { alignItems: 'center', gap: 10, paddingVertical: 24 },
  badge: {
    width: 84,
    height: 84,
    borderRadius: 42,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { fontSize: 24 },
  text: { textAlign: 'center', maxWidth: 420 },
  button: { marginBottom: 10 },
});
