import { Vibration } from 'react-native';

/** Devices without a vibrator stay still. */
export const vibrate = (ms: number): void => Vibration.vibrate(ms);
