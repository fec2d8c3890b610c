import { CommonActions } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import {
  Button,
  EmptyState,
  fonts,
  NOT_REACHED,
  readData,
  Screen,
  Spinner,
  SurfaceCard,
  useAppNavigation,
  useGlass,
  useReading,
  useRouteParams,
  useSending,
} from '../../../ui';
import {
  DeviceLinkingService,
  type DeviceLinkRequest,
} from '../../deviceLinks/DeviceLinkingService';
import { deviceKindText } from '../../deviceLinks/deviceRules';

export function ConfirmLinkDeviceScreen() {
  const { code } = useRouteParams('ConfirmLinkDeviceScreen');
  const { data: request, error } = useReading({
    question: code,
    read: async () => {
      const { errors: _, ...answer } = await DeviceLinkingService.getRequestInfo(code);
      return readData(answer, 'This code is invalid or has expired.');
    },
    failure: 'Could not read the link request',
  });

  return (
    <Screen>
      {error !== null ? (
        <Failure text={error} />
      ) : request ? (
        <RequestCard code={code} request={request} />
      ) : (
        <Spinner size="small" style={styles.fill} />
      )}
    </Screen>
  );
}

function Failure({ text }: { text: string }) {
  const navigation = useAppNavigation();
  return (
    <EmptyState
      text={text}
      button={{ label: 'Back', onPress: () => navigation.goBack() }}
      style={styles.fill}
    />
  );
}

function RequestCard({ code, request }: { code: string; request: DeviceLinkRequest }) {
  const glass = useGlass();
  const navigation = useAppNavigation();
  const approval = useSending({ inPlace: true });
  const rejection = useSending({ inPlace: true });
  const busy = approval.busy || rejection.busy;

  const approve = () =>
    approval.run(() => DeviceLinkingService.approve(code), {
      done: () => {
        if (!approval.inFocus()) return;
        // The scanner and this request have done their work: back leads home from the list.
        navigation.dispatch(({ routes: [home], ...state }) =>
          CommonActions.reset({
            ...state,
            routes: home ? [home, { name: 'LinkedDevicesScreen' }] : [],
            index: 1,
          }),
        );
      },
      refused: ({ message }) => message || 'Could not approve this request.',
      lost: { happened: 'The device has been linked', look: 'look at the linked devices' },
      log: 'Could not approve the link request',
    });

  const leave = () => void rejection.leave(navigation.goBack);
  const reject = () =>
    rejection.run(() => DeviceLinkingService.reject(code), {
      done: leave,
      refused: () => {
        leave();
        return null;
      },
      lost: NOT_REACHED,
      log: 'Could not reject the link request',
    });

  const problem = approval.problem ?? rejection.problem;
  if (problem) return <Failure text={problem.text} />;
  return (
    <SurfaceCard style={styles.card}>
      <Text accessibilityRole="header" style={[styles.title, { color: glass.titleColor }]}>
        Link this device?
      </Text>
      <Text style={[styles.name, { color: glass.titleColor }]}>{request.deviceName}</Text>
      <Text style={{ color: glass.mutedFg }}>{deviceKindText(request)}</Text>
      <Text style={{ color: glass.mutedFg }}>IP address: {request.ipAddress}</Text>
      <View style={styles.buttons}>
        <Button mode="outlined" disabled={busy} onPress={reject} style={styles.button}>
          Reject
        </Button>
        <Button
          mode="contained"
          disabled={busy}
          loading={approval.busy}
          onPress={approve}
          style={styles.button}
        >
          Approve
        </Button>
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: { width: '92%', maxWidth: 480, alignSelf: 'center', marginTop: 24, gap: 6 },
  title: { fontFamily: fonts.bold, fontSize: 15 },
  name: { fontFamily: fonts.heading, fontSize: 21, lineHeight: 30 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 16 },
  button: { flex: 1 },
});
