import { logFailure } from '../../platform/log';
import type { ApiEnvelope } from '../../server/envelope';
import type { AiChat } from '../../state/records';
import { useSending } from '../../ui';

type ChatAnswer = ApiEnvelope<{ chat?: AiChat }>;

/**
 * Says something to the assistant, one thing at a time in each chat, and waits as long as it thinks.
 * `failure` tells what went wrong: "Failed to create chat".
 */
export function useAssistant(failure: string, chat?: AiChat) {
  const { busy, run } = useSending({ things: chat && [`chat:${chat.aiChatId}`] });
  const say = (send: () => Promise<ChatAnswer>, take: (chat: AiChat) => void) =>
    run(send, {
      judge: ({ success, data }) =>
        success !== true ? 'refused' : data?.chat ? 'done' : 'unknown',
      done: ({ data }) => data?.chat && take(data.chat),
      refused: ({ message }) => {
        logFailure(failure, message);
        return message ? `${failure}: ${message}` : failure;
      },
      lost: failure,
      log: failure,
    });
  return { waiting: busy, say };
}
