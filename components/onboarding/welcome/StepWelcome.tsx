/*
 * Draws the first page in layers: a backdrop, a scrolling presentation with a fixed block of
 * buttons under it, and small controls in the upper right corner. The callbacks that are given
 * decide what is offered, and each press goes straight to one of them. With `onResume` the main
 * button continues the earlier run and a second button starts over; `onLogin` and `onExit` each
 * add a control in the corner. If both of those are there, the wordmark gives up its tagline to
 * make room. The height of the window chooses between the normal and the tighter layout.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { MessageBanner } from '@/components/auth/MessageBanner';
import { Backdrop } from '@/components/onboarding/welcome/Backdrop';
import { Features } from '@/components/onboarding/welcome/Features';
import { Rings } from '@/components/onboarding/welcome/Rings';
import { SignInChip } from '@/components/onboarding/welcome/SignInChip';
import { welcomeTexts } from '@/components/onboarding/welcome/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { FitText } from '@/components/ui/FitText';
import { IconButton } from '@/components/ui/IconButton';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { AppFonts, fade, Fonts } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';

/**
 * The optional callbacks double as switches: a missing one removes its control, so pass
 * `undefined` and not an empty function where an action is not available.
 */
interface Props {
  /** Explains why the user is here, after another device has signed this one out. */
  notice: string | null;
  /**
   * Called by the main button, unless `onResume` is given. Then the main button resumes, and this
   * moves to the plain button below it.
   */
  onStart: () => void;
  /** Only given if an earlier run was left unfinished. */
  onResume?: () => void;
  /** Only given if the user is signed out. */
  onLogin?: () => void;
  /** Only given if the user can leave the set-up. */
  onExit?: () => void;
}

const WHITE = '#ffffff';
/** Screens that are lower than this, in points, get a tighter layout. */
const LOW = 700;
/**
 * `Wordmark` lists the same two colours again at the start of its own gradient, so a change here
 * does not reach it.
 */
const BLUE_TO_VIOLET = ['#4f8eff', '#a855f7'] as const;

/** The first page. It presents the product, and starts the set-up or the sign-in. It is dark in both themes. */
export function StepWelcome({ notice, onStart, onResume, onLogin, onExit }: Props) {
  const t = useTexts(welcomeTexts);
  // The bottom inset counts only above 16 points, and 4 are added in either case: an inset of 34
  // gives a padding of 38, an inset of 0 gives 20. The buttons therefore keep a distance from the
  // edge on devices without an inset.
  const { top, bottom } = useSafeAreaInsets();
  // The hook renders the page again when the window changes size, so a rotation or a split screen
  // can switch the layout while the page is open.
  const { width, height } = useWindowDimensions();
  // Shared by the top padding of the scrolling content and the position of the corner controls, so
  // that the wordmark and the controls start at the same height. The controls are outside the
  // scroll view and stay there when the content moves.
  const corner = top + 14;
  // The tighter layout lets the whole page fit on a low screen.
  const low = height < LOW;
  // Share of the window height that the rings may take. On a low screen it shrinks further with
  // `onResume`, because the second button needs room as well. A window of 390 by 844 gives 0.22 ×
  // 844, about 186 points, well below the width limit of 390 - 44 = 346. At a height of 667 it is
  // about 100 points, or 80 with `onResume`. The width limit takes over only in narrow, tall
  // windows.
  const ringShare = low ? (onResume ? 0.12 : 0.15) : 0.22;
  return (
    <View style={styles.fill}>
      <Backdrop />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingTop: corner }]}
      >
        <TextLimit>
          <Wordmark tagline={onLogin && onExit ? null : t.tagline} />
        </TextLimit>
        <View style={styles.rings}>
          <Rings size={Math.min(width - 44, ringShare * height)} />
        </View>
        <FitText role="heading" minimumFontScale={0.7} style={styles.headline}>
          {t.headline1}
        </FitText>
        <FitText
          role="heading"
          minimumFontScale={0.7}
          style={[styles.headline, styles.second, low && styles.close]}
        >
          {t.headline2}
        </FitText>
        <AppText style={[styles.cycle, low && styles.closeCycle]}>{t.cycle}</AppText>
        <Features gap={low ? 2 : 20} />
      </ScrollView>
      <View style={[styles.bottom, { paddingBottom: Math.max(bottom, 16) + 4 }]}>
        {notice ? (
          <MessageBanner message={notice} />
        ) : (
          <AppText size="caption" balanced style={styles.duration}>
            {t.duration}
          </AppText>
        )}
        <Button
          large
          colors={BLUE_TO_VIOLET}
          label={onResume ? t.resume : t.start}
          endIcon="arrow-right"
          onPress={onResume ?? onStart}
        />
        {onResume && <Button kind="plain" color={fade(WHITE, 0.6)} label={t.startOver} onPress={onStart} />}
      </View>
      <View style={[styles.corner, { top: corner }]}>
        <TextLimit>{onLogin && <SignInChip onPress={onLogin} />}</TextLimit>
        {onExit && (
          <IconButton
            icon="times"
            size={17}
            color={WHITE}
            label={t.exit}
            onPress={onExit}
            style={styles.exit}
          />
        )}
      </View>
    </View>
  );
}

