/*
 * Draws a clinic as a rounded square, from its image or its initial, hidden from screen readers.
 */
import { Image, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { brandColor, type Tenant } from '@/lib/clinic/tenant';
import { readableOn } from '@/lib/utils/readable';

interface Props {
  clinic: Pick<Tenant, 'name' | 'logo_url' | 'brand_color'>;
  size: number;
}

/** The clinic's logo. Without one, the first character of its name on its brand colour. */
export function ClinicLogo({ clinic: { name, logo_url, brand_color }, size }: Props) {
  // The corners grow with the size: 48 gives a radius of about 10.7.
  const square = { width: size, height: size, borderRadius: size / 4.5 };
  if (logo_url) return <Image aria-hidden source={{ uri: logo_url }} style={square} />;
  // Destructuring takes a whole code point, so a character outside the basic plane is not cut in
  // half. An empty name gives no initial.
  const [initial] = name;
  return (
    <View
      aria-hidden
      style={[styles.stand, square, { backgroundColor: readableOn('#ffffff', brandColor(brand_color)) }]}
    >
      <AppText tone="onAccent" weight="bold" style={{ fontSize: size * 0.45 }}>
        {initial}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({ stand: { alignItems: 'center', justifyContent: 'center' } });
