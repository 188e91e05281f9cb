import { hasSnapshot, openPrepared } from '../backend/database/prepare';

/** Makes the database image once, so that test files that start side by side need not each build their own. */
export default async function prepareDatabase() {
  if (!(await hasSnapshot())) await (await openPrepared(null)).close();
}
