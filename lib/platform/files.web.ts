import { kvStore } from './kv-store';

const key = (name: string) => `file::${name}`;

/** A page has no documents folder, so the texts are stored under local keys. */
export const files = {
  readDocument(name: string): string | null {
    try {
      return kvStore.get(key(name));
    } catch {
      return null;
    }
  },

  writeDocument(name: string, text: string): boolean {
    try {
      kvStore.set(key(name), text);
      return true;
    } catch {
      return false;
    }
  },

  removeDocument(name: string): boolean {
    try {
      kvStore.remove(key(name));
      return true;
    } catch {
      return false;
    }
  },

  writeCache: (_name: string, bytes: Uint8Array<ArrayBuffer>): string | null =>
    URL.createObjectURL(new Blob([bytes])),

  releaseCache: (address: string): void => URL.revokeObjectURL(address),
};

/** Resolves to the bytes as a `data:` address. */
export function dataAddress(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}
