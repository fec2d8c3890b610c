/*
 * Walks through signing in, registering, recovering a password and signing out, with a service
 * that can be told to fail. The tests press what a user presses and judge by the texts on the
 * screen; the last one also counts the sales that reached the service. Faults are set before the
 * press that should meet them, and they hold until the service is told to behave.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import { button, openTill, practice, sellUnsent, signIn, signOut } from './till';

/**
 * Without `exact`, "Email" would also match "Code from your email", as labels are otherwise
 * compared by part and without regard to case.
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true }).last();

test('signing in with two steps, though the network drops at the second', async ({
  page,
  context,
  request,
}) => {
  await page.goto('/');
  await button(page, 'Log In').click();
  await signIn(page, 'ruth@pembra.test');
  await expect(page.getByText('We sent a code to ruth@pembra.test.')).toBeVisible();

  const code = await practice(request).codeSentTo('ruth@pembra.test');
  // The wrong code must differ from the real one, so 222222 steps in should the real code happen
  // to be 111111.
  await field(page, 'Code from your email').fill(code === '111111' ? '222222' : '111111');
  await button(page, 'Sign in').click();
  await expect(page.getByText('That code is not right. Check the newest email.')).toBeVisible();

  await field(page, 'Code from your email').fill(code);
  await context.setOffline(true);
  await button(page, 'Sign in').click();
  await expect(page.getByText('Could not reach the server.')).toBeVisible();
  await context.setOffline(false);
  // Nothing is typed again here: the code has to stay in its field when the request fails, and
  // still be good for a second try.
  await button(page, 'Sign in').click();
  await expect(page.getByText('Welcome to Pembra Stores')).toBeVisible();
});

test('a refused sign-in says why and keeps what was typed', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Log In').click();
  await signIn(page, 'owner@pembra.test', 'wrong');
  await expect(page.getByText('Could not sign you in')).toBeVisible();
  await expect(page.getByText('The email or password is wrong.')).toBeVisible();
  await button(page, 'Got it').click();
  await expect(field(page, 'Email')).toHaveValue('owner@pembra.test');

  // Only the password is typed anew, so this sign-in also relies on the email that was kept.
  await field(page, 'Password').fill('Practice1');
  await button(page, 'Log In').click();
  await expect(page.getByText('Welcome to Pembra Stores')).toBeVisible();
});

test('a server error never counts as an account made or a code sent', async ({ page, request }) => {
  const fail = (path: string) =>
    practice(request).fault({ method: 'POST', path, kind: 'error500', times: 'forever' });
  await fail('/auth/register');
  await fail('/auth/reset-password/*');
  await page.goto('/');
  await button(page, 'Create an account').click();
  await field(page, 'First Name').fill('Mary');
  await field(page, 'Last Name').fill('Phiri');
  await field(page, 'Email').fill('mary@shop.test');
  await field(page, 'Phone Number').fill('097 712 3456');
  await field(page, 'Password').fill('Secret123');
  await button(page, 'Create Account').click();
  // After a server error the app can't know whether the account was made, so it must claim
  // neither.
  await expect(page.getByText(/The account may have been created/)).toBeVisible();
  await button(page, 'Got it').click();

  await page.getByRole('link', { name: 'Log In' }).click();
  await page.getByRole('link', { name: 'Forgot Password?' }).click();
  await field(page, 'Email').fill('mary@shop.test');
  await button(page, 'Send Reset Code').click();
  await expect(page.getByText('Server Error')).toBeVisible();
  // Still being on the recovery screen shows that the app didn't move on as if a code had been
  // sent.
  await expect(page.getByText('Password recovery')).toBeVisible();
});

test('signing out with unsent sales, which wait for their user', async ({ page, request }) => {
  test.slow(); // the app starts four times
  const { service, before } = await openTill(page, request);
  await service.fault({ path: '*', kind: 'no-answer', ms: 0, times: 'forever' });
  await sellUnsent(page);

  await page.goto('/');
  await signOut(page);
  await expect(page.getByText(/^1 sale hasn't been sent yet\./)).toBeVisible();
  await button(page, 'Stay signed in').click();
  await expect(page.getByText('My Account')).toBeVisible();
  await button(page, 'Log out').click();
  await button(page, 'Sign out anyway').click();

  await button(page, 'Log In').click();
  await expect(page.getByText(/^1 sale is waiting on this phone\./)).toBeVisible();
  // The service has to answer again before anyone can sign in, but the waiting sale belongs to
  // another user than the next one.
  await service.behave();
  await signIn(page, 'grace@pembra.test');
  await expect(page.getByText(/^Good \w+, Grace$/)).toBeVisible();
  await signOut(page);
  await button(page, 'Log In').click();
  // This count must be read before the owner signs in. It shows that the other user's visit didn't
  // send the owner's sale.
  expect(await service.sales(1)).toHaveLength(before);
  await signIn(page, 'owner@pembra.test');
  // The sale goes out some time after the sign-in, hence the polling.
  await expect.poll(async () => (await service.sales(1)).length).toBe(before + 1);
});
