import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ABOVE_BOTTOM_BAR,
  BottomBar,
  column,
  FormScrollView,
  SoftActionButton,
  useDoubleTapGuard,
} from '../../ui';

interface StepFrameProps {
  onBack: () => void;
  onSave: () => void;
  saveLabel?: string;
  saving: boolean;
  backDisabled: boolean;
  blocked?: boolean;
  children: ReactNode;
}

/** A step between the form and the saved purchase: its questions over the way back and on. */
export function StepFrame({
  onBack,
  onSave,
  saveLabel = 'Save purchase',
  saving,
  backDisabled,
  blocked = false,
  children,
}: StepFrameProps) {
  // The way on lies where the button that led here was: a double tap there would answer unread questions.
  const tapGuard = useDoubleTapGuard();
  return (
    <>
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        {children}
      </FormScrollView>
      <BottomBar>
        <View style={[styles.buttons, tapGuard]}>
          <SoftActionButton
            icon="arrow-left"
            label="Back"
            variant="ghost"
            size="lg"
            disabled={backDisabled}
            onPress={onBack}
            style={styles.fill}
          />
          <SoftActionButton
            icon="check-bold"
            label={saveLabel}
            size="lg"
            busy={saving}
            disabled={blocked}
            onPress={onSave}
            style={styles.wide}
          />
        </View>
      </BottomBar>
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  wide: { flex: 2 },
  content: { ...column, paddingTop: 8, paddingBottom: 16 },
  buttons: { flexDirection: 'row', gap: 10 },
});
