import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Dialog, Text, useTheme } from 'react-native-paper';
import { type PresentedAlert, setAlertPresenter } from '../../platform/alert';
import { Button } from '../buttons/Button';
import { DialogBody } from './DialogBody';
import { KeyboardAwareDialog } from './KeyboardAwareDialog';

/** Shows the system alerts where the system has none. They come one after the other. */
export function AlertHost() {
  const { colors } = useTheme();
  const [alerts, setAlerts] = useState<PresentedAlert[]>([]);

  useEffect(() => {
    setAlertPresenter((alert) => setAlerts((queue) => [...queue, alert]));
    return () => setAlertPresenter(null);
  }, []);

  const [alert] = alerts;
  if (!alert) return null;

  const answer = (key: string | null) => {
    setAlerts((queue) => queue.filter((other) => other !== alert));
    alert.answer(key);
  };

  return (
    <KeyboardAwareDialog
      visible
      dismissable={alert.dismissible ?? false}
      onDismiss={() => answer(null)}
    >
      <Dialog.Title>{alert.title}</Dialog.Title>
      {alert.message ? (
        <DialogBody>
          <Text variant="bodyMedium">{alert.message}</Text>
        </DialogBody>
      ) : null}
      <Dialog.Actions style={styles.actions}>
        {alert.choices.map((choice) => (
          <Button
            key={choice.key}
            textColor={choice.destructive ? colors.error : undefined}
            onPress={() => answer(choice.key)}
          >
            {choice.label}
          </Button>
        ))}
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({ actions: { flexWrap: 'wrap' } });
