/*
 * Sets up a demo account with a month of records and returns its login. The password is read or
 * drawn first and hashed, then one admin callback finds or opens the account, stores the hash and
 * fills in the records. The user id from the first step is needed by the later statements. The
 * current weight, the message and the comments follow only when the account was opened in this
 * run.
 */
import { randomBytes } from 'node:crypto';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { getLocalDateString } from '@/lib/local-date';
import { hashPassword } from './auth/passwords';
import { confirmAddress, createUser, findUser } from './auth/users';
import type { Backend, Sql } from './contract';
import { giveBelongings } from './demo/belongings';
import { seedComments } from './demo/community';
import { fillHistory, weightOn } from './demo/history';
import { finishSetUp, personOf, setProfile } from './demo/person';

const EMAIL = 'demo@zuruvuz.local';
const DAYS = 30;
const DAY = 86_400_000;

/** Drawn once and kept where only the owner reads; in memory there is nothing to keep. */
const demoPassword = async (dataDir: string | null): Promise<string> => {
  // Without a data folder this is falsy, so nothing is read or written and a new password is drawn
  // on every call.
  const file = dataDir && join(dataDir, 'demo-password');
  const kept = file && (await readFile(file, 'utf8').catch(() => ''));
  if (kept) return kept.trim();
  const password = randomBytes(9).toString('base64url');
  if (file) await writeFile(file, `${password}\n`, { mode: 0o600 });
  return password;
};

/**
 * Refers to the latest dinner, so it must run after the history is filled. Without a dinner the
 * select has no row and nothing is inserted.
 */
const writeAboutMeal = (sql: Sql, userId: string) =>
  sql(
    `insert into public.clinic_messages (user_id, sender_name, locale, body, meal_record_id)
     select $1, (select s.name from public.tenant_staff s join public.profiles p on p.tenant_id = s.tenant_id
                  where p.id = $1 order by s.sort_order limit 1), 'zh', $2, m.id
       from public.meal_records m where m.user_id = $1 and m.meal_type = 'dinner' order by m.created_at desc limit 1`,
    [
      userId,
      '这顿晚餐搭配得不错，蛋白质和蔬菜都够。明天试试把主食换成一半糙米？\nWell balanced, with enough protein and vegetables. How about half brown rice tomorrow?',
    ],
  );

const openAccount = async (sql: Sql, now: Date): Promise<string> => {
  const userId = await createUser(sql, { email: EMAIL }, { full_name: '小禾 Robin' });
  await confirmAddress(sql, userId, 'email', EMAIL);
  // Thirty days of 86,400,000 ms before now, the date given to the belongings.
  const since = new Date(now.getTime() - DAYS * DAY);
  const [tenant] = await sql<{ id: string }>(`select id from public.tenants where slug = 'greenleaf'`);
  await finishSetUp(sql, userId, { tenant_id: tenant?.id ?? null }, since);
  await giveBelongings(sql, userId, since);
  return userId;
};

/** The account that a newcomer finds after `npm start`, with a month behind it that ends now. */
export const prepareDemo = async ({ db, dataDir }: Backend, now = new Date()) => {
  const password = await demoPassword(dataDir);
  const passwordHash = await hashPassword(password);
  await db.admin(async (sql) => {
    const known = await findUser(sql, 'email', EMAIL);
    const userId = known?.id ?? (await openAccount(sql, now));
    // Also runs for a known account, so that the returned password works even if it was drawn
    // anew.
    await sql('update auth.users set encrypted_password = $2 where id = $1', [userId, passwordHash]);
    const person = await personOf(sql, userId);
    await fillHistory(sql, person, now, DAYS);
    // A known account stops here, otherwise each start would add another message.
    if (known) return;
    await setProfile(sql, userId, { weight: weightOn(person, getLocalDateString(now)) });
    await writeAboutMeal(sql, userId);
    await seedComments(sql);
  });
  return { email: EMAIL, password };
};
