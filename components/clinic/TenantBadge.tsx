import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { ClinicLogo } from '@/components/clinic/ClinicLogo';
import { texts } from '@/components/clinic/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { lazyView } from '@/components/ui/lazyView';
import { fmt } from '@/constants/i18n';
import { fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { brandColor, loadTenantCard, type TenantCard } from '@/lib/clinic/tenant';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

const TenantSheet = lazyView(async () => (await import('@/components/clinic/TenantSheet')).TenantSheet);

interface Props {
  tenantId: string | null | undefined;
  /** 'chip' is a pill with the clinic's name, 'headerLogo' is its logo for a coloured header. */
  variant?: 'chip' | 'headerLogo';
  /** Shown to the right of the logo, or alone when there is no clinic. */
  accessory?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Shows the clinic that looks after the user. A tap opens its card. */
export function TenantBadge({ tenantId, variant = 'chip', accessory, style }: Props) {
  // Without a clinic no card is loaded. The key makes another clinic's badge start over.
  return tenantId ? (
    <Badge key={tenantId} variant={variant} accessory={accessory} style={style} />
  ) : (
    accessory && <View style={[styles.header, style]}>{accessory}</View>
  );
}

function Badge({ variant, accessory, style }: Omit<Props, 'tenantId'>) {
  const t = useTexts(texts);
  const { onAccent } = useColors();
  /** Undefined until the server has answered. */
  const [card, setCard] = useState<TenantCard | null>();
  const [opened, setOpened] = useState(false);
  const [open, setOpen] = useState(false);

  useEffect(() => {
    let left = false;
    scheduleStartupTask(async () => {
      const loaded = left ? null : await loadTenantCard();
      if (!left) setCard(loaded);
    }, 'tenant-card');
    return () => {
      left = true;
    };
  }, []);

  const button = card && {
    role: 'button' as const,
    'aria-label': fmt(t.openCard, { name: card.name }),
    onPress: () => {
      setOpened(true);
      setOpen(true);
    },
  };
  const sheet = card && opened && <TenantSheet card={card} visible={open} onClose={() => setOpen(false)} />;

  if (variant === 'headerLogo') {
    return (
      // The height for the logo is reserved from the start, so that the logo does not push the page down.
      <View style={[styles.header, card !== null && styles.withLogo, style]}>
        {card && (
          <Pressable {...button} style={({ pressed }) => [styles.logo, pressed && styles.pressed]}>
            <AppText tone="onAccent" size="caption" numberOfLines={1} style={styles.caption}>
              {t.tenantManagedBy}
            </AppText>
            <ClinicLogo clinic={card} size={42} />
          </Pressable>
        )}
        {accessory}
        {sheet}
      </View>
    );
  }
  if (!card) return null;
  const brand = brandColor(card.brand_color);
  return (
    <View style={[styles.place, style]}>
      <Pressable
        {...button}
        hitSlop={6}
        style={({ pressed }) => [
          styles.chip,
          { borderColor: fade(brand, 0.4), backgroundColor: fade(brand, 0.13) },
          pressed && styles.pressed,
        ]}
      >
        {card.logo_url ? (
          <ClinicLogo clinic={card} size={16} />
        ) : (
          <View style={[styles.dot, { backgroundColor: brand }]} />
        )}
        <AppText tone="onAccent" size="small" numberOfLines={1} style={styles.name}>
          {card.name}
        </AppText>
        <Icon name="chevron-right" size={9} color={fade(onAccent, 0.85)} />
      </Pressable>
      {sheet}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: Space.m },
  withLogo: { minHeight: 63 },
  logo: { alignItems: 'center', gap: Space.xs },
  caption: { opacity: 0.85 },
  place: { alignSelf: 'flex-start', maxWidth: 230 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingHorizontal: Space.m,
    borderRadius: 16,
    borderWidth: 1,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  name: { flexShrink: 1 },
  pressed: { opacity: 0.8 },
});
