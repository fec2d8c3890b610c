/*
 * Holds the credential form of one integration and runs its test, link and unlink. Typed values
 * are checked first, then sent through one useSending lock, so the three share a busy state. After
 * a link or unlink the integrations are loaded again, and useNewestRecord refills the form from
 * the newer record. Secrets are blanked once a link succeeds.
 */
import { useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import type { Integration } from '../../state/records';
import { endingDraft, useForm, useNewestRecord, useSending } from '../../ui';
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

const LOOK = 'look at its status';

const tell = (text: string) => say(text, 5000);

/** The form of an integration's details, and what is done with them. */
export function useIntegrationLink(storeId: RecordId, integration: Integration | undefined) {
  const loader = useAppDataLoader();
  const { busy, heldByEarlier, run } = useSending({
    things: [`integration:${storeId}:${integration?.key}`],
  });
  // Remembers which action began last. It keeps its value after the sending ends, so it means
  // something only together with busy.
  const [mode, setMode] = useState<Running>('test');
  const draft = `integration:${storeId}:${integration?.key}`;
  // These keys go along with the draft's name, so that the draft knows which values are secret.
  const secrets = integration?.fields?.filter(({ secret }) => secret).map(({ key }) => key);
  // Over the details of a link that stands, what was given up would pass for them.
  const isNew = integration?.status === null;
  // A draft is kept just for an integration with a null status; one that is linked, or not loaded
  // yet, gets none.
  const form = useForm<CredentialValues>(() => initialValues(integration?.fields), [], {
    draft: isNew ? { name: draft, secrets } : undefined,
  });
  const [errors, setErrors] = useState<CredentialErrors>({});

  const { filled, ...newest } = useNewestRecord({
    load: loader.loadIntegrations,
    storeId,
    find: (state) => state.integrations.integrations.find(({ key }) => key === integration?.key),
    fill: ({ fields }) => form.fill(initialValues(fields)),
    isHeld: heldByEarlier,
  });

  const reload = () => loader.loadIntegrations(storeId);
  /** What was sent is done, yet the screen can't show what came of it. */
  const reloadFailed = (text: string) => (error: unknown) => {
    // The action itself went through, so a failed reload is logged and told here and not passed on
    // as a failed sending.
    logFailure('Could not load the integrations', error);
    tell(`${text} Please check your connection and try again.`);
  };

  const submit = (action: 'test' | 'link') => {
    if (!integration) return;
    const { key, fields } = integration;
    // Can change later: a link replaces it with the form's latest values, and the callbacks below
    // must see what was really sent.
    let sent = form.values;
    const found = validateCredentialFields(fields, sent);
    setErrors(found);
    // Nothing is sent while any field has an error. The errors were set just above, so fields that
    // now pass lose their old message.
    if (Object.keys(found).length > 0) return tell('Please correct the highlighted fields.');

    const link = async () => {
      // Waits for a refill to finish before reading the form; values read earlier could be older
      // than what it then shows.
      await filled();
      sent = form.latest();
      return loader.linkIntegration(storeId, key, toCredentialPayload(fields, sent));
    };
    const test = () => loader.testIntegration(storeId, key, toCredentialPayload(fields, sent));
    const endSent = endingDraft(draft);
    setMode(action);
    void run(action === 'test' ? test : link, {
      done: async ({ message }) => {
        tell(message || 'Done.');
        // A test stores nothing, so the draft, the typed secrets and the loaded list stay as they
        // are for the link that may follow.
        if (action === 'test') return;
        endSent();
        form.saved(withoutSecrets(fields, sent));
        // Starting from an empty object gives the secrets alone: with fields "url" and "token",
        // where "token" is secret, this is { token: '' }. Other fields keep what was typed while
        // the link was being made.
        form.change(withoutSecrets(fields, {}));
        await reload().catch(reloadFailed('Action failed.'));
      },
      showsSent: () => form.shows(sent),
      refused: ({ message }) => message || 'Action failed.',
      lost:
        action === 'test'
          ? 'Action failed. Please check your connection and try again.'
          : { happened: `${integration.name} has been connected`, look: LOOK },
      lookAgain: action === 'test' ? undefined : reload,
      log: `Integration ${action} failed`,
    });
  };

  const unlink = () => {
    if (!integration) return;
    setMode('unlink');
    void run(() => loader.unlinkIntegration(storeId, integration.key), {
      done: async ({ message }) => {
        tell(message || 'Disconnected.');
        await reload().catch(reloadFailed('Could not disconnect.'));
      },
      refused: ({ message }) => message || 'Could not disconnect.',
      lost: { happened: `${integration.name} has been disconnected`, look: LOOK },
      lookAgain: reload,
      log: 'Integration unlink failed',
    });
  };

  return {
    ...newest,
    values: form.values,
    errors,
    change: (key: string, value: string) => {
      form.change({ [key]: value });
      // Drops the error of the edited field at once and leaves the others; the new value is
      // checked at the next submit.
      setErrors(({ [key]: _corrected, ...others }) => others);
    },
    isBusy: busy,
    running: busy && !heldByEarlier ? mode : null,
    submit,
    unlink,
  };
}
