const CLOSED = ['UND_ERR_SOCKET', 'ECONNRESET'];

/** Sends a request. Like Android, repeats it if the server had already closed the kept-alive connection. */
export async function request(url: string, options: RequestInit): Promise<Response> {
  try {
    return await fetch(url, options);
  } catch (error) {
    const { code } = Object((error as Error).cause) as { code?: string };
    if (!code || !CLOSED.includes(code)) throw error;
    return fetch(url, options);
  }
}
