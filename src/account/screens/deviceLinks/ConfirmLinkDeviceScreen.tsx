import { CommonActions } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Text } from 'react-native-paper';
import {
  doneWhen,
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
  useWrite,
} from '../../../ui';
import {
  DeviceLinkingService,
  type DeviceLinkRequest,
} from '../../deviceLinks/DeviceLinkingService';
import { deviceKindText } from '../../deviceLinks/deviceRules';

export function ConfirmLinkDeviceScreen() {
  const navigation = useAppNavigation();
  const { code } = useRouteParams('ConfirmLinkDeviceScreen');
  const { data: request, error: unreadable } = useReading({
    question: code,
    read: async () => {
      const { success, data, message } = await DeviceLinkingService.getRequestInfo(code);
      return readData({ success, data, message }, 'This code is invalid or has expired.');
    },
    failure: 'Could not read the link request',
  });
  const [refusal, setRefusal] = useState<string | null>(null);
  const error = refusal ?? unreadable;

  return (
    <Screen>
      {error !== null ? (
        <EmptyState
          text={error}
          button={{ label: 'Back', onPress: () => navigation.goBack() }}
          style={styles.fill}
        />
      ) : request ? (
        <RequestCard code={code} request={request} onError={setRefusal} />
      ) : (
        <Spinner size="small" style={styles.fill} />
      )}
    </Screen>
  );
}

type CardProps = {
  code: string;
  request: DeviceLinkRequest;
  onError: (text: string) => void;
};

function RequestCard({ code, request, onError }: CardProps) {
  const glass = useGlass();
  const navigation = useAppNavigation();
  const approval = useWrite();
  const rejection = useWrite();
  const busy = approval.busy || rejection.busy;

  const approve = () =>
    approval.run(() => DeviceLinkingService.approve(code), {
      judge: doneWhen(({ success }) => success === true),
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
      refused: ({ message }) => onError(message || 'Could not approve this request.'),
      unknown: () => onError(NOT_REACHED),
    });

  const leave = () => {
    if (rejection.inFocus()) navigation.goBack();
  };
  const reject = () =>
    rejection.run(() => DeviceLinkingService.reject(code), {
      done: leave,
      refused: leave,
      unknown: leave,
    });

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
