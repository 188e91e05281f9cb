import { hasSnapshot, openPrepared } from '../backend/database/prepare';

/** Builds the database image before the tests, so that parallel test files do not each build their own. */
export default async function prepareDatabase() {
  if (!(await hasSnapshot())) await (await openPrepared(null)).close();
}
