import { View } from 'react-native';

/** The empty page of the centre tab. The tab's button opens other things, so only a link leads here. */
export function CenterPlaceholder() {
  return <View />;
}
