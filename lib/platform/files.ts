import { Directory, File, Paths } from 'expo-file-system';

/** Small texts in the app's documents folder, and files in its cache. Names are plain, without folders. */
export const files = {
  readDocument(name: string): string | null {
    try {
      const file = new File(Paths.document, name);
      return file.exists ? file.textSync() : null;
    } catch {
      return null;
    }
  },

  writeDocument(name: string, text: string): boolean {
    try {
      const file = new File(Paths.document, name);
      if (!file.exists) file.create();
      file.write(text);
      return true;
    } catch {
      return false;
    }
  },

  /** Deletes a file or folder below the documents folder. Returns whether it is gone afterwards. */
  removeDocument(name: string): boolean {
    try {
      const file = new File(Paths.document, name);
      if (file.exists) file.delete();
      const folder = new Directory(Paths.document, name);
      if (folder.exists) folder.delete();
      return true;
    } catch {
      return false;
    }
  },

  /** Writes a file into the cache and returns its address, or null on failure. Call `releaseCache` after use. */
  writeCache(name: string, bytes: Uint8Array<ArrayBuffer>): string | null {
    try {
      const file = new File(Paths.cache, name);
      file.write(bytes);
      return file.uri;
    } catch {
      return null;
    }
  },

  releaseCache(address: string): void {
    try {
      new File(address).delete();
    } catch {
      // The system clears the cache by itself later.
    }
  },
};
