import { createSlice } from '@reduxjs/toolkit';
import type { User } from '../records/user';
import { fieldSetter } from '../reducers';

interface AuthenticationState {
  user: User | null;
  /** As the boot found it. Requests take theirs from the token store, never from here. */
  accessToken: string | null;
}

const initialState: AuthenticationState = { user: null, accessToken: null };
const set = fieldSetter<AuthenticationState>();

export const authenticationSlice = createSlice({
  name: 'auth',
  initialState,
  reducers: {
    setUser: set('user'),
    setAccessToken: set('accessToken'),
    logoutUser: () => initialState,
  },
});

export const { setUser, setAccessToken, logoutUser } = authenticationSlice.actions;
