/*
 * Shows one row for the email address and one for the phone number, and opens the dialog that fits
 * the state of each. `signInAddresses` derives both addresses and the action for each from the
 * signed-in user. `AddressRow` keeps the chosen action in `open`, which selects the sheet for
 * adding, the sheet for removing or an explanation. Successful changes are reported through the
 * notice of `useSaves`.
 */
import { type ReactNode, useState } from 'react';

import { AppleGlyph, GoogleGlyph } from '@/components/auth/glyphs';
import { OnceOpened } from '@/components/profile/OnceOpened';
import { useSaves } from '@/components/profile/SaveNotices';
import { Icon } from '@/components/ui/Icon';
import { InfoModal } from '@/components/ui/InfoModal';
import { lazyView } from '@/components/ui/lazyView';
import { ListRow } from '@/components/ui/ListRow';
import { fmt } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { IdentityType } from '@/lib/auth/types';
import { type AddressAction, signInAddresses } from '@/lib/profile/addresses';

/**
 * The sheet's module is imported on demand, and the named export is picked out of it for
 * `lazyView`.
 */
const BindIdentitySheet = lazyView(
  async () => (await import('@/components/auth/BindIdentitySheet')).BindIdentitySheet,
);
const UnbindIdentitySheet = lazyView(
  async () => (await import('@/components/auth/UnbindIdentitySheet')).UnbindIdentitySheet,
);

/** Rows for the user's email address and phone number, which can be added and removed here. */
export function AddressRows() {
  const t = useTexts();
  const colors = useColors();
  const { email, emailAction, provider, phone, phoneAction } = signInAddresses(useAuthContext().user);
  // Without a known provider the explanation names both.
  const providerName = { google: 'Google', apple: 'Apple', unknown: 'Google / Apple' }[provider ?? 'unknown'];
  return (
    <>
      <AddressRow
        type="email"
        label={t.emailLabel}
        address={email}
        action={emailAction}
        logo={
          provider === 'google' ? <GoogleGlyph /> : provider === 'apple' && <AppleGlyph color={colors.text} />
        }
        explanation={
          emailAction === 'explainProvider'
            ? { title: t.oauthEmailTitle, body: fmt(t.oauthEmailNote, { provider: providerName }) }
            : { title: t.unbindEmailTitle, body: t.unbindLastIdentityEmail }
        }
      />
      <AddressRow
        type="phone"
        label={t.phoneLabel}
        address={phone}
        action={phoneAction}
        explanation={{ title: t.unbindPhoneTitle, body: t.unbindLastIdentityPhone }}
      />
    </>
  );
}

/**
 * `address` is null when none is bound. The row then offers to add one, in the accent tone and
 * with a chevron, instead of showing the check mark.
 */
interface Props {
  type: IdentityType;
  label: string;
  address: string | null;
  action: AddressAction;
  logo?: ReactNode;
  /** Shown when the address cannot be removed. */
  explanation: { title: string; body: string };
}

/**
 * One `open` value serves all the dialogs, so two can never be visible together. The sheets stay
 * inside `OnceOpened` and are switched by `visible`, while the explanation is mounted only as long
 * as it is needed.
 */
function AddressRow({ type, label, address, action, logo, explanation }: Props) {
  const t = useTexts();
  const colors = useColors();
  const { flashAutoSave } = useSaves();
  // The action of the open dialog. It is held in a state, because a successful binding changes `action`.
  const [open, setOpen] = useState<AddressAction | null>(null);
  // A copy of the address taken at the press. The removal sheet thus keeps its text when a
  // successful removal turns `address` into null while the sheet is still there.
  const [target, setTarget] = useState('');
  const close = () => setOpen(null);
  return (
    <>
      <ListRow
        label={label}
        value={address ?? t.bindAction}
        valueTone={address === null ? 'accent' : undefined}
        mark={
          address !== null && (
            <>
              {logo}
              <Icon name="check-circle" size={16} color={colors.success} />
            </>
          )
        }
        chevron={address === null}
        onPress={() => {
          setTarget(address ?? '');
          // The action of this moment decides which dialog opens: `bind` and `unbind` have their
          // sheets, and the two `explain` actions share the `InfoModal`.
          setOpen(action);
        }}
      />
      <OnceOpened open={open === 'bind'}>
        <BindIdentitySheet
          visible={open === 'bind'}
          type={type}
          onClose={close}
          onSuccess={() => flashAutoSave('saved')}
        />
      </OnceOpened>
      <OnceOpened open={open === 'unbind'}>
        <UnbindIdentitySheet
          visible={open === 'unbind'}
          type={type}
          target={target}
          onClose={close}
          onSuccess={(message) => flashAutoSave('saved', message)}
        />
      </OnceOpened>
      {(open === 'explainLast' || open === 'explainProvider') && (
        <InfoModal visible {...explanation} ctaLabel={t.gotIt} onClose={close} />
      )}
    </>
  );
}
