/*
 * Renders the given content into a complete HTML document on the server and wraps it in a
 * response, with the site's name as title and header.
 */
import type { ComponentChild } from 'preact';
import { renderToString } from 'preact-render-to-string';
import { style } from './organiser/style';

/**
 * Appended after the shared style, so on equal specificity these rules win.
 */
const NARROW =
  'main { max-width: 34rem; padding: 1rem; } header { color: #fff; font-weight: 600; } video { width: 100%; }';

/** A small page of a web site that the app sends attendees to. */
export function sitePage(site: string, content: ComponentChild, status = 200) {
  const html = renderToString(
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <link rel="icon" href="/pictures/icon" />
        <title>{site}</title>
        <style dangerouslySetInnerHTML={{ __html: style + NARROW }} />
      </head>
      <body>
        <header>{site}</header>
        <main>{content}</main>
      </body>
    </html>,
  );
  // JSX can't express the doctype, and without it browsers fall back to quirks mode.
  return new Response(`<!doctype html>${html}`, { status, headers: { 'content-type': 'text/html; charset=utf-8' } });
}
