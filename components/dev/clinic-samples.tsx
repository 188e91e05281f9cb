/*
 * Shows clinic components on a diagonal brand gradient: a dietitian avatar, one logo for each
 * entry of a short colour list, and a tenant badge. The logos use a fixed clinic, while the badge
 * takes its tenant from the auth context.
 */
import { StyleSheet, View } from 'react-native';

import { ClinicLogo } from '@/components/clinic/ClinicLogo';
import { DietitianAvatar } from '@/components/clinic/DietitianAvatar';
import { TenantBadge } from '@/components/clinic/TenantBadge';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';

/**
 * The values double as React keys, so they must stay distinct. Null stands for a clinic without a
 * brand colour.
 */
const COLORS = ['#2f9e6e', '#ffe600', null];

/** The badge shows the signed-in user's clinic. */
export function ClinicSamples() {
  const { profile } = useAuthContext();
  return (
    <BrandGradient diagonal style={styles.header}>
      <View style={styles.row}>
        <DietitianAvatar />
        {COLORS.map((brand_color) => (
          <ClinicLogo
            key={brand_color}
            clinic={{ name: 'Greenleaf', logo_url: null, brand_color }}
            size={42}
          />
        ))}
      </View>
      <TenantBadge tenantId={profile?.tenant_id} />
    </BrandGradient>
  );
}

const styles = StyleSheet.create({
  header: { gap: Space.m, padding: Space.l },
  row: { flexDirection: 'row', gap: Space.m },
});
