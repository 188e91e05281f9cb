/*
 * Collects a phone number and its region and starts the sending of a code, either from the
 * keyboard or with the button. The form has no state of its own: it shows signUp.form and reports
 * edits through signUp.change. Once a code is on its way, StepSignUp shows the code page in place
 * of this one.
 */
import { PhoneField } from '@/components/auth/PhoneField';
import { GlobeGlyph } from '@/components/auth/glyphs';
import { Problem } from '@/components/onboarding/account/parts';
import { signUpTexts } from '@/components/onboarding/account/texts';
import type { SignUp } from '@/components/onboarding/account/useSignUp';
import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { useTexts } from '@/hooks/useTexts';
import { countryOf, normalizePhoneLocal } from '@/lib/auth/phone';
import { staysOnSubmit } from '@/lib/platform/keyboard';

/** Asks for the phone number to which a code is sent. */
export function PhoneForm({ signUp }: { signUp: SignUp }) {
  const t = useTexts(signUpTexts);
  const look = useTokens();
  // Handed to the region picker, which also gets a label for regions that are not available.
  const { isDialSupported } = useSupportedDials();
  // The region has to outlive this form, because the code page reads form.iso to find the sender's
  // number. Picking a region changes iso and phone in one call: the number typed so far is
  // normalized for the new dial code, so that the two are not stored out of step.
  const { form, change } = signUp;
  // Without a known country for form.iso, the field shows a globe and a hint to choose a region in
  // place of the flag and dial code.
  const country = countryOf(form.iso);
  return (
    <>
      <PhoneField
        label={t.phone}
        hint={t.crossRegion}
        placeholder={t.loginPhonePlaceholder}
        value={form.phone}
        onChangeText={(phone) => change({ phone })}
        {...staysOnSubmit}
        onSubmitEditing={() => void signUp.submit()}
        iso={form.iso}
        onSelectRegion={(iso, dial) => change({ iso, phone: normalizePhoneLocal(form.phone, dial) })}
        picker={{ title: t.loginSelectRegion, notAvailableLabel: t.loginNotAvailable, isDialSupported }}
      >
        {country ? (
          <AppText size="body">{`${country.flag} +${country.dial}`}</AppText>
        ) : (
          <>
            <GlobeGlyph color={ACCENT} />
            <AppText weight="medium" size="small" style={{ color: look.accentText }}>
              {t.loginRegionHint}
            </AppText>
          </>
        )}
      </PhoneField>
      <Problem text={signUp.error} />
      <Button
        large
        icon="paper-plane"
        label={t.loginSendCode}
        busy={signUp.busy}
        disabled={signUp.mustWait}
        onPress={() => void signUp.submit()}
      />
      <AppText size="caption" balanced style={{ color: look.sub, textAlign: 'center' }}>
        {t.smsConsentNotice}
      </AppText>
      <AppText size="caption" balanced style={{ color: look.sub, textAlign: 'center' }}>
        {t.otherRegions}
      </AppText>
    </>
  );
}
