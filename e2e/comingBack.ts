/*
 * Follows a returning learner through two errands: finishing a short review, which brings up the
 * offer of a widget, and opening an unread notification that leads to the path screen. The second
 * part starts with a fresh page load, so it does not depend on where the first one ended.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { expect, journey } from './support/journey';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

journey(
  'a finished review offers the widget, and the bell leads to a message and on to its screen',
  async ({ page, open }) => {
    const preferences = { language: 'en', reviewStyle: 'quick' } as const;
    await open('/review?limit=1&src=hub_backlog', { learner: 'midway', preferences, offersWidget: true });
    await button(page, en.review.reveal_a11y).click({ position: { x: 20, y: 20 } }); // beside the word
    // The accessible name goes on after the grade, so only its beginning is matched.
    await button(page, new RegExp(`^${en.review.grades_said_short.good}`)).click();
    await button(page, en.leitnerMilestone.continue).click(); // more than 50 cards, for the first time here
    await button(page, en.common.back).click();
    await expect(page.getByText(en.widget.prompt)).toBeVisible();
    await button(page, en.widget.add).click(); // a browser has no home screen
    await expect(page.getByText(en.widget.guide)).toBeVisible();
    await button(page, en.widget.ok).click();
    await expect(page).toHaveURL('/learn');

    await page.goto('/');
    await button(page, /^Notifications, \d+ unread/).click();
    await button(page, /^Unread$/).click();
    // A locator is looked up anew at each use, so the same one serves for the count before and
    // after reading.
    const messages = button(page, /^Unread: /);
    await expect(messages.first()).toBeVisible();
    // Counting does not wait for anything, which is why the first message has to be visible before
    // this.
    const unread = await messages.count();
    await messages.filter({ hasText: 'Open: Path' }).first().click();
    await expect(page).toHaveURL('/path');
    await page.goBack();
    // Opening a message marks it as read: with 4 unread before, 3 are left.
    await expect(messages).toHaveCount(unread - 1);
  },
);
