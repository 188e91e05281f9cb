/*
 * Offers two icons for the app in a bottom sheet. The stored preference decides which row is
 * marked, and a tap first asks the system to switch, then stores the choice and closes the sheet.
 * Both rows start their work through the same `run` of `useOneAtATime`.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { useSaves } from '@/components/profile/SaveNotices';
import { texts } from '@/components/iphone/texts';
import { usePreference } from '@/components/profile/useProfileField';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { BRAND, Radius, Space } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert } from '@/lib/platform/dialog';
import { type AppIconVariant, isIconSwitchDebugged, setAppIcon } from '@/lib/iphone/app-icon';

/** Chooses the app's icon on the home screen. Android builds have only one. */
export function AppIconSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const t = useTexts(texts);
  const { savePreference } = useSaves();
  const { run } = useOneAtATime();
  // A stored value other than 'classic', or none at all, counts as 'aurora', so exactly one row is
  // marked.
  const current = usePreference('app_icon_variant') === 'classic' ? 'classic' : 'aurora';

  // The preference is written only after `setAppIcon` reports success. Saving it earlier would
  // mark an icon that the phone does not show if the switch fails.
  const choose = async (variant: AppIconVariant) => {
    const changed = await setAppIcon(variant);
    const debugged = isIconSwitchDebugged();
    // A failure leaves the preference as it was and the sheet open, so the user can choose again.
    // The error appears in a dialog only while the switch is debugged, otherwise in the console.
    if (!changed.success) {
      if (debugged) void alert(t.iconFailed, changed.error);
      else console.warn('[app-icon] 切换失败:', changed.error);
      return;
    }
    savePreference('app_icon_variant', variant);
    onClose();
    if (debugged) void alert(t.iconSwitched, variant);
  };
  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.appIcon}>
      <SheetBody title={t.appIcon}>
        <View role="radiogroup" aria-label={t.appIcon} style={styles.icons}>
          <Variant
            name={`${t.aurora} ${t.optDefault}`}
            detail={t.auroraDetail}
            colors={AURORA}
            selected={current === 'aurora'}
            onPress={() => void run(() => choose('aurora'))}
          />
          <Variant
            name={t.classic}
            detail={t.classicDetail}
            colors={BRAND}
            selected={current === 'classic'}
            onPress={() => void run(() => choose('classic'))}
          />
        </View>
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * `Variant` compares its `colors` with this very array. An equal copy passed instead would lose
 * the diagonal gradient.
 */
const AURORA = ['#22d3ee', '#667eea', '#c084fc'] as const;

interface VariantProps {
  name: string;
  detail: string;
  /**
   * The type asks for at least two colours, because a gradient needs a start and an end.
   */
  colors: readonly [string, string, ...string[]];
  selected: boolean;
  onPress: () => void;
}

/**
 * Selection shows in the border colour, the bold name and the check icon, and `aria-checked` tells
 * it to screen readers. The border is 2 wide in both states and only its colour changes, so the
 * frame takes the same room.
 */
function Variant({ name, detail, colors, selected, onPress }: VariantProps) {
  const { border, tint, card } = useColors();
  return (
    <Pressable
      role="radio"
      aria-label={`${name}, ${detail}`}
      aria-checked={selected}
      onPress={onPress}
      style={[styles.variant, { backgroundColor: card, borderColor: selected ? tint : border }]}
    >
      <BrandGradient diagonal={colors === AURORA} colors={colors} style={styles.picture}>
        <TwoWaveMark bold width={34} height={23} />
      </BrandGradient>
      <View style={styles.words}>
        <AppText size="body" weight={selected ? 'bold' : 'regular'}>
          {name}
        </AppText>
        <AppText size="small" tone="muted">
          {detail}
        </AppText>
      </View>
      {selected && <Icon name="check-circle" size={22} color={tint} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  icons: { gap: Space.m },
  variant: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    padding: Space.m,
    borderWidth: 2,
    borderRadius: Radius.card,
  },
  picture: { width: 56, height: 56, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: 2 },
});
