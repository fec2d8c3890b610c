import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ABOVE_BOTTOM_BAR,
  BottomBar,
  column,
  FormScrollView,
  Muted,
  SoftActionButton,
  StaysOpen,
  useDoubleTapGuard,
} from '../../ui';

export interface StepFrameProps {
  /** Without it the header alone leads back. */
  onBack?: () => void;
  backDisabled?: boolean;
  onSave: () => void;
  saveLabel?: string;
  saving: boolean;
  blocked?: boolean;
  question?: string;
  children: ReactNode;
}

/** A step on the way to the saved purchase: what it asks, over the way back and on. */
export function StepFrame({
  onBack,
  backDisabled,
  onSave,
  saveLabel = 'Save purchase',
  saving,
  blocked = false,
  question,
  children,
}: StepFrameProps) {
  // The way on lies where the button that led here was: a double tap there would go on with nothing read or picked.
  const tapGuard = useDoubleTapGuard();
  return (
    <>
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        {question ? <Muted style={styles.question}>{question}</Muted> : null}
        {children}
      </FormScrollView>
      <BottomBar>
        <View style={[styles.buttons, tapGuard]}>
          {onBack ? (
            <StaysOpen>
              <SoftActionButton
                icon="arrow-left"
                label="Back"
                variant="ghost"
                size="lg"
                disabled={backDisabled}
                onPress={onBack}
                style={styles.fill}
              />
            </StaysOpen>
          ) : null}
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
  question: { marginBottom: 12, fontSize: 15, lineHeight: 21 },
  buttons: { flexDirection: 'row', gap: 10 },
});
