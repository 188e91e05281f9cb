/*
 * Renders the small HTML pages behind mail links. A PageRoute returns a Page with plain texts, and
 * sendPage turns it into a document and sends it with strict headers.
 */
import type { ServerResponse } from 'node:http';
import type { Backend, Call, Locale } from '../contract';

const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
/**
 * Works in one pass, so the ampersands that it inserts are not escaped a second time.
 */
const escape = (text: string) => text.replace(/[&<>"']/g, (character) => escapes[character] ?? character);

/**
 * The texts are plain: markup in them would be shown literally. `danger` has no effect without
 * `button`.
 */
export interface Page {
  locale: Locale;
  title: string;
  text: string;
  /** The label of a button that posts the page's own address. */
  button?: string;
  /** Makes the button red. */
  danger?: boolean;
}

/**
 * The page is sent with status 200 whatever it says, so a route that wants another status has to
 * throw.
 */
export type PageRoute = (backend: Backend, call: Call) => Promise<Page>;

/**
 * The form has no action, so the button posts to the address that was opened, query included. That
 * address may carry a link's secret, and the referrer rule keeps it from being passed on.
 */
const renderPage = ({ locale, title, text, button, danger }: Page): string => `<!doctype html>
<html lang="${locale}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="referrer" content="no-referrer">
<title>${escape(title)} · Zuruvuz</title>
<meta name="color-scheme" content="light dark">
<style>
  body { font: 17px/1.6 system-ui, sans-serif; margin: 0; min-height: 100vh; display: grid; place-items: center; background: #f5f6fa; color: #1f2937 }
  main { max-width: 26rem; margin: 1rem; padding: 2rem; border-radius: 1.25rem; background: #fff; overflow-wrap: anywhere }
  h1 { font-size: 1.4rem; margin: 0 0 .75rem; text-wrap: balance }
  button { font: inherit; font-weight: 600; margin-top: 1rem; padding: .75rem 1.25rem; border: 0; border-radius: .75rem; background: #5468d4; color: #fff; cursor: pointer }
  .danger { background: #dc2626 }
  @media (prefers-color-scheme: dark) { body { background: #111214; color: #ecedee } main { background: #1e1e1e } }
</style>
<main>
  <h1>${escape(title)}</h1>
  <p>${escape(text)}</p>
  ${button ? `<form method="post"><button${danger ? ' class="danger"' : ''}>${escape(button)}</button></form>` : ''}
</main>
</html>
`;

/** Sends a page that a link in a mail opens. It has no script, cannot be framed, and its texts are escaped. */
export const sendPage = (res: ServerResponse, page: Page) => {
  // The policy blocks scripts, images and fonts, and lets the style element through only by
  // 'unsafe-inline'. Anything new on the page may need an entry here.
  res
    .writeHead(200, {
      'Content-Type': 'text/html; charset=utf-8',
      'Cache-Control': 'no-store',
      'Content-Security-Policy':
        "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'",
    })
    .end(renderPage(page));
};
