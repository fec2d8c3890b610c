import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { User } from '../records/user';

interface AuthenticationState {
  user: User | null;
  /** As the boot found it. Requests take theirs from the token store, never from here. */
  accessToken: string | null;
}

const initialState: AuthenticationState = { user: null, accessToken: null };

export const authenticationSlice = createSlice({
  name: 'auth',
  initialState,
  reducers: {
    setUser(state, { payload }: PayloadAction<User | null>) {
      state.user = payload;
    },
    setAccessToken(state, { payload }: PayloadAction<string | null>) {
      state.accessToken = payload;
    },
    logoutUser: () => initialState,
  },
});

export const { setUser, setAccessToken, logoutUser } = authenticationSlice.actions;
