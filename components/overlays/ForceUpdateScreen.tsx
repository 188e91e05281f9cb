import { StyleSheet } from 'react-native';

import { CoverPage } from '@/components/overlays/CoverPage';
import { UpdateBadgeIcon } from '@/components/overlays/UpdateBadgeIcon';
import { AppText } from '@/components/ui/AppText';
import { GradientButton } from '@/components/ui/Button';
import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  zh: boolean;
  message: string;
  current: string;
  minVersion: string;
  onUpdate: () => void;
}

/** The way out of this page is a newer app. */
export function ForceUpdateScreen({ zh, message, current, minVersion, onUpdate }: Props) {
  const colors = useColors();
  const title = zh ? '需要更新 Zuruvuz' : 'Update Required';
  return (
    <CoverPage level={10_000} label={title} centered>
      <UpdateBadgeIcon size={84} color={colors.tint} />
      <AppText role="heading" style={[styles.title, { color: colors.text }]}>
        {title}
      </AppText>
      <AppText balanced style={[styles.message, { color: colors.text }]}>
        {message}
      </AppText>
      <AppText style={[styles.versions, { color: colors.icon }]}>
        {zh
          ? `当前版本 ${current}\u3000·\u3000最低要求 ${minVersion}`
          : `Current ${current}  ·  Required ${minVersion}`}
      </AppText>
      <GradientButton label={zh ? '立即更新' : 'Update Now'} onPress={onUpdate} style={styles.button} />
    </CoverPage>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 24, fontSize: 22, fontFamily: AppFonts.bold, textAlign: 'center' },
  message: { marginTop: 12, maxWidth: 340, fontSize: 15, lineHeight: 23, textAlign: 'center' },
  versions: { marginTop: 16, fontSize: 12.5, fontVariant: ['tabular-nums'], textAlign: 'center' },
  button: { marginTop: 28, minWidth: 220, borderRadius: 24 },
});