/** The product's name. Without a tagline it is short enough to fit beside two buttons. */
function Wordmark({ tagline }: { tagline: string | null }) {
  // The value goes to the mark as its dash offsets. The tagline below controls two parts, the line
  // under the name and the suffix beside it, so a null removes both. The suffix is hidden from
  // screen readers, which get the plain name.
  const sweep = useWaveSweep();
  return (
    <View style={styles.brand}>
      <BrandGradient diagonal colors={['#4f8eff', '#a855f7', '#f43f5e']} style={styles.tile}>
        <TwoWaveMark bold width={26} height={26} dashOffsets={sweep} />
      </BrandGradient>
      <View>
        <View style={styles.name}>
          <AppText style={styles.product}>Zuruvuz</AppText>
          {tagline && (
            <AppText aria-hidden style={styles.suffix}>
              .app
            </AppText>
          )}
        </View>
        {tagline && <AppText style={styles.tagline}>{tagline}</AppText>}
      </View>
    </View>
  );
}

/**
 * `close` and `closeCycle` stand later in their style arrays than the styles they tighten, and
 * that order lets them win. Together they save 46 points on a low screen: 12 above the second
 * headline, 12 above the cycle line and 22 below it. `rings` grows into whatever height is left
 * over, which pushes the texts towards the buttons when the content is shorter than the screen.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, paddingHorizontal: 22, paddingBottom: 20 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 10 },
  tile: {
    width: 44,
    height: 44,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 8px 18px rgba(168,85,247,0.7)',
  },
  name: { flexDirection: 'row', alignItems: 'baseline', gap: 2 },
  product: { color: WHITE, fontSize: 24, lineHeight: 30, letterSpacing: -0.5, fontFamily: AppFonts.xBold },
  suffix: { color: fade(WHITE, 0.32), fontSize: 12, fontFamily: Fonts.mono },
  tagline: { color: fade(WHITE, 0.6), fontSize: 10, letterSpacing: 1.5, fontFamily: AppFonts.semiBold },
  rings: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', marginVertical: 6 },
  headline: { color: WHITE, fontSize: 26, lineHeight: 36, letterSpacing: -0.5, fontFamily: AppFonts.xBold },
  // Aligned without `textAlign`: a text that extends to the left cannot be measured and would not shrink.
  second: { alignSelf: 'flex-end', maxWidth: '100%', marginTop: 12 },
  cycle: {
    color: fade(WHITE, 0.6),
    fontSize: 14,
    lineHeight: 22,
    letterSpacing: 0.2,
    marginTop: 18,
    marginBottom: 22,
  },
  close: { marginTop: 0 },
  closeCycle: { marginTop: 6, marginBottom: 0 },
  bottom: { paddingHorizontal: 24, paddingTop: 8, gap: 10 },
  duration: { color: fade(WHITE, 0.6), textAlign: 'center' },
  corner: { position: 'absolute', right: 12, flexDirection: 'row', alignItems: 'center', gap: 6 },
  exit: { width: 38, height: 38, borderRadius: 19, backgroundColor: fade(WHITE, 0.18) },
});
