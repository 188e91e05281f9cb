/*
 * Shows today's health values or, without access, a card that leads to it. The access status and
 * the availability of a health store choose between three cards: metrics, connect and install. The
 * metrics card has `healthSlots` arrange the values in rows and picks a tile for each slot. When
 * there are no readings at all, it adds a hint whose dialog explains the reason and opens the
 * health settings.
 */
import { Fragment, type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIcon } from '@/components/health/icons';
import { hasAnyReading, healthSlots } from '@/components/health/slots';
import { ACCENT, DataItem, NoDataItem, WeightItem } from '@/components/health/tiles';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card, CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { InfoModal } from '@/components/ui/InfoModal';
import { RowButton } from '@/components/ui/RowButton';
import { fmt } from '@/constants/i18n';
import { fade, Radius, Space, Status } from '@/constants/theme';
import { useHealthAvailability } from '@/hooks/useHealthAvailability';
import { useLive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { openAndroidHealthSettings } from '@/lib/health/health-connect';
import type { HealthAccessStatus, HealthData } from '@/lib/health/health-data';
import { deviceOwnHealthApp, healthConnectReadyApps } from '@/lib/platform/device-info';
import { getGlucoseUnit, getWeightUnit } from '@/lib/settings/units';

interface Props {
  status: HealthAccessStatus;
  /** Today's values */
  data: HealthData;
  /** Requests access to the health data. */
  onConnect: () => void;
  /** kg */
  profileWeight: number | null;
  anchorRef?: Ref<View>;
}

/** Today's health data, or a way to give access to them. Renders nothing on phones without a health store. */
export function HealthDataCard({ status, anchorRef, onConnect, ...day }: Props) {
  // The order of the checks matters. With access, the availability plays no part. A 'denied'
  // status leads to the connect card whatever the availability is. Only 'unavailable' depends on
  // it: 'available' gives the connect card, 'needs_install' the install card, and anything else
  // nothing.
  const availability = useHealthAvailability(status);
  if (status === 'authorized') return <MetricsCard anchorRef={anchorRef} {...day} />;
  if (status !== 'unavailable' || availability === 'available')
    return <ConnectCard denied={status === 'denied'} anchorRef={anchorRef} onConnect={onConnect} />;
  return availability === 'needs_install' ? <InstallCard anchorRef={anchorRef} /> : null;
}

/**
 * Does not wait for the settings to open. The install card, the connect card and the hint's dialog
 * share it.
 */
const openSettings = () => void openAndroidHealthSettings();

function InstallCard({ anchorRef }: Pick<Props, 'anchorRef'>) {
  const t = useTexts();
  return (
    <Card ref={anchorRef}>
      <Head color={ACCENT} title={t.hcMissingTitle} text={t.hcMissingDesc} />
      <Note>{t.hcMissingWhat}</Note>
      <Button label={t.hcInstallBtn} onPress={openSettings} />
      <Note>{t.hcInstalledHint}</Note>
    </Card>
  );
}

/**
 * `denied` is worked out from the status by the caller, so the card need not know the other
 * statuses.
 */
type ConnectProps = Pick<Props, 'anchorRef' | 'onConnect'> & { denied: boolean };

/**
 * After a refusal the button opens the settings and `onConnect` is not called. Otherwise it
 * requests access directly.
 */
function ConnectCard({ denied, anchorRef, onConnect }: ConnectProps) {
  const t = useTexts();
  return (
    <Card ref={anchorRef}>
      <Head
        color={Status.good}
        title={t.healthData}
        text={denied ? t.healthDeniedHintAndroid : t.connectHealthConnect}
      />
      <Note>{t.healthPermNote}</Note>
      {denied ? (
        <Button label={t.healthOpenSettingsAndroid} onPress={openSettings} />
      ) : (
        <Button label={t.healthConnectBtnAndroid} onPress={onConnect} />
      )}
    </Card>
  );
}

/**
 * `color` tints only the background of the icon, at 8% strength. The icon itself keeps the accent
 * colour on both cards.
 */
function Head({ color, title, text }: { color: string; title: string; text: string }) {
  return (
    <View style={styles.head}>
      <View style={[styles.icon, { backgroundColor: fade(color, 0.08) }]}>
        <ActivityIcon name="steps" size={20} color={ACCENT} />
      </View>
      <View style={styles.words}>
        <AppText role="heading" aria-level={2} size="label">
          {title}
        </AppText>
        <AppText size="small" tone="muted">
          {text}
        </AppText>
      </View>
    </View>
  );
}

const Note = ({ children }: { children: string }) => (
  <AppText size="caption" tone="muted">
    {children}
  </AppText>
);

function MetricsCard({
  data,
  profileWeight,
  anchorRef,
}: Pick<Props, 'data' | 'profileWeight' | 'anchorRef'>) {
  const t = useTexts();
  const { border } = useColors();
  // The units are read here and passed on, so `healthSlots` can prepare the values in the units
  // the user has chosen.
  const glucose = useLive(getGlucoseUnit, false);
  const weight = useLive(getWeightUnit, false);
  const rows = healthSlots({ data, weight: profileWeight, units: { glucose, weight } }, t);
  const info = {
    title: t.todayHealthInfoTitle,
    body: t.todayHealthInfoBodyAndroid,
    ctaLabel: t.todayHealthInfoCta,
  };
  // Lines are drawn only between neighbours: above each row but the first, and before each column
  // but the first. The hint looks at `data` alone, so a weight from the profile does not hide it.
  // The positions serve as keys, since a tile is known only by its place.
  return (
    <Card ref={anchorRef}>
      <CardHeader title={t.todayHealth} info={info} />
      <View>
        {rows.map((slots, order) => (
          <View key={order} style={[styles.row, order > 0 && [styles.below, { borderColor: border }]]}>
            {slots.map((slot, column) => {
              // The check for null comes first, so a secret slot without a value gets the tile for
              // missing data. A value of 0 is a reading and is shown.
              const Item = slot.value === null ? NoDataItem : slot.secret ? WeightItem : DataItem;
              return (
                <Fragment key={column}>
                  {column > 0 && <View style={[styles.rule, { backgroundColor: border }]} />}
                  <Item slot={slot} />
                </Fragment>
              );
            })}
          </View>
        ))}
      </View>
      {!hasAnyReading(data) && <NoSource />}
    </Card>
  );
}

/** Explains why the card can be empty although the app has access. */
function NoSource() {
  const t = useTexts();
  const zh = useLanguage() === 'zh';
  const colors = useColors();
  const [open, setOpen] = useState(false);
  // Can be empty, in which case the sentence about the phone's own app is left out of the
  // explanation.
  const own = deviceOwnHealthApp(zh);
  // A finished sentence that is itself inserted into the longer text below, so it has to be filled
  // in first.
  const ownHint = own ? fmt(t.healthNoSourceOwnApp, { own }) : '';
  // The row's accessible label joins its two visible texts, so it is announced as one button. The
  // dialog is mounted only while it is open.
  return (
    <>
      <RowButton
        label={`${t.healthNoSourceShort} ${t.detailsLink}`}
        onPress={() => setOpen(true)}
        style={[styles.hint, { borderColor: colors.border }]}
      >
        <Icon name="info-circle" size={13} color={colors.icon} />
        <AppText size="small" tone="muted" style={styles.words}>
          {t.healthNoSourceShort}
        </AppText>
        <AppText size="small" tone="accent" weight="semiBold">
          {t.detailsLink}
        </AppText>
      </RowButton>
      {open && (
        <InfoModal
          visible
          title={t.healthNoSourceTitle}
          body={fmt(t.healthNoSourceDetail, { ownHint, apps: healthConnectReadyApps(zh) })}
          cancelLabel={t.gotIt}
          confirmLabel={t.healthNoSourceOpen}
          onClose={() => setOpen(false)}
          onConfirm={() => {
            // Closes the dialog before the settings open, so it is gone when the user comes back
            // to the app.
            setOpen(false);
            openSettings();
          }}
        />
      )}
    </>
  );
}

/**
 * `words` serves both the card heads and the hint. It takes the free width, so long texts wrap
 * beside the icon and the details link keeps its place at the end of the row.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: Space.m },
  icon: { width: 40, height: 40, borderRadius: Radius.row, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: 2 },
  row: { flexDirection: 'row' },
  below: { marginTop: Space.s, paddingTop: Space.s, borderTopWidth: StyleSheet.hairlineWidth },
  rule: { width: StyleSheet.hairlineWidth, height: '60%', alignSelf: 'center' },
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 44,
    paddingVertical: Space.s,
    paddingHorizontal: Space.m,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: Radius.row,
    overflow: 'hidden',
  },
});
