import type { RecordId } from '../ids';

export interface AiChatMessage {
  /** "user" or "assistant"; messages of other roles are never shown. */
  role: string;
  content: string;
}

export interface AiChat {
  aiChatId: RecordId;
  userId?: RecordId;
  storeId?: RecordId;
  conversationId?: string;
  chatTitle: string;
  initialContext?: string | null;
  createdAt: string;
  updatedAt: string;
  deletedAt?: string | null;
  /** Oldest first. */
  messages?: AiChatMessage[];
}
