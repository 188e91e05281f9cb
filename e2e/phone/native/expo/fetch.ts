import { request } from '../request';
import type { MakeModules } from './index';

interface RequestOptions {
  method: string;
  headers?: [string, string][];
  redirect?: RequestRedirect;
}

/** expo/fetch, which sends the app's requests to its backend. */
export const fetching: MakeModules = (app, { SharedObject }) => {
  const { main } = app;

  // The JavaScript of expo/fetch extends this class and passes its own instance to `NativeRequest`.
  class NativeResponse extends SharedObject {
    #response: Response | null = null;
    static answer = (target: NativeResponse, response: Response) => void (target.#response = response);

    get status() {
      return this.#response?.status ?? -1;
    }
    get statusText() {
      return this.#response?.statusText ?? '';
    }
    get url() {
      return this.#response?.url ?? '';
    }
    get redirected() {
      return this.#response?.redirected ?? false;
    }
    get _rawHeaders() {
      return main.copy([...(this.#response?.headers ?? [])]);
    }

    startStreaming() {
      const read = async () => {
        for await (const part of (this.#response?.body ?? []) as AsyncIterable<Uint8Array>) {
          this.emit('didReceiveResponseData', main.make.bytes(part));
        }
        this.emit('didComplete');
      };
      read().catch((error: Error) => this.emit('didFailWithError', error.message));
      return app.promise(async () => null);
    }
    cancelStreaming() {
      void this.#response?.body?.cancel().catch(() => {});
    }
    arrayBuffer() {
      return app.promise(
        async () => main.make.bytes(new Uint8Array(await this.#response!.arrayBuffer())).buffer,
      );
    }
    text() {
      return app.promise(async () => this.#response!.text());
    }
  }

  class NativeRequest extends SharedObject {
    #controller = new AbortController();
    constructor(readonly response: NativeResponse) {
      super();
    }
    start(url: string, { method, headers, redirect }: RequestOptions, body: Uint8Array | null) {
      return app.promise(async () => {
        app.requests++;
        try {
          const { signal } = this.#controller;
          const sent = body && new Uint8Array(body);
          const options = { method, headers: [...(headers ?? [])], body: sent, redirect, signal };
          NativeResponse.answer(this.response, await request(url, options));
        } finally {
          app.requests--;
        }
      });
    }
    cancel() {
      this.#controller.abort();
    }
  }

  return { ExpoFetchModule: { classes: { NativeResponse, NativeRequest } } };
};
