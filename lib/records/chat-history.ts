/*
 * Stores chat messages in one table and reads the recent ones back. A message is inserted once,
 * and later calls change only its flags, so hiding a conversation deletes nothing. The session id
 * given on saving later hides the whole exchange, while the id returned on saving marks a single
 * reply. A failed request becomes a failed result with a message in both languages.
 */
import { callTable, failed, firstRow } from '@/lib/http/table';
import type { Done, Result } from '@/lib/utils/result';

const TABLE = 'ravo_chat_history';

export interface ChatHistoryRow {
  /** Later messages have higher ids. */
  id: number;
  user_id: string;
  role: 'user' | 'assistant';
  content: string;
  /** Shared by the messages of one exchange or one voice session */
  session_id: string;
  image_path: string | null;
  compressed_image_path: string | null;
  hidden: 0 | 1;
  /** 1 while the food that this reply describes is recorded in the day's meals */
  food_recorded: 0 | 1;
  created_at: string;
}

export async function saveChatMessage(
  userId: string,
  role: ChatHistoryRow['role'],
  content: string,
  sessionId: string,
  imagePath?: string | null,
  compressedImagePath?: string | null,
  hidden?: boolean,
): Promise<{ success: true; messageId?: number } | { success: false; error: string }> {
  // Optional columns are sent only when they have a value, so an empty path or `hidden` = false
  // leaves the column to the table's default.
  const result = await callTable<{ id: number }[]>('POST', TABLE, {
    prefer: 'return=representation',
    body: {
      user_id: userId,
      role,
      content,
      session_id: sessionId,
      ...(imagePath && { image_path: imagePath }),
      ...(compressedImagePath && { compressed_image_path: compressedImagePath }),
      ...(hidden && { hidden: 1 }),
    },
    silent: true,
    label: 'saveChatMessage',
  });
  if (!result.success)
    return failed(result.error, { zh: '保存消息失败', en: 'The message could not be saved' });
  // A reply without a row still counts as saved, but then there is no id with which to mark the
  // message later.
  return { success: true, messageId: firstRow(result)?.id };
}

/** The newest visible messages of the last minutes, oldest first. */
export async function getChatHistory(
  userId: string,
  limit = 10,
  minutes = 5,
): Promise<Result<ChatHistoryRow[]>> {
  // With the default of 5 minutes, this is 300,000 ms before now.
  const since = new Date(Date.now() - minutes * 60_000).toISOString();
  const result = await callTable<ChatHistoryRow[]>('GET', TABLE, {
    query: {
      user_id: `eq.${userId}`,
      hidden: 'eq.0',
      created_at: `gte.${since}`,
      select: '*',
      order: 'created_at.desc',
      limit,
    },
    label: 'getChatHistory',
  });
  if (!result.success)
    return failed(result.error, { zh: '获取聊天历史失败', en: 'The chat history could not be loaded' });
  // The query sorts newest first so that `limit` drops the oldest messages. Reversing then
  // restores the order of the conversation.
  return { success: true, data: (result.data ?? []).reverse() };
}

export async function hideSessionMessages(userId: string, sessionId: string): Promise<Done> {
  // Success does not tell whether any message matched, since no rows are requested back.
  const result = await callTable('PATCH', TABLE, {
    query: { user_id: `eq.${userId}`, session_id: `eq.${sessionId}`, hidden: 'eq.0' },
    body: { hidden: 1 },
    silent: true,
    label: 'hideSessionMessages',
  });
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '隐藏会话消息失败', en: 'The conversation could not be hidden' });
}

/**
 * Pass 0 to clear the mark when the food is no longer recorded.
 */
export async function updateChatMessageFoodRecorded(
  messageId: ChatHistoryRow['id'],
  recorded: 0 | 1 = 1,
): Promise<Done> {
  const result = await callTable('PATCH', TABLE, {
    query: { id: `eq.${messageId}` },
    body: { food_recorded: recorded },
    silent: true,
    label: 'updateChatMessageFoodRecorded',
  });
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '更新状态失败', en: 'The message could not be updated' });
}
