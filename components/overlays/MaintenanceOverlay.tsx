import { Pressable, StyleSheet } from 'react-native';

import { CoverPage } from '@/components/overlays/CoverPage';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { useFadeIn } from '@/components/ui/useFadeIn';
import { AppFonts } from '@/constants/theme';
import { useUserLocale } from '@/hooks/useAuth';
import { useColors } from '@/hooks/useTheme';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { refreshAppConfig, useAppConfig } from '@/lib/startup/app-config';

/** Covers the app while the operators have closed it. */
export function MaintenanceOverlay() {
  const config = useAppConfig();
  const zh = useUserLocale() === 'zh';
  useTourBlocker('maintenance', config.maintenance_enabled);
  if (!config.maintenance_enabled) return null;
  return (
    <MaintenancePage
      title={zh ? config.maintenance_title_zh : config.maintenance_title_en}
      body={zh ? config.maintenance_body_zh : config.maintenance_body_en}
      retryLabel={zh ? '重新检查' : 'Check again'}
    />
  );
}

function MaintenancePage({ title, body, retryLabel }: { title: string; body: string; retryLabel: string }) {
  const colors = useColors();
  const sweep = useWaveSweep(4200, -0.1);
  const fadeIn = useFadeIn(320);
  return (
    <CoverPage level={9999} label={title} top={80} style={fadeIn}>
      <TwoWaveMark width={120} height={42} color={colors.tint} lowerOpacity={0.65} dashOffsets={sweep} />
      <AppText role="heading" style={[styles.title, { color: colors.text }]}>
        {title}
      </AppText>
      <AppText balanced style={[styles.body, { color: colors.placeholder }]}>
        {body}
      </AppText>
      <Pressable
        role="button"
        onPress={() => void refreshAppConfig()}
        style={({ pressed }) => [
          styles.button,
          { backgroundColor: `${colors.tint}1f` },
          pressed && styles.pressed,
        ]}
      >
        <Icon name="refresh" size={14} color={colors.tint} />
        <AppText style={[styles.label, { color: colors.tint }]}>{retryLabel}</AppText>
      </Pressable>
    </CoverPage>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 28, fontSize: 20, fontFamily: AppFonts.semiBold, textAlign: 'center' },
  body: { marginTop: 12, maxWidth: 340, fontSize: 14.5, lineHeight: 22, textAlign: 'center' },
  button: {
    marginTop: 28,
    minHeight: 44,
    paddingHorizontal: 22,
    borderRadius: 22,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  label: { fontSize: 14.5, fontFamily: AppFonts.semiBold },
  pressed: { opacity: 0.6 },
});
