import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { APP_BOOTING_STATE, type AppState } from '../appStates';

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

export const appSlice = createSlice({
  name: 'app',
  initialState,
  reducers: {
    setAppState(state, { payload }: PayloadAction<AppState>) {
      state.appState = payload;
    },
    setAppInitialRoute(state, { payload }: PayloadAction<string>) {
      state.appInitialRoute = payload;
    },
    setSessionEndedMessage(state, { payload }: PayloadAction<string | null>) {
      state.sessionEndedMessage = payload;
    },
  },
});

export const { setAppState, setAppInitialRoute, setSessionEndedMessage } = appSlice.actions;
