import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

interface KeptTabProps {
  shown: boolean;
  /** Made before it is first shown. */
  early?: boolean;
  children: ReactNode;
}

/** One of several contents of a screen. Made when first shown, it keeps what it holds while another shows. */
export function KeptTab({ shown, early = false, children }: KeptTabProps) {
  const made = useRef(early);
  made.current ||= shown;
  return made.current ? <View style={shown ? styles.shown : styles.hidden}>{children}</View> : null;
}

const styles = StyleSheet.create({ shown: { flex: 1 }, hidden: { display: 'none' } });
