import { useRef, useState } from 'react';
import { whileSameUser } from '../../offline/sameUser';
import { logFailure } from '../../platform/log';
import type { ApiEnvelope } from '../../server/envelope';
import type { AiChat } from '../../state/records';
import { showMessage } from '../../ui';

type ChatAnswer = ApiEnvelope<{ chat?: AiChat }>;

/**
 * Says something to the assistant, one thing at a time, and waits as long as it thinks. `failure`
 * tells what went wrong: "Failed to create chat".
 */
export function useAssistant(failure: string) {
  const [waiting, setWaiting] = useState(false);
  // State is a drawing too late to stop the second press of a double tap.
  const running = useRef(false);

  const say = async (send: () => Promise<ChatAnswer>, take: (chat: AiChat) => void) => {
    const isSameUser = whileSameUser();
    running.current = true;
    setWaiting(true);
    try {
      const { success, message, data } = await send();
      if (!isSameUser()) return;
      if (success !== true) {
        logFailure(failure, message);
        showMessage(message ? `${failure}: ${message}` : failure);
      } else if (data?.chat) take(data.chat);
      else throw new Error('The answer has no chat');
    } catch (error) {
      logFailure(failure, error);
      if (isSameUser()) showMessage(failure);
    } finally {
      running.current = false;
      setWaiting(false);
    }
  };
  return { waiting, isWaiting: () => running.current, say };
}
