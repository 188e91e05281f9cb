/**
 * Answers that arrive in pieces. `postStream` passes on the text as it arrives, and `createEventReader` finds the
 * events in a text. Services combine the two as they need.
 */

/** How a service writes its events. */
export interface EventFraming {
  /** The characters that end an event. */
  end: '\n' | '\n\n';
  /** Returns the data of an event, or null when the event has none (a comment, another field). */
  dataOf(event: string): string | null;
}

/**
 * Takes text in pieces, which may be cut anywhere, and passes the data of each complete event to `onData`. Each
 * character is searched only once. An event without its end is never read.
 */
export function createEventReader(framing: EventFraming, onData: (data: string) => void) {
  const { end, dataOf } = framing;
  const tailOf = (text: string) => text.slice(text.length - (end.length - 1));
  let held: string[] = [];
  let tail = ''; // the end of the last piece, which may hold the first half of a blank line
  return {
    push(piece: string): void {
      held.push(piece);
      const searched = tail + piece;
      if (!searched.includes(end)) {
        tail = tailOf(searched);
        return;
      }
      const events = held.join('').split(end);
      const unfinished = events.pop() ?? '';
      held = [unfinished];
      tail = tailOf(unfinished);
      for (const event of events) {
        const data = dataOf(event);
        if (data !== null) onData(data);
      }
    },
  };
}

interface StreamRequest {
  url: string;
  headers: Record<string, string>;
  /** The request's body, sent as JSON. */
  body: object;
  /** Time limit for the whole exchange, including the time in which text arrives. */
  timeoutMs?: number;
  signal?: AbortSignal;
  /** Called when the answer begins. */
  onHead?: (head: StreamHead) => void;
  onText: (piece: string) => void;
}

interface StreamHead {
  /** 0 when no answer came */
  status: number;
  /** The answer's content type in lower case, or "" when there is none */
  contentType: string;
}

interface StreamEnd extends StreamHead {
  reason: 'complete' | 'network' | 'timeout' | 'aborted';
}

/** Posts a request and passes on the answer while it arrives. Always resolves, and calls no callback after that. */
export function postStream(request: StreamRequest): Promise<StreamEnd> {
  const { url, headers, body, timeoutMs, signal, onHead, onText } = request;
  return new Promise((resolve) => {
    const controller = new AbortController();
    let head: StreamHead = { status: 0, contentType: '' };
    let open = true;

    // The promise resolves here and not when the aborted request fails, which some phones report late or never.
    const finish = (reason: StreamEnd['reason']) => {
      if (!open) return;
      open = false;
      clearTimeout(timer);
      signal?.removeEventListener('abort', onAbort);
      resolve({ reason, ...head });
      if (reason !== 'complete') controller.abort();
    };
    const onAbort = () => finish('aborted');
    const timer = timeoutMs ? setTimeout(() => finish('timeout'), timeoutMs) : undefined;
    signal?.addEventListener('abort', onAbort);

    const read = async () => {
      const init = { method: 'POST', headers, body: JSON.stringify(body), signal: controller.signal };
      const response = await fetch(url, init);
      if (!open) return;
      head = {
        status: response.status,
        contentType: response.headers.get('content-type')?.toLowerCase() ?? '',
      };
      onHead?.(head);
      const reader = response.body?.getReader();
      const decoder = new TextDecoder(); // keeps the bytes of a character that is cut in two
      while (reader && open) {
        const { done, value } = await reader.read();
        if (!open) return;
        const text = decoder.decode(value, { stream: !done });
        if (text) onText(text);
        if (done) break;
      }
    };

    if (signal?.aborted) finish('aborted');
    else
      read().then(
        () => finish('complete'),
        () => finish('network'),
      );
  });
}
