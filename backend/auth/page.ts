import type { ServerResponse } from 'node:http';
import type { Backend, Call, Locale } from '../contract';

const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
const escape = (text: string) => text.replace(/[&<>"']/g, (character) => escapes[character] ?? character);

export interface Page {
  locale: Locale;
  title: string;
  text: string;
  /** The label of a button that posts the page's own address. */
  button?: string;
}

export type PageRoute = (backend: Backend, call: Call) => Promise<Page>;

const renderPage = ({ locale, title, text, button }: Page): string => `<!doctype html>
<html lang="${locale}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="referrer" content="no-referrer">
<title>${escape(title)} · Zuruvuz</title>
<style>
  body { font: 17px/1.6 system-ui, sans-serif; margin: 0; min-height: 100vh; display: grid; place-items: center; background: #f6f7f5; color: #1d2420 }
  main { max-width: 26rem; margin: 1rem; padding: 2rem; border-radius: 1.25rem; background: #fff }
  h1 { font-size: 1.4rem; margin: 0 0 .75rem }
  button { font: inherit; font-weight: 600; margin-top: 1rem; padding: .75rem 1.25rem; border: 0; border-radius: .75rem; background: #b3261e; color: #fff; cursor: pointer }
</style>
<main>
  <h1>${escape(title)}</h1>
  <p>${escape(text)}</p>
  ${button ? `<form method="post"><button>${escape(button)}</button></form>` : ''}
</main>
</html>
`;

/** Sends a page that a link in a mail opens. It has no script, cannot be framed, and its texts are escaped. */
export const sendPage = (res: ServerResponse, page: Page) => {
  res
    .writeHead(200, {
      'Content-Type': 'text/html; charset=utf-8',
      'Cache-Control': 'no-store',
      'Content-Security-Policy':
        "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'",
    })
    .end(renderPage(page));
};
