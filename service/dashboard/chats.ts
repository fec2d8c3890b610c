/*
 * Keeps the chats between a user and the scripted assistant and serves them. Starting a chat and
 * adding to one both go through say, which asks replyTo for the answer and stores it right after
 * the question, so messages come in pairs. A chat belongs to one user in one store, and the routes
 * check both before they show or extend it.
 */
import { type Context, Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal } from '../answers';
import { idOf, readBody, textOf } from '../input';
import type { Chat, Store, User, World } from '../records';
import { replyTo } from './chatReplies';

const TITLE_LENGTH = 48;

/**
 * A message of 48 characters stays whole. One of 60 is cut to at most 47 plus the ellipsis, so the
 * title keeps within the limit.
 */
const titleFrom = (message: string): string =>
  message.length > TITLE_LENGTH ? `${message.slice(0, TITLE_LENGTH - 1).trimEnd()}…` : message;

/**
 * The reply depends on this message and the store's figures, not on what was said earlier in the
 * chat.
 */
const say = (world: World, store: Store, chat: Chat, message: string): void => {
  chat.messages.push(
    { role: 'user', content: message },
    { role: 'assistant', content: replyTo(world, store, message) },
  );
};

export const startChat = (
  world: World,
  store: Store,
  user: User,
  message: string,
  at = new Date(),
): Chat =>
  world.chats.add((aiChatId) => {
    // Built inside add because the conversation id needs the new chat's id: 7 gives
    // conversation-7.
    const chat: Chat = {
      aiChatId,
      userId: user.id,
      storeId: store.storeId,
      conversationId: `conversation-${aiChatId}`,
      chatTitle: titleFrom(message),
      initialContext: null,
      createdAt: at.toISOString(),
      updatedAt: at.toISOString(),
      deletedAt: null,
      messages: [],
    };
    say(world, store, chat, message);
    return chat;
  });

const messageFrom = async (c: Context<Env>): Promise<string> => {
  const message = textOf((await readBody(c)).message);
  if (!message) throw new Refusal(422, 'Write a message first.');
  return message;
};

/** Everyone sees their own chats only. */
export const chatRoutes = new Hono<Env>()
  .get('/store/:storeId/chats/all', (c) =>
    done(c, {
      chats: c
        .get('world')
        .chats.where(
          (chat) => chat.storeId === c.get('store').storeId && chat.userId === c.get('user').id,
        ),
    }),
  )
  .post('/store/:storeId/chats/new', needs('aiAssistant.chat'), async (c) => {
    const message = await messageFrom(c);
    return done(c, { chat: startChat(c.get('world'), c.get('store'), c.get('user'), message) });
  })
  .post('/store/:storeId/chats/chat/:chatId/message', needs('aiAssistant.chat'), async (c) => {
    const chat = c.get('world').chats.get(idOf(c.req.param('chatId')));
    // A missing chat and a chat of another user or store get the same 404.
    if (chat?.storeId !== c.get('store').storeId || chat.userId !== c.get('user').id) {
      throw new Refusal(404, 'This chat is no longer there.');
    }
    // The message is read before say starts, so an empty one is refused with the chat unchanged.
    say(c.get('world'), c.get('store'), chat, await messageFrom(c));
    chat.updatedAt = new Date().toISOString();
    return done(c, { chat });
  });
