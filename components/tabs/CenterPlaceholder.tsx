import { View } from 'react-native';

/** The centre tab's route. Its button never selects it; only a direct link shows this empty view. */
export function CenterPlaceholder() {
  return <View />;
}
