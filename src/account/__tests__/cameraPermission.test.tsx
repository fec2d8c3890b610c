/*
 * Drives the scanning screen with a fake camera whose permission the tests change by hand. The
 * first test follows a refusal through the phone's settings and back; the second feeds scanned
 * codes to the camera view and counts which requests open. Both share one permission object, so a
 * change made in one test is still there in the next.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState, Linking, Text } from 'react-native';
import { useAppNavigation, useRouteParams } from '../../ui';
import { renderScreen } from '../../ui/testing/renderScreen';
import { ScanToLinkScreen } from '../screens/deviceLinks/ScanToLinkScreen';

const mockCamera = { granted: false, canAskAgain: true };
/**
 * Answers with a copy, so a later change to the permission does not alter an answer already given.
 */
const mockAsk = jest.fn(async () => ({ ...mockCamera }));
jest.mock('expo-camera', () => ({
  Camera: {
    getCameraPermissionsAsync: async () => ({ ...mockCamera }),
    // The arrow looks mockAsk up only when called, because jest lifts this factory above the
    // constants.
    requestCameraPermissionsAsync: () => mockAsk(),
  },
  CameraView: 'CameraView',
}));

test("once the camera was refused for good, the phone's settings open, and the camera shows on the way back", async () => {
  const onAppState = jest.spyOn(AppState, 'addEventListener');
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  renderScreen('ScanToLinkScreen', ScanToLinkScreen);
  await act(async () => {});
  const grant = async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Grant permission' }));
    await act(async () => {});
  };

  // The phone still asks; the user has just said no and wants no settings.
  mockAsk.mockImplementationOnce(async () => {
    // The refusal becomes final during this request. It could still be asked at the press, so the
    // settings must stay shut until the next press.
    mockCamera.canAskAgain = false;
    return { ...mockCamera };
  });
  await grant();
  expect(openSettings).not.toHaveBeenCalled();

  await grant();
  expect(openSettings).toHaveBeenCalledTimes(1);

  mockCamera.granted = true;
  // Calls the newest app state listener by hand, as the phone would when the user returns from the
  // settings.
  await act(async () => onAppState.mock.lastCall?.[1]('active'));
  expect(screen.getByText('Point at the QR shown on your computer')).toBeTruthy();
});

test('a code opens its request once for as long as it is in view, and the next code another one', async () => {
  mockCamera.granted = true;
  const asked: string[] = [];
  const Request = () => {
    // Runs at each drawing of the request, so one code can be noted several times; the Set at the
    // end drops the repeats.
    asked.push(useRouteParams('ConfirmLinkDeviceScreen').code);
    return <Text onPress={useAppNavigation().goBack}>Back</Text>;
  };
  renderScreen('ScanToLinkScreen', ScanToLinkScreen, undefined, [
    {
      name: 'ConfirmLinkDeviceScreen',
      getComponent: () => Request,
      options: { headerShown: false },
    },
  ]);
  await act(async () => {});
  const scan = (code: string) =>
    act(async () =>
      screen
        .UNSAFE_getByType('CameraView' as never)
        .props.onBarcodeScanned({ data: JSON.stringify({ type: 'pembra-device-link', code }) }),
    );
  const goBack = () => act(async () => fireEvent.press(screen.getByText('Back')));
  await scan('old');
  await scan('old');
  await goBack();
  // The code never left the view, so going back must not open its request again.
  await scan('old');
  expect(screen.queryByText('Back')).toBeNull();
  await scan('new');
  expect(screen.getByText('Back')).toBeTruthy();
  expect([...new Set(asked)]).toEqual(['old', 'new']);
});
