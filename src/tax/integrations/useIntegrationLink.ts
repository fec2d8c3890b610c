import { useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import type { Integration } from '../../state/records';
import { useWrite } from '../../ui';
import {
  type CredentialErrors,
  type CredentialValues,
  initialValues,
  toCredentialPayload,
  validateCredentialFields,
  withoutSecrets,
} from '../credentials/credentialRules';
import { say } from '../say';

type Running = 'test' | 'link' | 'unlink';

const tell = (text: string) => say(text, 5000);

/** The form of an integration's details, and what is done with them. */
export function useIntegrationLink(storeId: RecordId, integration: Integration | undefined) {
  const loader = useAppDataLoader();
  const write = useWrite();
  const [mode, setMode] = useState<Running>('test');
  const [values, setValues] = useState<CredentialValues>(() => initialValues(integration?.fields));
  const [errors, setErrors] = useState<CredentialErrors>({});

  const failed = (action: Running, text: string) => (error: unknown) => {
    logFailure(`Integration ${action} failed`, error);
    tell(`${text} Please check your connection and try again.`);
  };

  const submit = (action: 'test' | 'link') => {
    if (!integration) return;
    const { key, fields } = integration;
    const found = validateCredentialFields(fields, values);
    setErrors(found);
    if (Object.keys(found).length > 0) return tell('Please correct the highlighted fields.');

    const send = action === 'test' ? loader.testIntegration : loader.linkIntegration;
    const unknown = failed(action, 'Action failed.');
    setMode(action);
    void write.run(() => send(storeId, key, toCredentialPayload(fields, values)), {
      done: async ({ message }) => {
        tell(message || 'Done.');
        if (action === 'test') return;
        setValues((typed) => withoutSecrets(fields, typed));
        try {
          const { success, data } = await loader.loadIntegrations(storeId);
          const saved = success && data?.integrations?.find((linked) => linked.key === key);
          // Without the record as it is now, the typed values are the newest there are.
          if (saved) setValues(initialValues(saved.fields));
        } catch (error) {
          unknown(error);
        }
      },
      refused: ({ message }) => tell(message || 'Action failed.'),
      unknown,
    });
  };

  const unlink = () => {
    if (!integration) return;
    const unknown = failed('unlink', 'Could not disconnect.');
    setMode('unlink');
    void write.run(() => loader.unlinkIntegration(storeId, integration.key), {
      done: async ({ message }) => {
        tell(message || 'Disconnected.');
        await loader.loadIntegrations(storeId).catch(unknown);
      },
      refused: ({ message }) => tell(message || 'Could not disconnect.'),
      unknown,
    });
  };

  return {
    values,
    errors,
    change: (key: string, value: string) => {
      setValues((current) => ({ ...current, [key]: value }));
      setErrors(({ [key]: _corrected, ...others }) => others);
    },
    running: write.busy ? mode : null,
    submit,
    unlink,
  };
}
