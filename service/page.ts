/*
 * Wraps a title and ready markup in the HTML document that the service's own pages share, with
 * styles inline so that no other file has to be served. The html tag escapes the title as plain
 * text, while content made with the same tag goes in as markup.
 */
import { html } from 'hono/html';

/**
 * Content has to come from the html tag: a plain string would be escaped and show its tags as
 * text.
 */
type Markup = ReturnType<typeof html>;

/** The plain frame of the service's own pages. */
export const page = (title: string, content: Markup): Markup => html`<!doctype html>
  <html lang="en">
    <head>
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${title} · Practice service</title>
      <style>
        body { font: 16px/1.5 system-ui, sans-serif; max-width: 34rem; margin: 2rem auto; padding: 0 1rem; color: #17233c; background: #f4f6fb; }
        article, form { background: #fff; border: 1px solid #dbe2f0; border-radius: 14px; padding: 1rem 1.25rem; margin: 0 0 1rem; }
        h2 { font-size: 1.1rem; margin: 0.2rem 0; }
        small { color: #5d6b85; }
        button, .button { display: block; box-sizing: border-box; width: 100%; text-align: left; font: inherit; padding: 0.7rem 1rem; margin: 0.5rem 0; border: 1px solid #c4cfe6; border-radius: 10px; background: #fff; color: inherit; text-decoration: none; cursor: pointer; }
        input { font: inherit; padding: 0.6rem; width: 100%; box-sizing: border-box; border: 1px solid #c4cfe6; border-radius: 10px; }
        code { word-break: break-all; }
        img, svg { max-width: 100%; }
      </style>
    </head>
    <body>
      <nav><a href="/practice/mail">Mail</a> · <a href="/practice/link-device">Link a device</a></nav>
      <h1>${title}</h1>
      ${content}
    </body>
  </html>`;
