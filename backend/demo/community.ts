/*
 * Adds comments in two languages to one visible article and creates accounts for their authors. An
 * author who already exists only has the name set again, so a repeated call does not add the same
 * comments twice.
 */
import type { Sql } from '../contract';
import { createUser, findUser } from '../auth/users';

/** Comments on an article. Their authors have no password, so nobody can sign in as them. */
const COMMENTS = [
  {
    email: 'lin@zuruvuz.local',
    name: '林悦',
    zh: '照着做了两周，早餐加了鸡蛋，上午真的不饿了。',
    en: 'I added an egg to my breakfast two weeks ago, and the mid-morning hunger is gone.',
    rating: 5,
  },
  {
    email: 'marco@zuruvuz.local',
    name: 'Marco',
    zh: '讲得很清楚，要是能多给几个外食的例子就更好了。',
    en: 'Clear and practical. A few more examples for eating out would be great.',
    rating: 4,
  },
  {
    email: 'qing@zuruvuz.local',
    name: '阿青',
    zh: '饭后散步十分钟，血糖平稳了不少，推荐大家试试。',
    en: 'A ten-minute walk after dinner steadied my glucose. Worth a try!',
    rating: 5,
  },
];

export const seedComments = async (sql: Sql) => {
  // Featured articles come first, and among equals the lowest id wins.
  const [article] = await sql<{ id: number }>(
    'select id from public.university_articles where is_published and not is_hidden order by is_featured desc, id limit 1',
  );
  // Leaves before any author is created. Otherwise a later call would find the authors known and
  // skip their comments.
  if (!article) return;
  for (const { email, name, zh, en, rating } of COMMENTS) {
    const known = await findUser(sql, 'email', email);
    const userId = known?.id ?? (await createUser(sql, { email }));
    await sql('update public.profiles set full_name = $2 where id = $1', [userId, name]);
    // An existing account is taken as the sign that this author's comments were written before.
    if (known) continue;
    await sql(
      `insert into public.university_comments (article_id, user_id, content, language, rating, moderation_status)
       values ($1, $2, $3, 'zh', $5, 'approved'), ($1, $2, $4, 'en', $5, 'approved')`,
      [article.id, userId, zh, en, rating],
    );
  }
};
