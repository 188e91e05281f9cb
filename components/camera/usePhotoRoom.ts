import { Dimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { cropRoom, photoRoom } from '@/components/camera/photo-room';

// The window size is read once, so that turning the phone or splitting the screen does not move the viewfinder.
const WINDOW = Dimensions.get('window');

/** The layout of the photo camera. */
export const usePhotoRoom = () => photoRoom(WINDOW, useSafeAreaInsets());

/** The layout of the page for cropping a photo from the library. */
export const useCropRoom = () => cropRoom(WINDOW, useSafeAreaInsets());
