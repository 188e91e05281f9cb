import type { Backend } from '../contract';
import { removeObjects } from '../storage';

/**
 * Removes the photos of deleted accounts. A hosted project needs a function that does this every day with the service
 * key: there only the storage service deletes a file together with its row.
 */
export async function removePhotosOfDeletedAccounts(backend: Backend): Promise<void> {
  for (;;) {
    const photos = await backend.db.admin((sql) =>
      sql<{ name: string }>('select name from public.photos_of_deleted_accounts() name'),
    );
    if (!photos.length) return;
    await removeObjects(
      backend,
      'food-images',
      photos.map(({ name }) => name),
    );
  }
}
