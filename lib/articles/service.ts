import type { AppLocale } from '@/constants/i18n/types';
import { callTable, firstRow } from '@/lib/http/table';

export interface UniversityCategory {
  id: number;
  name: string;
  name_en: string | null;
  slug: string | null;
  /** Six hex digits */
  color: string | null;
  /** An emoji */
  icon: string | null;
}

/** An article as lists show it. Fields without `_en` hold the Chinese texts. */
export interface ArticleRow {
  id: number;
  title: string;
  title_en: string | null;
  summary: string | null;
  summary_en: string | null;
  youtube_id: string | null;
  icon: string | null;
  author: string | null;
  read_time: string | null;
  is_new: boolean;
  is_hot: boolean;
  views_count: number;
  likes_count: number;
  /** A day: 2026-12-31 */
  publish_date: string | null;
  /** The article's category */
  university_categories: Pick<UniversityCategory, 'name' | 'name_en' | 'color'> | null;
}

export interface UniversityArticle extends ArticleRow {
  content: string | null;
  content_en: string | null;
  translated_from: AppLocale | null;
}

export interface UniversityComment {
  id: number;
  user_id: string | null;
  content: string;
  /** 1 to 5 */
  rating: number | null;
  moderation_status: string;
  is_pinned: boolean;
  created_at: string;
  /** The writer's name, if their profile is public. */
  user_name?: string | null;
}

export type Answer<T> = { success: true; data: T } | { success: false };

const LISTED =
  'id,title,title_en,summary,summary_en,youtube_id,icon,author,read_time,is_new,is_hot,' +
  'views_count,likes_count,publish_date,university_categories(name,name_en,color)';
const MOST_COMMENTS = 50;
const PAGE_SIZE = 20;

export async function getCategories(): Promise<Answer<UniversityCategory[]>> {
  const query = { select: 'id,name,name_en,slug,color,icon', order: 'sort_order.asc' };
  const result = await callTable<UniversityCategory[]>('GET', 'university_categories', {
    query,
    label: 'getCategories',
  });
  return result.success ? { success: true, data: result.data ?? [] } : { success: false };
}

export async function getArticles(limit: number, offset: number): Promise<Answer<ArticleRow[]>> {
  const result = await callTable<ArticleRow[]>('GET', 'university_articles', {
    query: {
      select: LISTED,
      is_published: 'eq.true',
      is_hidden: 'eq.false',
      order: 'sort_order.asc,created_at.desc,id.desc',
      limit,
      offset,
    },
    label: 'getArticles',
  });
  return result.success ? { success: true, data: result.data ?? [] } : { success: false };
}

/** `data` is null if there is no such article. */
export async function getArticle(id: number): Promise<Answer<UniversityArticle | null>> {
  // The id comes from the address, which anybody can write.
  if (!Number.isInteger(id)) return { success: true, data: null };
  const result = await callTable<UniversityArticle[]>('GET', 'university_articles', {
    query: { select: `${LISTED},content,content_en,translated_from`, id: `eq.${id}` },
    label: 'getArticle',
  });
  return result.success ? { success: true, data: firstRow(result) } : { success: false };
}

/** Counts a view. The request is neither awaited nor repeated. */
export function incrementViews(id: number): void {
  void callTable('POST', 'rpc/increment_article_views', {
    body: { article_id: id },
    silent: true,
    label: 'incrementViews',
  });
}

/** The comments in one language. The server returns only those that the user may see. */
export async function getComments(
  articleId: number,
  language: AppLocale,
): Promise<Answer<UniversityComment[]>> {
  const result = await callTable<UniversityComment[]>('GET', 'university_comments', {
    query: {
      select: 'id,user_id,content,rating,moderation_status,is_pinned,created_at',
      article_id: `eq.${articleId}`,
      language: `eq.${language}`,
      order: 'is_pinned.desc,created_at.desc',
      limit: MOST_COMMENTS,
    },
    label: 'getComments',
  });
  if (!result.success) return { success: false };
  const comments = result.data ?? [];
  const names = await namesOf(comments);
  const named = comments.map((comment) => ({ ...comment, user_name: names.get(comment.user_id) }));
  return { success: true, data: named };
}

async function namesOf(comments: UniversityComment[]): Promise<Map<string | null, string | null>> {
  const writers = new Set(comments.map(({ user_id }) => user_id).filter(Boolean));
  if (writers.size === 0) return new Map();
  const result = await callTable<{ id: string; full_name: string | null }[]>('GET', 'public_profiles', {
    query: { select: 'id,full_name', id: `in.(${[...writers].join()})` },
    silent: true,
    label: 'getComments names',
  });
  const profiles = result.success ? (result.data ?? []) : [];
  return new Map(profiles.map(({ id, full_name }) => [id, full_name]));
}

export interface NewComment {
  articleId: number;
  userId: string;
  content: string;
  language: AppLocale;
  rating?: number;
  /** Stays the same for the same text, so that a comment whose confirmation was lost is not stored twice. */
  attemptId: string;
}

/** Stores a comment. Other users see it once a moderator has approved it. */
export async function insertComment(comment: NewComment): Promise<boolean> {
  const result = await callTable('POST', 'university_comments', {
    query: { on_conflict: 'user_id,attempt_id' },
    prefer: 'resolution=ignore-duplicates',
    body: {
      article_id: comment.articleId,
      user_id: comment.userId,
      content: comment.content,
      language: comment.language,
      rating: comment.rating ?? null,
      moderation_status: 'pending',
      attempt_id: comment.attemptId,
    },
    label: 'insertComment',
  });
  return result.success;
}

/** Number of articles on a page, as chosen by the user's clinic. */
export async function getPageSize(tenantId: string | null | undefined): Promise<number> {
  if (!tenantId) return PAGE_SIZE;
  const result = await callTable<{ learn_page_limit: number | null }[]>('GET', 'tenants', {
    query: { select: 'learn_page_limit', id: `eq.${tenantId}` },
    silent: true,
    label: 'getPageSize',
  });
  const limit = (result.success && firstRow(result)?.learn_page_limit) || 0;
  return limit >= 1 ? limit : PAGE_SIZE;
}
