import { Dimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { cropRoom, photoRoom } from '@/components/camera/photo-room';

// Read once: a turned phone or a split screen does not move the viewfinder.
const WINDOW = Dimensions.get('window');

/** Where the parts of the photo camera stand. */
export const usePhotoRoom = () => photoRoom(WINDOW, useSafeAreaInsets());

/** The same on the page on which a photo from the library is cropped. */
export const useCropRoom = () => cropRoom(WINDOW, useSafeAreaInsets());
