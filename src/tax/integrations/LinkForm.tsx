/*
 * Puts the credential inputs above the buttons that test, connect and disconnect. All state and
 * sending live in the link object from useIntegrationLink; this code turns it into labels and shut
 * or open controls. A null status means there is no link yet, which changes "Save & reconnect" to
 * "Connect" and leaves out the disconnect button.
 */
import { useState } from 'react';
import type { Integration } from '../../state/records';
import { ConfirmDialog, SectionTitle, Shut, SoftActionButton, SurfaceCard } from '../../ui';
import { IntegrationCredentialsForm } from '../credentials/IntegrationCredentialsForm';
import type { useIntegrationLink } from './useIntegrationLink';

interface LinkFormProps {
  integration: Integration;
  link: ReturnType<typeof useIntegrationLink>;
}

/** Where an owner tests, connects, changes and disconnects an integration. */
export function LinkForm({ integration, link }: LinkFormProps) {
  const { status, fields = [] } = integration;
  // The two are not the same: isBusy shuts the form and buttons for any sending, while running
  // names the one begun here. When an earlier sending still holds the integration, isBusy is true
  // and running is null, so everything is shut but no button says "Connecting…".
  const { isBusy, running } = link;
  return (
    <>
      <SectionTitle>Connection details</SectionTitle>
      <SurfaceCard>
        <IntegrationCredentialsForm
          fields={fields}
          values={link.values}
          errors={link.errors}
          onChange={link.change}
          disabled={isBusy}
        />
      </SurfaceCard>
      {link.notice}
      <Shut when={isBusy}>
        <SoftActionButton
          icon="flask-outline"
          label={running === 'test' ? 'Testing…' : 'Test connection'}
          variant="ghost"
          busy={running === 'test'}
          onPress={() => link.submit('test')}
          style={below}
        />
        <SoftActionButton
          icon="link-variant"
          label={
            running === 'link' ? 'Connecting…' : status === null ? 'Connect' : 'Save & reconnect'
          }
          size="lg"
          busy={running === 'link'}
          disabled={link.isOutdated}
          onPress={() => link.submit('link')}
          style={below}
        />
        {status === null ? null : <DisconnectButton integration={integration} link={link} />}
      </Shut>
    </>
  );
}

/**
 * The first press just opens the question; the link is given up from the dialog's confirm button.
 */
function DisconnectButton({ integration: { name }, link }: LinkFormProps) {
  const [asks, setAsks] = useState(false);
  const isRunning = link.running === 'unlink';
  return (
    <>
      <SoftActionButton
        icon="link-variant-off"
        label={isRunning ? 'Disconnecting…' : 'Disconnect'}
        variant="danger"
        busy={isRunning}
        onPress={() => setAsks(true)}
        style={below}
      />
      <ConfirmDialog
        visible={asks}
        title={`Disconnect ${name}?`}
        message={`Pembra Stores will stop sending updates to ${name}. Your saved details are removed, so you will need to enter them again to reconnect.`}
        confirmLabel="Disconnect"
        destructive
        onCancel={() => setAsks(false)}
        onConfirm={() => {
          // Closes the question first, so that the button behind it can show the progress.
          setAsks(false);
          link.unlink();
        }}
      />
    </>
  );
}

const below = { marginBottom: 10 };
