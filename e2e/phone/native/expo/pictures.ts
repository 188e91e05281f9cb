/*
 * Hands out photos that are all copies of one image file, each under a new name on the phone's
 * disk. Editing only calculates sizes: a manipulation context tracks the size through resizing and
 * cropping, rendering passes it to a picture, and saving writes another copy that reports this
 * size. The pixels of the file never change.
 */
import { copyFileSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

import { root } from '@/scripts/lib/run';

import type { MakeModules } from './index';

interface Size {
  width: number;
  height: number;
}

/** The picture that every photo shows. */
const MEAL = path.join(root, 'assets/images/food-bg-1.png');
const PHOTO = { width: 1944, height: 2592 };

/** The camera and the editing of pictures. */
export const pictures: MakeModules = (app, { SharedObject, SharedRef }) => {
  let photos = 0;
  const newPhoto = ({ width, height }: Size = PHOTO) => {
    const file = path.join(app.phone.disk, `photo-${++photos}.jpg`);
    copyFileSync(MEAL, file);
    return { uri: String(pathToFileURL(file)), width, height };
  };

  class Picture extends SharedRef {
    constructor(readonly size: Size) {
      super();
    }
    saveAsync(options?: { base64?: boolean }) {
      const base64 = options?.base64 ? readFileSync(MEAL, 'base64') : undefined;
      return app.promise(async () => app.main.copy({ ...newPhoto(this.size), base64 }));
    }
  }

  class Context extends SharedObject {
    #size: Size = PHOTO;
    resize({ width, height }: Partial<Size>) {
      // The ratio fills in the side that isn't given. From 1944 x 2592 it is 0.75, so a width of
      // 972 gives a height of 972 / 0.75 = 1296.
      const ratio = this.#size.width / this.#size.height;
      // A new object is assigned instead of changing the old one, which may be the shared PHOTO or
      // belong to a rendered picture.
      this.#size = {
        width: width ?? Math.round((height ?? 0) * ratio),
        height: height ?? Math.round((width ?? 0) / ratio),
      };
      return this;
    }
    crop({ originX, originY, width, height }: Size & { originX: number; originY: number }) {
      const { width: widest, height: highest } = this.#size;
      // Touching the edge is allowed: at a width of 1944, originX 972 with width 972 passes, and
      // 973 with 972 doesn't.
      const isInside = width > 0 && height > 0 && originX + width <= widest && originY + height <= highest;
      if (!isInside) app.fault('refused argument', `a picture was cropped beyond its edges`);
      this.#size = { width, height };
      return this;
    }
    renderAsync() {
      return app.promise(async () => new Picture(this.#size));
    }
  }

  const askFor = (name: string) => ({
    get: () => app.permissions.stateOf(name),
    request: () => app.permissions.request(name),
  });
  const camera = askFor('android.permission.CAMERA');
  return {
    ExpoCamera: {
      functions: { getCameraPermissionsAsync: camera.get, requestCameraPermissionsAsync: camera.request },
      viewFunctions: { takePicture: () => newPhoto() },
    },
    ExpoImageManipulator: {
      classes: { Context, Image: Picture },
      functions: { manipulate: () => new Context() },
    },
  };
};
