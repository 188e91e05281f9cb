/*
 * Turns a conversation into a prompt that asks the AI for lasting facts about the user, and turns
 * the AI's reply into memories that can be stored. `extractionPrompt` lists what is known so that
 * the model leaves it out, and `factsIn` checks the reply against the same kind of list, because a
 * model may not obey. Nothing here sends or stores anything: the caller passes the known memories
 * and the number of free places, and gets either a list or null. An empty list means that no new
 * fact was found, null that the reply could not be used.
 */
import type { ChatMessage } from '@/lib/ai-service/chat';
import type { AIMemory, NewAIMemory } from '@/lib/records/memories';
import { clamp } from '@/lib/utils/clamp';
import { fencedText } from '@/lib/utils/json-finder';
import { isRecord, parseJson } from '@/lib/utils/json';

/**
 * The prompt tells the model this limit, and `factsIn` enforces it.
 */
const MAX_PER_CONVERSATION = 5;
const MESSAGE_LENGTH = 500;
/** Two facts count as the same if they share more than this part of all their words. */
const SAME_SHARE = 0.6;
const USUAL_CONFIDENCE = 0.8;

const MEMORY_CATEGORIES = ['health_condition', 'dietary', 'lifestyle', 'goal', 'general'] as const;
export type MemoryCategory = (typeof MEMORY_CATEGORIES)[number];

/**
 * `includes` on the constant list would not accept an `unknown` value, hence the comparison one by
 * one.
 */
const isCategory = (value: unknown): value is MemoryCategory =>
  MEMORY_CATEGORIES.some((category) => category === value);

export const EXTRACTION_SYSTEM =
  'You are a memory extraction assistant. You MUST return ONLY a valid JSON array. No markdown fences, no explanation, no other text. Just the JSON array.';

type Known = Pick<AIMemory, 'content' | 'source'>;

/** Asks the AI for the lasting facts of a conversation that are not known yet. */
export function extractionPrompt(
  messages: readonly ChatMessage[],
  known: readonly Known[],
  locale: string,
): string {
  // The goal gets a section of its own in the prompt and is therefore kept out of `others`.
  const goal = known.find(({ source }) => source === 'goal')?.content;
  const others = known.filter(({ source }) => source !== 'goal').map(({ content }) => content);
  const conversation = messages.map(
    ({ role, content }) => `${role === 'user' ? 'User' : 'AI'}: ${content.slice(0, MESSAGE_LENGTH)}`,
  );
  // Shows the model the form of an item. `content` stays English in every locale, and
  // `content_display` is Chinese for 'zh'.
  const example = {
    content: 'English fact',
    content_display: locale === 'zh' ? '中文事实描述' : 'English fact',
    category: 'category_name',
    confidence: 0.9,
  };
  return `You are a memory extraction assistant for a health and nutrition management app. Analyze the conversation and extract long-term health-related facts about the user.

Categories:
- health_condition: medical conditions, diagnoses, medications, allergies (e.g. "Allergic to peanuts", "Takes metformin", "Lactose intolerant")
- dietary: food preferences, restrictions, eating habits (e.g. "Dislikes cilantro", "Skips breakfast", "Prefers spicy food")
- lifestyle: exercise, sleep and work patterns (e.g. "Runs every morning", "Works night shifts", "Sleeps after midnight")
- goal: health targets, weight goals (e.g. "Training for a marathon", "Wants to build muscle", "Wants to sleep better")
- general: other persistent facts (e.g. "Cooks for two children", "Travels often")

Rules:
- Extract only stable, long-term facts that the conversation reveals
- Never extract name, gender, height, weight, age or pregnancy status: the profile holds them
- **Never extract chronic diseases, medical conditions or diagnoses, kidney-disease staging, health goals, weight or calorie targets, or dietary restrictions: the Goal & Profile settings manage them, and extracting them creates duplicates. Extract only genuinely new facts (a newly mentioned allergy, a food preference, the effect of a supplement, a lifestyle detail)**
- Never extract today's food intake, today's meals or daily nutrition numbers
- Keep each memory a concise statement, ideally under 50 characters
- Extract at most ${MAX_PER_CONVERSATION} memories per conversation
- Return an empty array when nothing memorable is found

ALREADY MANAGED by the app's Goal & Profile (do NOT extract these facts, the user's conditions, goals or diet, or anything similar):
${goal || '(the user has conditions and goals tracked separately in their profile)'}

Existing extracted memories (do NOT duplicate these):
${others.join('; ') || '(none)'}

Conversation to analyze:
${conversation.join('\n')}

Return ONLY a valid JSON array with no other text:
${JSON.stringify([example])}

If nothing to extract, return: []`;
}

/**
 * Punctuation stays attached to its word. A text without spaces, such as a Chinese sentence, is a
 * single word and matches only the same text.
 */
const wordsOf = (text: string) => new Set(text.toLowerCase().split(/\s+/));

/**
 * Divides the shared words by all different words of both texts. "Drinks black coffee daily" and
 * "drinks black coffee" share 3 of 4, which is 0.75 and a duplicate; "Swims on weekends" and "Runs
 * on weekends" share 2 of 4, which is 0.5 and not one. Exactly 0.6 is not a duplicate either.
 */
export function isDuplicate(content: string, known: readonly Pick<AIMemory, 'content'>[]): boolean {
  const words = wordsOf(content);
  return known.some((memory) => {
    const others = wordsOf(memory.content);
    const shared = [...words].filter((word) => others.has(word)).length;
    return shared / (words.size + others.size - shared) > SAME_SHARE;
  });
}

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** The new facts in the AI's reply, at most `places` of them. Null if the reply is not a list. */
export function factsIn(
  reply: string,
  known: readonly Pick<AIMemory, 'content'>[],
  places: number,
): NewAIMemory[] | null {
  // A fenced block may still begin with its language label, which would break the parsing. Without
  // a block the whole reply is tried.
  const text = fencedText(reply, '').replace(/^json\b/, '') || reply;
  const items = parseJson(text.trim());
  if (!Array.isArray(items)) return null;
  const facts = items.flatMap((item): NewAIMemory[] => {
    if (!isRecord(item)) return [];
    const { content, content_display, category, confidence } = item;
    if (!isText(content) || !isText(content_display) || !isText(category)) return [];
    if (isDuplicate(content, known)) return [];
    // A missing or unreadable confidence becomes 0.8, and so does 0, because it is falsy. A
    // negative number passes here and is raised to 0 by the clamp below.
    const sure = Number(confidence) || USUAL_CONFIDENCE;
    return [
      {
        content,
        content_display,
        category: isCategory(category) ? category : 'general',
        source: 'ai',
        confidence: clamp(sure, 0, 1),
      },
    ];
  });
  // Cutting after the checks means that rejected items use up no place. The lower bound matters:
  // `slice(0, -1)` would drop the last fact instead of returning none.
  return facts.slice(0, clamp(places, 0, MAX_PER_CONVERSATION));
}
