import { callTable } from '@/lib/http/table';
import type { ChatHistoryRow } from '@/lib/records/chat-history';
import type { MealRecordRow } from '@/lib/records/meals';

/** Path of each meal's photo in the storage, by the meal's id. */
export type MealPhotos = Readonly<Record<MealRecordRow['id'], string>>;

/** The photo was sent at most this many messages before the reply that described the meal. */
const REACH = 8;

type MealWithPhoto = Pick<MealRecordRow, 'id' | 'image_path' | 'ai_message_id'>;

/**
 * Finds the photos of meals. Older records do not name their photo: it is in the conversation in which the meal was
 * described.
 */
export async function fetchMealImageMap(
  userId: string,
  meals: readonly MealWithPhoto[],
): Promise<MealPhotos> {
  const photos: Record<number, string> = {};
  const described: { id: number; reply: number }[] = [];
  for (const { id, image_path, ai_message_id } of meals) {
    if (image_path) photos[id] = image_path;
    else if (ai_message_id) described.push({ id, reply: ai_message_id });
  }
  if (described.length === 0) return photos;

  const messages = await messagesAround(
    userId,
    described.map(({ reply }) => reply),
  );
  for (const { id, reply } of described) {
    const said = messages.find((message) => message.id === reply);
    // A photo from another conversation shows another meal, even if it was sent shortly before.
    const isOwn = (message: Message) => !said || message.session_id === said.session_id;
    const message = messages.findLast(
      (sent) => hasPhoto(sent) && sent.id <= reply && sent.id >= reply - REACH && isOwn(sent),
    );
    const path = message?.compressed_image_path || message?.image_path;
    if (path) photos[id] = path;
  }
  return photos;
}

type Message = Pick<ChatHistoryRow, 'id' | 'session_id' | 'compressed_image_path' | 'image_path'>;

const hasPhoto = ({ compressed_image_path, image_path }: Message) =>
  Boolean(compressed_image_path || image_path);

/** Loads these replies and the messages with a photo around them, oldest first. */
async function messagesAround(userId: string, replies: number[]): Promise<Message[]> {
  const result = await callTable<Message[]>('GET', 'ravo_chat_history', {
    query: {
      user_id: `eq.${userId}`,
      id: [`gte.${Math.min(...replies) - REACH}`, `lte.${Math.max(...replies)}`],
      or: `(compressed_image_path.not.is.null,image_path.not.is.null,id.in.(${replies}))`,
      select: 'id,session_id,compressed_image_path,image_path',
      order: 'id.asc',
    },
    silent: true,
    label: 'fetchMealImageMap',
  });
  return (result.success && result.data) || [];
}
