import type { Backend } from '../contract';
import { removeObjects } from '../storage';

/**
 * Removes the photos of accounts that are about to be deleted for good. A hosted project needs a function that does this
 * every day with the service key: there only the storage service deletes a file together with its row.
 */
export async function removePhotosOfDeletedAccounts(backend: Backend): Promise<void> {
  for (;;) {
    const photos = await backend.db.admin((sql) =>
      sql<{ name: string }>('select name from public.photos_to_delete() name'),
    );
    if (!photos.length) return;
    await removeObjects(
      backend,
      'food-images',
      photos.map(({ name }) => name),
    );
  }
}
