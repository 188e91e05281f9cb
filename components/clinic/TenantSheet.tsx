/*
 * Shows one clinic's card in a bottom sheet: logo and name, introduction, contact details and
 * staff. All data comes from the `card` that the caller has already loaded, and nothing is fetched
 * here. `TenantSheet` hands the card down to `Contacts` and each staff entry to `Member`, and both
 * draw inside the same tinted `Box`. The brand colour is first made readable on the background and
 * then passed down as `ink`, so titles and tags share one colour. Each part leaves itself out when
 * the card has no data for it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { CertifiedIcon } from '@/components/clinic/CertifiedIcon';
import { ClinicLogo } from '@/components/clinic/ClinicLogo';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Icon, type IconName } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextLink } from '@/components/ui/TextLink';
import { fade, Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import {
  brandColor,
  certificatesOf,
  clinicPage,
  contactOf,
  pickIntro,
  type StaffMember,
  type TenantCard,
} from '@/lib/clinic/tenant';
import { openUrl } from '@/lib/platform/links';
import { readableOn } from '@/lib/utils/readable';

interface Props {
  card: TenantCard;
  /**
   * The badge mounts the sheet on the first tap and from then on only flips this value, so closing
   * the sheet does not unmount it.
   */
  visible: boolean;
  onClose: () => void;
}

/** The clinic's card with its introduction, contacts and team. */
export function TenantSheet({ card, visible, onClose }: Props) {
  const t = useTexts();
  const colors = useColors();
  // Picks from the two introductions by the user's language. If the result is empty, the paragraph
  // below is left out.
  const intro = pickIntro(useLanguage(), card.intro, card.intro_en);
  return (
    <BottomSheet visible={visible} onClose={onClose} label={card.name}>
      <SheetBody style={styles.body}>
        <BottomSheetScrollView
          style={styles.scroll}
          contentContainerStyle={styles.content}
          showsVerticalScrollIndicator={false}
        >
          <View style={styles.head}>
            <ClinicLogo clinic={card} size={46} />
            <View style={styles.shrink}>
              <AppText role="heading" size="title">
                {card.name}
              </AppText>
              <AppText size="small" tone="muted">
                {t.tenantCardSub}
              </AppText>
            </View>
          </View>
          {intro && <AppText size="body">{intro}</AppText>}
          <Contacts card={card} />
          {card.staff.length > 0 && (
            <>
              <AppText role="heading" size="caption" weight="semiBold" tone="muted" style={styles.section}>
                {t.tenantStaffTitle}
              </AppText>
              {card.staff.map((member, index) => (
                <Member
                  key={index}
                  member={member}
                  ink={readableOn(colors.background, brandColor(card.brand_color))}
                />
              ))}
            </>
          )}
        </BottomSheetScrollView>
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * The background is the theme's text colour at 5 percent, so the box stands out slightly in a
 * light and in a dark theme.
 */
function Box({ children }: { children: ReactNode }) {
  const { text } = useColors();
  return <View style={[styles.box, { backgroundColor: fade(text, 0.05) }]}>{children}</View>;
}

function Contacts({ card }: { card: TenantCard }) {
  const { address, phone, email, website } = card;
  // Each mode except 'custom' gets a link to the address that `clinicPage` builds. In 'custom'
  // mode the clinic's own `website` is shown as plain selectable text and cannot be tapped.
  const hasPage = card.website_mode !== 'custom';
  // Prevents an empty padded box. With a clinic page there is at least the link to show, so the
  // box then appears even if address, phone and email are all null.
  if (!hasPage && !address && !phone && !email && !website) return null;
  return (
    <Box>
      <Contact icon="map-marker" text={address} />
      <Contact icon="phone" text={phone} />
      <Contact icon="envelope" text={email} />
      {hasPage ? (
        <TextLink
          icon="globe"
          label={clinicPage(card)}
          onPress={() => void openUrl(clinicPage(card))}
          style={styles.link}
        />
      ) : (
        <Contact icon="globe" text={website} />
      )}
    </Box>
  );
}

/**
 * Draws nothing when `text` is null, so `Contacts` can pass each field on without checking it
 * first.
 */
function Contact({ icon, text }: { icon: IconName; text: string | null }) {
  const colors = useColors();
  return (
    text && (
      <View style={styles.contact}>
        <View style={styles.icon}>
          <Icon name={icon} size={14} color={colors.icon} />
        </View>
        <AppText selectable size="small" style={styles.shrink}>
          {text}
        </AppText>
      </View>
    )
  );
}

/**
 * `ink` must already be readable on the background, because the title and the tags use it
 * unchanged as their text colour.
 */
function Member({ member, ink }: { member: StaffMember; ink: string }) {
  const t = useTexts();
  const certificates = certificatesOf(member);
  // An empty string means that there is no contact to show, hence the comparison with '' further
  // down.
  const contact = contactOf(member);
  return (
    <Box>
      <View style={styles.line}>
        <AppText size="body" weight="bold">
          {member.name}
        </AppText>
        {member.title && (
          <AppText size="small" style={{ color: ink }}>
            {member.title}
          </AppText>
        )}
        {member.is_admin && <Tag ink={ink}>{t.tenantStaffAdmin}</Tag>}
      </View>
      {member.bio && <AppText size="small">{member.bio}</AppText>}
      {certificates.length > 0 && (
        <View style={styles.line}>
          {certificates.map((certificate, index) => (
            <Tag key={index} ink={ink} certified>
              {certificate}
            </Tag>
          ))}
        </View>
      )}
      {contact !== '' && (
        <AppText selectable size="small" tone="muted">
          {contact}
        </AppText>
      )}
    </Box>
  );
}

/**
 * The border is the text colour at 40 percent. The text may shrink, so a long certificate wraps
 * inside the tag instead of running over its edge.
 */
function Tag({ ink, certified, children }: { ink: string; certified?: boolean; children: string }) {
  return (
    <View style={[styles.tag, { borderColor: fade(ink, 0.4) }]}>
      {certified && <CertifiedIcon color={ink} />}
      <AppText size="caption" style={[styles.shrink, { color: ink }]}>
        {children}
      </AppText>
    </View>
  );
}

/**
 * The space at the bottom belongs to the scrolled content and not to the body, so the list runs to
 * the lower edge of the sheet and the 28 points appear only at its end.
 */
const styles = StyleSheet.create({
  body: { paddingBottom: 0 },
  scroll: { maxHeight: 560 },
  content: { gap: Space.m, paddingBottom: 28 },
  head: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  shrink: { flexShrink: 1 },
  section: { marginTop: Space.s, letterSpacing: 1.5, textTransform: 'uppercase' },
  box: { gap: Space.s, padding: Space.m, borderRadius: Radius.row },
  contact: { flexDirection: 'row', gap: Space.s },
  icon: { width: 16, height: 19, alignItems: 'center', justifyContent: 'center' },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Space.s },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.xs,
    paddingHorizontal: Space.s,
    paddingVertical: 2,
    borderRadius: 11,
    borderWidth: 1,
  },
});
