// @vitest-environment jsdom
import { cleanup, render, waitFor } from '@testing-library/react';
import { Component, type ComponentProps } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { CameraPreview as PhonePreview, type CameraHandle } from './camera.tsx';
import { CameraPreview } from './camera.web';
import { permissions as phonePermissions } from './permissions.ts';
import { permissions } from './permissions.web';

/** Mock of `expo-camera`, which the app loads only on first use. */
const phone = {
  // Each mount of `CameraView` replaces this function, so a test can choose the moment at which
  // the camera becomes ready.
  onCameraReady: () => {},
  takePictureAsync: vi.fn(),
  getCameraPermissionsAsync: vi.fn(),
  requestCameraPermissionsAsync: vi.fn(),
};
/**
 * A class, because a ref to it gives the instance, on which the preview calls `takePictureAsync`.
 */
class CameraView extends Component<{ onCameraReady: () => void }> {
  takePictureAsync = phone.takePictureAsync;
  componentDidMount() {
    phone.onCameraReady = this.props.onCameraReady;
  }
  /**
   * The text shows a test that the lazily loaded view has mounted.
   */
  render = () => 'preview';
}
// `doMock` is not hoisted like `mock`, so it can use the constants above. It still comes in time,
// because the package is imported only on first use.
vi.doMock('expo-camera', () => ({ Camera: phone, CameraView }));

const getUserMedia = vi.fn();
const query = vi.fn();
beforeEach(() => {
  // Also drops answers that a test has queued but not used, which would otherwise reach the next
  // test.
  vi.resetAllMocks();
  Object.assign(navigator, { mediaDevices: { getUserMedia }, permissions: { query } });
  // jsdom cannot play media. The spy must come after the reset, which would take its answer away.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
});
afterEach(cleanup);

/**
 * Both getters return the same track, so one object shows the `onended` that is set and the `stop`
 * that is called.
 */
const camera = () => {
  const track = { stop: vi.fn(), onended: null as (() => void) | null };
  return { track, stream: { getTracks: () => [track], getVideoTracks: () => [track] } };
};

it('the camera goes off with its view, also when that goes while the camera starts', async () => {
  const { track, stream } = camera();
  let start = (_: typeof stream) => {};
  getUserMedia.mockReturnValue(new Promise((resolve) => (start = resolve)));
  // The view goes while `getUserMedia` is still pending, so closing can only note that the stream
  // must be stopped once it arrives.
  render(<CameraPreview />).unmount();
  start(stream);
  await waitFor(() => expect(track.stop).toHaveBeenCalled());

  const later = camera();
  const onState = vi.fn<NonNullable<ComponentProps<typeof CameraPreview>['onState']>>();
  getUserMedia.mockResolvedValue(later.stream);
  const view = render(<CameraPreview onState={onState} />);
  // The handler is set only after the stream has arrived in a view that is still mounted, so it
  // marks the end of the start.
  await waitFor(() => expect(later.track.onended).not.toBeNull());
  expect(later.track.stop).not.toHaveBeenCalled();
  later.track.onended?.();
  expect(onState).toHaveBeenCalledWith('unavailable');
  view.unmount();
  // Closing stops the tracks in a promise callback, so the call comes slightly after the unmount.
  await waitFor(() => expect(later.track.stop).toHaveBeenCalled());
});

it('on the phone a picture is answered for, also before the camera is ready and after its view has gone', async () => {
  const handle: { current: CameraHandle | null } = { current: null };
  const view = render(<PhonePreview ref={handle} />);
  // Until the lazy import resolves, the fallback is shown and the preview's inner ref is null.
  await view.findByText('preview');
  expect(await handle.current?.takePicture()).toMatchObject({ success: false });
  // The refusal must come before the package is called, as its promise would not settle.
  expect(phone.takePictureAsync).not.toHaveBeenCalled();

  phone.onCameraReady();
  phone.takePictureAsync.mockResolvedValueOnce({ uri: 'file:///a.jpg', width: 3, height: 4, format: 'jpg' });
  // 3 is not wider than 4, so there is no `sideways`. `toEqual` also proves that `format` is left
  // out.
  expect(await handle.current?.takePicture()).toEqual({
    success: true,
    data: { uri: 'file:///a.jpg', width: 3, height: 4 },
  });
  phone.takePictureAsync.mockResolvedValueOnce({ uri: 'file:///b.jpg', width: 4, height: 3, format: 'jpg' });
  expect(await handle.current?.takePicture()).toMatchObject({ data: { sideways: true } });

  // This promise never settles, so only the unmount can end the picture: it resolves the other
  // side of the race with undefined.
  phone.takePictureAsync.mockReturnValue(new Promise(() => {}));
  const unfinished = handle.current?.takePicture();
  view.unmount();
  expect(await unfinished).toMatchObject({ success: false });
});

const refusal = (name: string) => new DOMException('', name);

it.each([
  { before: 'granted', after: 'granted', answer: null, state: 'granted' },
  { before: 'denied', after: 'denied', answer: null, state: 'blocked' },
  { before: 'prompt', after: 'granted', answer: camera().stream, state: 'granted' },
  { before: 'prompt', after: 'denied', answer: refusal('NotAllowedError'), state: 'blocked' },
  { before: 'prompt', after: 'prompt', answer: refusal('NotAllowedError'), state: 'denied' },
  { before: 'prompt', after: 'prompt', answer: refusal('NotFoundError'), state: 'blocked' },
])('a browser that goes from $before to $after means $state', async ({ before, after, answer, state }) => {
  // The first query gets the state before the question, the second the state after it.
  query.mockResolvedValueOnce({ state: before }).mockResolvedValueOnce({ state: after });
  getUserMedia.mockImplementation(async () => {
    if (answer instanceof DOMException) throw answer;
    return answer;
  });
  // The last two rows both stay at "prompt", so only the error's name separates "denied" from
  // "blocked".
  expect(await permissions.request('camera')).toBe(state);
  // Rows without an answer are already decided, and there the camera must not be opened.
  expect(getUserMedia).toHaveBeenCalledTimes(answer ? 1 : 0);
});

it.each([
  { granted: true, status: 'granted', canAskAgain: true, state: 'granted' },
  { granted: false, status: 'undetermined', canAskAgain: true, state: 'undetermined' },
  { granted: false, status: 'denied', canAskAgain: true, state: 'denied' },
  { granted: false, status: 'denied', canAskAgain: false, state: 'blocked' },
])('Android tells $state', async ({ state, ...answer }) => {
  // `state` is taken out of the row, so the mock returns only the fields that the package would.
  phone.getCameraPermissionsAsync.mockResolvedValue(answer);
  expect(await phonePermissions.get('camera')).toBe(state);
});

it('Android is asked only for what it has not granted, as a question sends the app to the background', async () => {
  phone.getCameraPermissionsAsync.mockResolvedValueOnce({ granted: false, status: 'undetermined' });
  phone.requestCameraPermissionsAsync.mockResolvedValue({ granted: true });
  expect(await phonePermissions.request('camera')).toBe('granted');
  phone.getCameraPermissionsAsync.mockResolvedValueOnce({ granted: true });
  expect(await phonePermissions.request('camera')).toBe('granted');
  // The one call belongs to the first request. The second finds the permission granted and does
  // not ask.
  expect(phone.requestCameraPermissionsAsync).toHaveBeenCalledTimes(1);
});
