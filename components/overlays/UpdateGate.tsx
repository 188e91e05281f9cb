import { useEffect } from 'react';

import { ForceUpdateScreen } from '@/components/overlays/ForceUpdateScreen';
import { TopNoticeBanner } from '@/components/overlays/TopNoticeBanner';
import { UpdateBadgeIcon } from '@/components/overlays/UpdateBadgeIcon';
import { useUserLocale } from '@/hooks/useAuth';
import { useInView } from '@/hooks/useInView';
import { useOnTabs } from '@/hooks/useOnTabs';
import { useTopNotice } from '@/hooks/useTopNotice';
import { useTourBlocker } from '@/hooks/useTourBlocker';
import { onBackKey } from '@/lib/platform/back-key';
import { openUrl } from '@/lib/platform/links';
import { useAppConfig } from '@/lib/startup/app-config';
import { getUpdateRequirement } from '@/lib/startup/app-version';
import { createStore, useStore } from '@/lib/utils/store';

/** A suggestion that was put aside comes back with the next start of the app. */
const suggestionDismissed = createStore(false);
const dismiss = () => suggestionDismissed.set(true);

const openStore = (url: string) => {
  if (url) void openUrl(url);
};

/** Demands or suggests an update when the operators ask for a newer version than this one. */
export function UpdateGate() {
  const config = useAppConfig();
  const zh = useUserLocale() === 'zh';
  const onTabs = useOnTabs();
  const inView = useInView();
  const dismissed = useStore(suggestionDismissed);
  const required = getUpdateRequirement(config);

  const forced = required?.mode === 'force';
  const wanted = required?.mode === 'remind' && onTabs && inView && !dismissed;
  const suggested = useTopNotice('update', wanted, dismiss);
  useTourBlocker('update', forced || suggested);

  useEffect(() => {
    if (forced) return onBackKey(() => true);
  }, [forced]);

  if (!required) return null;
  const { current, minVersion, url } = required;
  const message = zh ? config.update_message_zh : config.update_message_en;

  if (forced) {
    return (
      <ForceUpdateScreen
        zh={zh}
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
      text={zh ? `${message}（${current} → ${minVersion}）` : `${message} (${current} → ${minVersion})`}
      ctaLabel={zh ? '升级' : 'Update'}
      onCta={() => openStore(url)}
      closeLabel={zh ? '关闭' : 'Close'}
      onClose={dismiss}
    />
  );
}
