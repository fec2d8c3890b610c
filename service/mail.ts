/*
 * Stands in for a mail service: sendMail puts each mail into the world's list and announces it,
 * and the route shows that list as a page or as JSON.
 */
import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import type { Env } from './answers';
import { timeText } from './clock';
import { page } from './page';
import type { Mail } from './records';

/** Nothing leaves this machine: a mail is printed and kept for the page `/practice/mail`. */
export const sendMail = (
  c: Context<Env>,
  mail: Omit<Mail, 'sentAt' | 'link'> & { link?: string },
): void => {
  // The newest mail goes first, which is the order the page shows. sentAt is set last, so a caller
  // cannot replace it.
  c.get('world').mails.unshift({ link: null, ...mail, sentAt: timeText() });
  // A relative link is completed with the address of the current request for the announcement; the
  // stored mail keeps the link as given.
  const link = mail.link ? ` ${new URL(mail.link, c.req.url).href}` : '';
  c.get('announce')(`Mail to ${mail.to}: ${mail.subject}. ${mail.text}${link}`);
};

export const mailRoutes = new Hono<Env>().get('/practice/mail', (c) => {
  const to = c.req.query('to')?.toLowerCase();
  // Only the asked address is lowercased, so a mail is found by it when its own `to` is in lower
  // case. Without `to`, all mails are listed.
  const mails = c.get('world').mails.filter((mail) => !to || mail.to === to);
  if (c.req.header('Accept')?.includes('application/json')) return c.json({ mails });
  return c.html(
    page(
      'Mail',
      html`<meta http-equiv="refresh" content="5" />
        ${mails.length === 0 ? html`<p>No mail yet. Codes and links sent by the service show up here.</p>` : ''}
        ${mails.map(
          (mail) => html`<article>
            <small>${mail.sentAt} to ${mail.to}</small>
            <h2>${mail.subject}</h2>
            <p>${mail.text}</p>
            ${mail.link ? html`<p><a href="${mail.link}">Open the link</a></p>` : ''}
          </article>`,
        )}`,
    ),
  );
});
