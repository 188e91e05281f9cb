import type { AppLocale } from '@/constants/i18n/types';
import type { ArticleRow, UniversityArticle, UniversityCategory } from '@/lib/articles/service';

/** The texts of an article in the reader's language. */
export interface ArticleTexts {
  title: string;
  summary: string;
  /** Empty without a category. */
  category: string;
}

/**
 * Whether the article is shown in English, for which it needs an English title. Category names are chosen separately.
 */
const speaksEnglish = ({ title_en }: ArticleRow, language: AppLocale) =>
  language === 'en' && Boolean(title_en);

export const nameOf = (category: Pick<UniversityCategory, 'name' | 'name_en'>, language: AppLocale): string =>
  (language === 'en' && category.name_en) || category.name;

export function textsOf(article: ArticleRow, language: AppLocale): ArticleTexts {
  const english = speaksEnglish(article, language);
  return {
    title: (english && article.title_en) || article.title,
    summary: (english && article.summary_en) || article.summary || '',
    category: article.university_categories ? nameOf(article.university_categories, language) : '',
  };
}

export const contentOf = (article: UniversityArticle, language: AppLocale): string =>
  (speaksEnglish(article, language) && article.content_en) || article.content || '';

/** Shortens large numbers. In both languages "1.5w" stands for 15,000. */
export function formatNumber(count: number): string {
  if (count >= 10_000) return `${(count / 10_000).toFixed(1)}w`;
  return count >= 1000 ? `${(count / 1000).toFixed(1)}k` : String(count);
}

/**
 * The id of the article's video, or null. It becomes part of a web address, so an id with other characters is ignored.
 */
export const videoOf = ({ youtube_id }: ArticleRow): string | null =>
  youtube_id && /^[\w-]+$/.test(youtube_id) ? youtube_id : null;
