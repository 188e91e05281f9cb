import { failure, type FetchResult, resultFromResponse } from './result';

export interface JsonRequest {
  /** "GET" when absent. */
  method?: string;
  headers?: HeadersInit;
  body?: string;
}

/**
 * Sends a request by XMLHttpRequest, which reports when the body has been sent. `fetch` cannot do that. `ms` limits the
 * whole exchange, including the body of the answer.
 */
export function uploadJson<T>(
  url: string,
  request: JsonRequest,
  ms: number,
  onUploaded: () => void,
): Promise<FetchResult<T>> {
  return new Promise((resolve) => {
    const xhr = new XMLHttpRequest();
    let open = true;
    const settle = (result: FetchResult<T>) => {
      open = false;
      clearTimeout(timer);
      resolve(result);
    };
    const timer = setTimeout(() => {
      settle(failure('timeout', 'timeout'));
      xhr.abort();
    }, ms);

    let told = false;
    const uploaded = () => {
      if (told || !open) return;
      told = true;
      try {
        onUploaded();
      } catch {
        // A failing listener must not stop the upload.
      }
    };
    xhr.upload.onprogress = (event) => {
      if (event.lengthComputable && event.loaded >= event.total) uploaded();
    };
    xhr.upload.onload = uploaded;
    // A broken connection goes through the same states, but with status 0.
    xhr.onreadystatechange = () => {
      if (xhr.readyState >= 2 && xhr.status > 0) uploaded();
    };
    xhr.onerror = () => settle(failure('network', 'network'));
    xhr.onload = () => settle(resultFromResponse(xhr.status, xhr.responseText ?? ''));

    try {
      xhr.open((request.method ?? 'GET').toUpperCase(), url);
      new Headers(request.headers).forEach((value, name) => xhr.setRequestHeader(name, value));
      xhr.send(request.body ?? null);
    } catch {
      settle(failure('network', 'network'));
    }
  });
}
