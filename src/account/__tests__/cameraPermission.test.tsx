import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState, Linking } from 'react-native';
import { renderScreen } from '../../ui/testing/renderScreen';
import { ScanToLinkScreen } from '../screens/deviceLinks/ScanToLinkScreen';

const mockCamera = { granted: false, canAskAgain: true };
const mockAsk = jest.fn(async () => ({ ...mockCamera }));
jest.mock('expo-camera', () => ({
  Camera: {
    getCameraPermissionsAsync: async () => ({ ...mockCamera }),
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
    mockCamera.canAskAgain = false;
    return { ...mockCamera };
  });
  await grant();
  expect(openSettings).not.toHaveBeenCalled();

  await grant();
  expect(openSettings).toHaveBeenCalledTimes(1);

  mockCamera.granted = true;
  await act(async () => onAppState.mock.lastCall?.[1]('active'));
  expect(screen.getByText('Point at the QR shown on your computer')).toBeTruthy();
});
