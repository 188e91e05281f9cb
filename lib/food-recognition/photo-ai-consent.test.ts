/*
 * Checks who gets the answer to a consent question and when the registered view is told to appear
 * or vanish. The open question and the view live in module variables, so each test removes its
 * views at the end, and the stored consent is removed before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { clearUserCaches } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';

import {
  hasPhotoAIConsent,
  PHOTO_AI_CONSENT_KEY,
  requestPhotoAIConsent,
  resolvePhotoAIConsent,
  subscribePhotoAIConsent,
} from './photo-ai-consent';

beforeEach(() => {
  kv.remove(PHOTO_AI_CONSENT_KEY);
});

it('shows a question that came first, gives the answer to the newest asker, and asks again after a "no"', async () => {
  const first = requestPhotoAIConsent();
  const gate = vi.fn();
  const leave = subscribePhotoAIConsent(gate);
  expect(gate.mock.calls).toEqual([[true]]);

  const second = requestPhotoAIConsent();
  // The second request settles the first one with "no" before the user has answered anything.
  await expect(first).resolves.toBe(false);
  resolvePhotoAIConsent(false);
  await expect(second).resolves.toBe(false);
  expect(gate).toHaveBeenLastCalledWith(false);
  expect(hasPhotoAIConsent()).toBe(false);

  const third = requestPhotoAIConsent();
  expect(gate).toHaveBeenLastCalledWith(true);
  resolvePhotoAIConsent(true);
  await expect(third).resolves.toBe(true);

  // The stored "yes" now answers by itself, without the view.
  gate.mockClear();
  await expect(requestPhotoAIConsent()).resolves.toBe(true);
  expect(gate).not.toHaveBeenCalled();
  leave();
});

it('takes an open question back when its user leaves', async () => {
  const gate = vi.fn();
  const leave = subscribePhotoAIConsent(gate);
  const asked = requestPhotoAIConsent();
  clearUserCaches();
  await expect(asked).resolves.toBe(false);
  expect(gate).toHaveBeenLastCalledWith(false);
  leave();
});

it('keeps the newer view when an older one goes away late', () => {
  const [old, fresh] = [vi.fn(), vi.fn()];
  const leaveOld = subscribePhotoAIConsent(old);
  const leaveFresh = subscribePhotoAIConsent(fresh);
  // Leaving clears the view only if it is still the registered one, so `fresh` stays.
  leaveOld();
  void requestPhotoAIConsent();
  expect(fresh).toHaveBeenCalledWith(true);
  expect(old).not.toHaveBeenCalled();
  // Closes the question, which would otherwise stay open in the module.
  resolvePhotoAIConsent(false);
  leaveFresh();
});
