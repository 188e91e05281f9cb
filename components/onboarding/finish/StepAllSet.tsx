/*
 * Closes the onboarding with a confirmation and a single button that opens the dashboard. The
 * button hands the parent's async function to the one-at-a-time hook, whose busy flag goes back
 * into the button.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { allSetTexts } from '@/components/onboarding/finish/texts';
import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { useFadeIn } from '@/components/ui/useFadeIn';
import { fade } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  /**
   * Has to return the promise of the whole work, since the hook can follow only what that promise
   * covers.
   */
  onOpenDashboard: () => Promise<void>;
}

export function StepAllSet({ onOpenDashboard }: Props) {
  // The body text is split at its line breaks and each line serves as its own React key, so no two
  // lines of a translation may be equal.
  const t = useTexts(allSetTexts);
  const look = useTokens();
  // Applied to the outermost view, so the button fades in together with the rest.
  const fadeIn = useFadeIn(600);
  const { busy, run } = useOneAtATime();
  return (
    <Animated.View style={[styles.page, fadeIn]}>
      <View style={styles.center}>
        <View style={styles.disc}>
          <Icon name="check" size={40} color="#ffffff" />
        </View>
        <AppText weight="bold" style={[styles.kicker, { color: look.accentText }]}>
          {t.complete}
        </AppText>
        <AppText role="heading" weight="xBold" style={[styles.title, { color: look.text }]}>
          {t.title}
        </AppText>
        <View style={styles.body}>
          {t.body.split('\n').map((line) => (
            <AppText key={line} size="body" balanced style={[styles.line, { color: look.sub }]}>
              {line}
            </AppText>
          ))}
        </View>
      </View>
      <Button
        large
        label={t.open}
        endIcon="arrow-right"
        busy={busy}
        onPress={() => void run(onOpenDashboard)}
      />
    </Animated.View>
  );
}

/**
 * The disc is a circle because its radius, 52, is half of its side, 104.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24, paddingBottom: 20 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: 104,
    height: 104,
    borderRadius: 52,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ACCENT,
    boxShadow: `0 10px 24px ${fade(ACCENT, 0.3)}`,
  },
  kicker: { marginTop: 32, fontSize: 11, letterSpacing: 2.5 },
  title: { marginTop: 10, fontSize: 36, lineHeight: 46, textAlign: 'center' },
  body: { marginTop: 12 },
  line: { textAlign: 'center' },
});
