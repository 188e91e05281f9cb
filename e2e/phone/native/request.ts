const CLOSED = ['UND_ERR_SOCKET', 'ECONNRESET'];

/** Like Android's, asks again when the server has meanwhile closed a connection that was kept for later. */
export async function request(url: string, options: RequestInit): Promise<Response> {
  try {
    return await fetch(url, options);
  } catch (error) {
    const { code } = Object((error as Error).cause) as { code?: string };
    if (!code || !CLOSED.includes(code)) throw error;
    return fetch(url, options);
  }
}
