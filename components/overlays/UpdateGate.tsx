/*
 * Turns the update requirement derived from the app config into one of three results: nothing, a
 * suggestion banner or the forced update screen. A forced update is shown whatever else is on
 * screen, while a suggestion also needs the tabs in view and no earlier dismissal. The dismissal
 * lives in a store outside the component, so it survives an unmount of the gate.
 */
import { ForceUpdateScreen } from '@/components/overlays/ForceUpdateScreen';
import { texts } from '@/components/overlays/texts';
import { TopNoticeBanner } from '@/components/overlays/TopNoticeBanner';
import { UpdateBadgeIcon } from '@/components/overlays/UpdateBadgeIcon';
import { fmt } from '@/constants/i18n';
import { useOnTabs } from '@/hooks/useOnTabs';
import { useScreensVisible } from '@/hooks/useScreensVisible';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useTopNotice } from '@/hooks/useTopNotice';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { openUrl } from '@/lib/platform/links';
import { useAppConfig } from '@/lib/startup/app-config';
import { getUpdateRequirement } from '@/lib/startup/app-version';
import { createStore, useStore } from '@/lib/utils/store';

/** A dismissed suggestion shows again after the next start of the app. */
const suggestionDismissed = createStore(false);
const dismiss = () => suggestionDismissed.set(true);

const openStore = (url: string) => {
  // With an empty address the button does nothing.
  if (url) void openUrl(url);
};

/** Demands or suggests an update when the operators ask for a newer version than this one. */
export function UpdateGate() {
  const config = useAppConfig();
  const language = useLanguage();
  const t = useTexts(texts);
  const onTabs = useOnTabs();
  const visible = useScreensVisible();
  const dismissed = useStore(suggestionDismissed);
  const required = getUpdateRequirement(config);

  const forced = required?.mode === 'force';
  const wanted = required?.mode === 'remind' && onTabs && visible && !dismissed;
  // `wanted` only asks for the place of the top notice. The banner is drawn when this hook returns
  // true.
  const suggested = useTopNotice('update', wanted, dismiss);
  useTourBlocker('update', forced || suggested);

  // This return stays below the hooks, because React needs them to run in the same order at each
  // render.
  if (!required) return null;
  const { current, minVersion, url } = required;
  const message = config[`update_message_${language}`];

  if (forced) {
    return (
      <ForceUpdateScreen
        message={message}
        current={current}
        minVersion={minVersion}
        onUpdate={() => openStore(url)}
      />
    );
  }
  if (!suggested) return null;
  return (
    <TopNoticeBanner
      icon={<UpdateBadgeIcon />}
      text={fmt(t.updateSuggested, { message, current, minVersion })}
      ctaLabel={t.update}
      onCta={() => openStore(url)}
      closeLabel={t.close}
      onClose={dismiss}
    />
  );
}
