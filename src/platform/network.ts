import NetInfo from '@react-native-community/netinfo';

// The app asks its own service whether it can be reached; no third party's address is polled for it.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** Reports whether the phone is on a network (null: not known), now and on every change. */
export function onNetworkReport(listener: (connected: boolean | null) => void): () => void {
  return NetInfo.addEventListener((state) => listener(state.isConnected));
}
