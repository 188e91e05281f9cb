import { Pressable, StyleSheet, TextInput, View, type TextInputProps } from 'react-native';

import { fieldOutline, fieldText } from '@/components/auth/field-style';
import { GlobeGlyph } from '@/components/auth/glyphs';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, type Palette } from '@/constants/theme';

interface Props extends TextInputProps {
  colors: Palette;
  focused: boolean;
  /** Absent as long as no region is chosen. */
  flag?: string;
  /** Beside the globe that stands for a region still to be chosen. */
  regionHint?: string;
  /** What a screen reader says of the region button: its job, and the region chosen. */
  regionLabel: string;
  onPressRegion: () => void;
}

/** A phone number, with the button for its region at the left. */
export function PhoneField({
  colors,
  focused,
  flag,
  regionHint,
  regionLabel,
  onPressRegion,
  style,
  ...input
}: Props) {
  return (
    <View style={fieldOutline(colors, focused)}>
      <Pressable
        role="button"
        aria-label={regionLabel}
        onPress={onPressRegion}
        hitSlop={8}
        style={[styles.region, { borderColor: colors.border }]}
      >
        {flag ? (
          <AppText style={styles.flag}>{flag}</AppText>
        ) : (
          <>
            <GlobeGlyph color={colors.tint} />
            {regionHint && <AppText style={[styles.hint, { color: colors.tint }]}>{regionHint}</AppText>}
          </>
        )}
        <Icon name="caret-down" size={12} color={colors.placeholder} />
      </Pressable>
      <TextInput
        allowFontScaling={false}
        aria-label={input.placeholder}
        placeholderTextColor={colors.placeholder}
        selectionColor={colors.tint}
        keyboardType="phone-pad"
        autoComplete="tel"
        {...input}
        style={[fieldText, { color: colors.text }, style]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  region: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingRight: 12,
    marginRight: 12,
    borderRightWidth: 1,
  },
  flag: { fontSize: 22, lineHeight: 28 },
  hint: { fontSize: 14, fontFamily: AppFonts.medium },
});
