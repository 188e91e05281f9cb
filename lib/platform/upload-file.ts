import { File } from 'expo-file-system';

export interface FileUpload {
  /** Resolves to the HTTP status, and rejects when there is no answer. */
  status: Promise<number>;
  cancel(): void;
}

/** Posts the bytes of a local file as they are, without taking them into memory. */
export function uploadFile(uri: string, url: string, headers: Record<string, string>): FileUpload {
  const task = new File(uri).createUploadTask(url, { httpMethod: 'POST', headers });
  return { status: task.uploadAsync().then((answer) => answer.status), cancel: () => task.cancel() };
}
