/*
 * Prepares the demo account and returns its email and password. One admin callback finds or opens
 * the account, stores the password's hash and fills the records up to now, then adds the clinic's
 * message and the comments. The clinic comes after the records because its message points to a
 * stored dinner. Photos are added last, outside the callback, for the user id that it returned.
 */
import { randomBytes } from 'node:crypto';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { getLocalDateString } from '@/lib/dates/local-date';
import { hashPassword } from '../auth/passwords';
import { confirmAddress, createUser, findUser } from '../auth/users';
import type { Backend, Sql } from '../contract';
import { giveBelongings } from './belongings';
import { seedComments } from './community';
import { fillHistory, weightOn } from './history';
import { finishSetUp, personOf, setProfile } from './person';
import { addPhotos } from './photos';

const EMAIL = 'demo@zuruvuz.local';
const DAYS = 30;
const DAY = 86_400_000;

/** If there is a data folder, the password is created once and stored in a file that only its owner can read. */
const demoPassword = async (dataDir: string | null): Promise<string> => {
  const file = dataDir && join(dataDir, 'demo-password');
  // A file that cannot be read, as on a first start, leads to a new password instead of an error.
  const kept = file && (await readFile(file, 'utf8').catch(() => ''));
  // The file ends with a newline that is not part of the password.
  if (kept) return kept.trim();
  // Nine bytes make exactly 12 characters, with no padding.
  const password = randomBytes(9).toString('base64url');
  // The mode counts only when the file is created. An existing file keeps its permissions.
  if (file) await writeFile(file, `${password}\n`, { mode: 0o600 });
  return password;
};

const MESSAGE = [
  '这顿晚餐搭配得不错，蛋白质和蔬菜都够。明天试试把一半主食换成糙米？',
  'A well-balanced dinner, with enough protein and vegetables. How about half brown rice tomorrow?',
].join('\n');

/** Assigns the account to a clinic and adds a first message, unless the account already has one. */
const meetClinic = async (sql: Sql, userId: string) => {
  const [met] = await sql('select 1 from public.clinic_messages where user_id = $1 limit 1', [userId]);
  if (met) return;
  // Has to come before the insert, which finds the sender through the profile's `tenant_id`.
  await sql(
    `update public.profiles set tenant_id = (select id from public.tenants where slug = 'greenleaf') where id = $1`,
    [userId],
  );
  // Both joins need a match: without a staff member or a dinner no message is written, and the
  // next start tries again.
  await sql(
    `insert into public.clinic_messages (user_id, sender_name, locale, body, meal_record_id)
     select p.id, s.name, 'zh', $2, m.id
       from public.profiles p
       join lateral (select name from public.tenant_staff where tenant_id = p.tenant_id order by sort_order limit 1) s on true
       join lateral (select id from public.meal_records where user_id = p.id and meal_type = 'dinner'
                      order by created_at desc limit 1) m on true
      where p.id = $1`,
    [userId, MESSAGE],
  );
};

const openAccount = async (sql: Sql, now: Date): Promise<string> => {
  const userId = await createUser(sql, { email: EMAIL });
  await confirmAddress(sql, userId, 'email', EMAIL);
  const since = new Date(now.getTime() - DAYS * DAY);
  await finishSetUp(sql, userId, {}, since);
  await giveBelongings(sql, userId, since);
  const person = await personOf(sql, userId);
  // The weight falls by 0.06 kg a day down to the target, so 30 days take off 1.8 kg at most. The
  // person is read first because the calculation needs its starting values.
  await setProfile(sql, userId, {
    full_name: '小禾 Robin',
    weight: weightOn(person, getLocalDateString(now)),
  });
  return userId;
};

/** Creates the demo account of `npm start` with a month of records, or brings an existing one up to date. */
export const prepareDemo = async (backend: Backend, now = new Date()) => {
  const password = await demoPassword(backend.dataDir);
  const passwordHash = await hashPassword(password);
  const userId = await backend.db.admin(async (sql) => {
    const id = (await findUser(sql, 'email', EMAIL))?.id ?? (await openAccount(sql, now));
    // Needed for existing accounts as well, since the password is new whenever no stored one was
    // found.
    await sql('update auth.users set encrypted_password = $2 where id = $1', [id, passwordHash]);
    await fillHistory(sql, await personOf(sql, id), now, DAYS);
    await meetClinic(sql, id);
    await seedComments(sql);
    return id;
  });
  await addPhotos(backend, userId);
  return { email: EMAIL, password };
};
