import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText, type TextTone } from '@/components/ui/AppText';
import { Explanation, type Info } from '@/components/ui/Explanation';
import { Icon, type IconName } from '@/components/ui/Icon';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { oneThing } from '@/lib/platform/one-thing';
import { unitLength } from '@/lib/utils/text-width';

interface Props {
  label: string;
  icon?: IconName | ReactElement;
  /** A second line under the label. */
  detail?: string;
  value?: string;
  /** Read out by screen readers instead of `value`, for example when the value is masked. */
  spokenValue?: string;
  valueTone?: TextTone;
  /** Largest number of lines for `value`. */
  valueLines?: number;
  /** Shown after the value, such as a check mark or a provider's logo. */
  mark?: ReactNode;
  /** A separate control in the row, such as a switch. */
  control?: ReactNode;
  /** Makes the row a button. */
  onPress?: () => void;
  /** Adds a button after the label that opens this explanation. */
  info?: Info;
  /** Whether the row ends with a chevron. By default it does if it can be pressed. */
  chevron?: boolean;
  /** Whether the content below the row is open. Only for a row that opens and closes it. */
  expanded?: boolean;
  disabled?: boolean;
  destructive?: boolean;
}

/** One row of a `flush` card: a setting, a link, an entry. */
export function ListRow({
  label,
  icon,
  detail,
  value,
  spokenValue,
  valueTone = 'muted',
  valueLines = 1,
  mark,
  control,
  onPress,
  info,
  chevron = onPress !== undefined,
  expanded,
  disabled = false,
  destructive = false,
}: Props) {
  const colors = useColors();
  const color = destructive ? colors.errorText : colors.text;
  /** A row that is a button has the value in its own label. */
  const button = onPress !== undefined;
  return (
    <RowButton
      label={[label, detail, spokenValue ?? value].filter(Boolean).join(', ')}
      onPress={onPress}
      disabled={disabled}
      expanded={expanded}
      divided={Boolean(info || control)}
      style={[styles.row, { borderColor: colors.border }]}
    >
      <View style={[styles.content, disabled && styles.disabled]}>
        {icon && (
          <View aria-hidden style={styles.icon}>
            {typeof icon === 'string' ? <Icon name={icon} color={destructive ? color : colors.icon} /> : icon}
          </View>
        )}
        <RowName style={[styles.name, isLong(label, detail) && styles.long]}>
          <AppText size="body" style={{ color }}>
            {label}
          </AppText>
          {detail && (
            <AppText size="caption" tone="muted">
              {detail}
            </AppText>
          )}
        </RowName>
        {info && <Explanation about={label} info={info} />}
        <View aria-hidden={button} style={styles.value}>
          <AppText
            {...(spokenValue && { ...oneThing, 'aria-label': spokenValue })}
            size="body"
            tone={valueTone}
            numberOfLines={valueLines}
            style={styles.valueText}
          >
            {value}
          </AppText>
          {mark}
        </View>
        {control && <View style={chevron && styles.besideChevron}>{control}</View>}
        {chevron && <Icon name={CHEVRONS[`${expanded}`]} color={colors.placeholder} />}
      </View>
    </RowButton>
  );
}

const CHEVRONS = { undefined: 'angle-right', false: 'angle-down', true: 'angle-up' } as const;

const isLong = (...texts: (string | undefined)[]) => texts.some((text) => text && unitLength(text) > 12);

const styles = StyleSheet.create({
  row: { borderTopWidth: StyleSheet.hairlineWidth },
  content: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    paddingHorizontal: Space.l,
    paddingVertical: Space.s,
  },
  disabled: { opacity: 0.45 },
  icon: { width: 22, alignItems: 'center', marginRight: Space.xs },
  name: { alignSelf: 'stretch', justifyContent: 'center' },
  // A long label wraps until it is a third of the row wide. Only then is the value cut off.
  long: { flexShrink: 10_000, minWidth: '34%' },
  value: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: Space.s,
  },
  valueText: { flexShrink: 1, textAlign: 'right' },
  // Keeps the touch area of the control off the chevron, which belongs to the row.
  besideChevron: { marginRight: Space.s },
});
