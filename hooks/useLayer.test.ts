// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { expect, it } from 'vitest';

import { OwnLayer, useLayer, useScreensCovered, useScreensOnTop, useUncovered, type Level } from './useLayer';

/**
 * Each call renders a component of its own, so the layers can only learn of each other through
 * state outside of them.
 */
const layer = (level: Level = 'sheet') =>
  renderHook(({ wanted }) => useLayer(level, wanted), { initialProps: { wanted: true } });

/**
 * 'open' means visible beneath another layer, 'closed' also covers a layer that is wanted but has
 * to wait.
 */
const places = (...layers: ReturnType<typeof layer>[]) =>
  layers.map(({ result: { current } }) => (current.onTop ? 'top' : current.open ? 'open' : 'closed'));

it('puts the newest layer on top, and the one beneath it when that closes', () => {
  const [sheet, dialog] = [layer(), layer()];
  expect(places(sheet, dialog)).toEqual(['open', 'top']);
  dialog.rerender({ wanted: false });
  expect(places(sheet, dialog)).toEqual(['top', 'closed']);
  dialog.rerender({ wanted: true });
  // The lower layer goes first here: its removal must not take the dialog above it along.
  sheet.unmount();
  expect(places(dialog)).toEqual(['top']);
  dialog.unmount();
});

it('lets a full-screen page cover what is open, and what would open above it wait', () => {
  const screens = renderHook(() => [useScreensOnTop(), useScreensCovered()]);
  const sheet = layer();
  // An ordinary sheet takes the screens off the top but does not count as covering them.
  expect(screens.result.current).toEqual([false, false]);
  const [maintenance, question] = [layer('maintenance'), layer()];
  // The sheet that was open before stays open beneath the page, whereas the question, wanted
  // later, has to wait.
  expect(places(sheet, maintenance, question)).toEqual(['open', 'top', 'closed']);
  const [update, welcome] = [layer('update'), layer('welcome')];
  expect(places(maintenance, update, welcome)).toEqual(['open', 'top', 'closed']);
  expect(screens.result.current).toEqual([false, true]);

  update.unmount();
  // The welcome page still waits, so it ranks below maintenance and not just below the update.
  expect(places(maintenance, question, welcome)).toEqual(['top', 'closed', 'closed']);
  welcome.unmount();
  maintenance.unmount();
  // The question opens without being asked for again, above the older sheet.
  expect(places(sheet, question)).toEqual(['open', 'top']);
  expect(screens.result.current).toEqual([false, false]);
  sheet.unmount();
  question.unmount();
  expect(screens.result.current).toEqual([true, false]);
});

it('keeps a layer closed that is wanted in the same moment as the page above it', () => {
  // Both are wanted in one render, so the sheet cannot rely on finding the page already open.
  const both = renderHook(() => [useLayer('maintenance', true), useLayer('sheet', true)]);
  expect(both.result.current).toMatchObject([
    { open: true, onTop: true },
    { open: false, onTop: false },
  ]);
  both.unmount();
});

it('tells a view whether anything lies over its own layer', () => {
  const sheet = layer();
  const inSheet = ({ children }: { children: ReactNode }) =>
    createElement(OwnLayer, { value: sheet.result.current.id }, children);
  // The first view has no `OwnLayer` and belongs to the screens, so the sheet covers it but not
  // the second view.
  const views = [renderHook(useUncovered), renderHook(useUncovered, { wrapper: inSheet })];
  const uncovered = () => views.map(({ result }) => result.current);
  expect(uncovered()).toEqual([false, true]);
  const dialog = layer();
  expect(uncovered()).toEqual([false, false]);
  dialog.unmount();
  sheet.unmount();
  // A view whose own layer is gone does not count as uncovered, although nothing lies above it.
  expect(uncovered()).toEqual([true, false]);
});
