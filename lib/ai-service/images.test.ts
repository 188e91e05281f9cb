/*
 * Checks the photo calls against a test server: the names, headers and bytes of uploads, copying
 * between keys, and the cache of food pictures. The tests queue answers on the server, make the
 * calls and then look at the requests it has recorded. Server, token and picture cache are module
 * state, so they are set anew before each test.
 */
import { afterAll, beforeEach, expect, it, vi } from 'vitest';

import * as ai from '@/lib/ai-service';
import { mealImageSource } from '@/lib/http/meal-images';

/**
 * `vi.hoisted` runs before the imports are evaluated, so the server is already up when the modules
 * under test load.
 */
const server = await vi.hoisted(async () => (await import('@/lib/ai-service/test-server')).startTestServer());
afterAll(() => server.close());

beforeEach(() => {
  server.reset();
  ai.setAiServiceAccessToken('opaque');
  ai.clearFoodImageCache();
});

/**
 * Not valid UTF-8, so a photo sent as text or left in base64 would not compare equal below.
 */
const photo = Buffer.from([0xff, 0xd8, 0x00, 0x80, 0xff]);
const base64 = photo.toString('base64');

// The thirteen digits are `Date.now()` in milliseconds. The reduced copy has none, because its
// name comes from the source path.
it.each([
  ['bytes', () => ai.uploadFoodImage('u1', base64, 'png'), /^u1\/\d{13}_[0-9a-z]{6}\.png$/],
  [
    'a local file',
    () => ai.uploadFoodImageFile('u1', `data:image/jpeg;base64,${base64}`, 5_000),
    /^u1\/\d{13}_[0-9a-z]{6}\.jpg$/,
  ],
  [
    'the reduced copy',
    () => ai.uploadCompressedImage('u1', base64, 'u1/17_abc.png'),
    /^u1\/17_abc_compressed\.jpg$/,
  ],
])('stores %s as raw bytes', async (_, upload, path) => {
  server.json({ Key: 'x' });
  expect(await upload()).toEqual({ success: true, path: expect.stringMatching(path) });
  const [request] = server.seen;
  expect(request.path.replace('/storage/v1/object/food-images/', '')).toMatch(path);
  // The type is JPEG even for the name that ends in `.png`.
  expect(request.headers).toMatchObject({
    authorization: 'Bearer opaque',
    apikey: 'public-key',
    'content-type': 'image/jpeg',
  });
  expect(request.body).toEqual(photo);

  server.json({}, 400);
  expect(await upload()).toEqual({ success: false, error: '上传失败: 400' });
});

it('a photo is read back from where it was put, whatever its name', async () => {
  server.json({ Key: 'x' });
  const stored = await ai.uploadCompressedImage('u1', base64, 'u1/午餐 #1?.png');
  if (!stored.success) throw new Error(stored.error);
  const { uri } = mealImageSource(stored.path);
  // Left unescaped, `#` or `?` would end the path of the address.
  expect(uri).toMatch(/u1\/%E5%8D%88%E9%A4%90%20%231%3F_compressed\.jpg$/);
  expect(uri).toBe(server.url + server.seen[0].path);
});

it('copies by key', async () => {
  server.json({});
  expect(await ai.copyFoodImage('u1/a.jpg', 'u1/b.jpg')).toEqual({ success: true, path: 'u1/b.jpg' });
  expect(server.bodies()).toEqual([
    { bucketId: 'food-images', sourceKey: 'u1/a.jpg', destinationKey: 'u1/b.jpg' },
  ]);
  server.json({}, 404);
  expect(await ai.copyFoodImage('u1/a.jpg', 'u1/b.jpg')).toEqual({ success: false });
});

it('asks once for the picture of a food, again only after a placeholder', async () => {
  // One character below the limit and exactly at it.
  const [placeholder, picture] = ['x'.repeat(4095), 'x'.repeat(4096)];
  server.json({ success: true, imageDataUri: placeholder });
  server.json({ success: true, imageDataUri: picture });
  server.json({}, 500);
  expect(await ai.searchFoodImage('面')).toBeNull();
  expect(await ai.searchFoodImage('面')).toBe(picture);
  expect(await ai.searchFoodImage('面')).toBe(picture);
  expect(await ai.searchFoodImage('茶')).toBeNull();
  expect(await ai.searchFoodImage('茶')).toBeNull();
  // Five searches make three requests: the placeholder was not kept, while the picture and the
  // failed search were.
  expect(server.bodies()).toEqual(['面 food', '面 food', '茶 food'].map((imageSearch) => ({ imageSearch })));
});

// This test must be the last: its aborted request may still reach the server and take the next test's answer.
it('an upload ends at its limit', async () => {
  // Two handlers that never answer, one for each upload.
  server.answers.push(
    () => {},
    () => {},
  );
  expect(await ai.uploadFoodImage('u1', base64, 'jpg', 50)).toMatchObject({ success: false });
  expect(await ai.uploadFoodImageFile('u1', `data:,x`, 50)).toEqual({ success: false, error: 'timeout' });
});
