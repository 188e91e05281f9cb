import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';

import { request } from '../request';
import type { MakeModules } from './index';

/** expo-file-system, with its files in the phone's folder on this computer. */
export const files: MakeModules = (app, { SharedObject }) => {
  class FileSystemFile extends SharedObject {
    constructor(readonly uri: string) {
      super();
    }
    get path() {
      return fileURLToPath(this.uri);
    }
    validatePath() {}
  }

  class FileSystemUploadTask extends SharedObject {
    start(
      url: string,
      file: FileSystemFile,
      options: { httpMethod: string; headers?: Record<string, string> },
    ) {
      return app.promise(async () => {
        const headers = { 'content-type': 'application/octet-stream', ...options.headers };
        const body = readFileSync(file.path);
        const response = await request(url, { method: options.httpMethod, headers, body });
        return app.main.copy({ status: response.status, body: await response.text(), headers: {} });
      });
    }
  }

  const folder = `${pathToFileURL(app.phone.disk)}/`;
  return {
    FileSystem: {
      constants: { documentDirectory: folder, cacheDirectory: folder },
      classes: { FileSystemFile, FileSystemUploadTask },
    },
  };
};
