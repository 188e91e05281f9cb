/*
 * Carries requests over Node's fetch and sockets over ws, and reports their progress as the events
 * that React Native listens for. The caller chooses the ids, which link each event and each later
 * call to its request or socket. A successful request emits its response, then its data, then its
 * completion.
 */
import WebSocket from 'ws';

import type { App } from '../app';
import { quiet, type NativeModule } from './module';
import { request } from './request';

/** React Native's requests and sockets. The app's own requests go through expo/fetch. */
export function network(app: App): Record<string, NativeModule> {
  const requests = new Map<number, AbortController>();
  const sockets = new Map<number, WebSocket>();

  async function send(id: number, url: string, options: RequestInit, responseType: string): Promise<void> {
    // Fetch also resolves for statuses such as 404, so these pass through here like any other
    // response.
    const response = await request(url, options);
    const headers = Object.fromEntries(response.headers);
    app.emit('didReceiveNetworkResponse', [id, response.status, headers, url]);
    const data = Buffer.from(await response.arrayBuffer());
    app.emit('didReceiveNetworkData', [id, data.toString(responseType === 'base64' ? 'base64' : 'utf8')]);
  }

  return {
    Networking: quiet({
      sendRequest(
        method: string,
        url: string,
        id: number,
        headers: [string, string][],
        data: { string?: string; base64?: string } | null,
        responseType: string,
      ) {
        const controller = new AbortController();
        requests.set(id, controller);
        // Base64 data are decoded to bytes first; otherwise the plain string is sent. Null data
        // give no body.
        const body = data?.base64 ? Buffer.from(data.base64, 'base64') : data?.string;
        // Both outcomes end in the same event, and only the second one carries a message. An
        // aborted request arrives there too.
        send(id, url, { method, headers, body, signal: controller.signal }, responseType).then(
          () => app.emit('didCompleteNetworkResponse', [id, null, false]),
          (error: Error) => app.emit('didCompleteNetworkResponse', [id, error.message, false]),
        );
      },
      abortRequest: (id: number) => requests.get(id)?.abort(),
    }),
    BlobModule: quiet({ getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }) }),
    FileReaderModule: {},

    WebSocketModule: quiet({
      connect(url: string, protocols: string[] | null, options: { headers?: object } | null, id: number) {
        const socket = new WebSocket(url, protocols ?? [], { headers: { ...options?.headers } });
        const tell = (event: string, payload: object) => app.emit(event, { id, ...payload });
        sockets.set(id, socket);
        // Ends the connection together with the app, without waiting for the server's side of the
        // closing handshake.
        app.onEnd.push(() => socket.terminate());
        socket.on('open', () => tell('websocketOpen', { protocol: socket.protocol }));
        socket.on('message', (data) => tell('websocketMessage', { type: 'text', data: String(data) }));
        socket.on('close', (code, reason) => tell('websocketClosed', { code, reason: String(reason) }));
        socket.on('error', ({ message }) => tell('websocketFailed', { message }));
      },
      // An unknown id is ignored. The ws package throws if a message is sent while the socket is
      // still connecting, so callers have to wait for websocketOpen.
      send: (message: string, id: number) => sockets.get(id)?.send(message),
      close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
    }),
  };
}
