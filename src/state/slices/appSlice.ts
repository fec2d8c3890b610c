import { createSlice } from '@reduxjs/toolkit';
import { APP_BOOTING_STATE, type AppState } from '../appStates';
import { fieldSetter } from '../reducers';

interface AppSliceState {
  appState: AppState;
  /** Opened first when the screen set changes, if the new set has it. */
  appInitialRoute: string;
  /** Shown by the sign-in screen after a forced sign-out. */
  sessionEndedMessage: string | null;
}

const initialState: AppSliceState = {
  appState: APP_BOOTING_STATE,
  appInitialRoute: 'AppBootingScreen',
  sessionEndedMessage: null,
};
const set = fieldSetter<AppSliceState>();

export const appSlice = createSlice({
  name: 'app',
  initialState,
  reducers: {
    setAppState: set('appState'),
    setAppInitialRoute: set('appInitialRoute'),
    setSessionEndedMessage: set('sessionEndedMessage'),
  },
});

export const { setAppState, setAppInitialRoute, setSessionEndedMessage } = appSlice.actions;
