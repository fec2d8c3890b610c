import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, View, type ViewProps } from 'react-native';

/*
 * Browsers make room for the keyboard themselves. The phone's own way would bring a quarter of a
 * megabyte of animation code into the page, and work at its start.
 */

export type KeyboardAwareScrollViewRef = ScrollView;

interface KeyboardAwareScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  bottomOffset?: number;
}

export const KeyboardAwareScrollView = ({
  bottomOffset: _,
  ...scroll
}: KeyboardAwareScrollViewProps) => <ScrollView {...scroll} />;

export const KeyboardProvider = ({ children }: { children: ReactNode }) => children;

export const KeyboardStickyView = ({ offset: _, ...view }: ViewProps & { offset?: object }) => (
  <View {...view} />
);

export const KeyboardAvoidingView = ({
  behavior: _,
  ...view
}: ViewProps & { behavior?: string }) => <View {...view} />;

const noKeyboard = { height: 0 };

export const useKeyboardState = <T,>(select: (state: { height: number }) => T): T =>
  select(noKeyboard);

export const keyboardHeight = (): number => noKeyboard.height;

/** A browser tells of one by nothing but a lower window. */
export const KEYBOARD_IS_KNOWN = false;
