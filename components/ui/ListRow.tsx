import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppText, type TextTone } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { InfoButton } from '@/components/ui/IconButton';
import { OverButton, RowButton } from '@/components/ui/RowButton';
import { Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  label: string;
  icon?: IconName | ReactElement;
  /** A second line under the label. */
  detail?: string;
  /** A text. With other content a row that can be pressed needs an `aria-label` that says it all. */
  value?: ReactNode;
  valueTone?: TextTone;
  /** A control of its own at the right end, such as a switch. */
  control?: ReactNode;
  /** Makes the row a button. */
  onPress?: () => void;
  /** Adds an info button after the label. */
  onInfo?: () => void;
  /** Shown by default when the row can be pressed and has no control. */
  chevron?: boolean;
  disabled?: boolean;
  destructive?: boolean;
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
}

/** One row of a `Card` with `rows`: a setting, a link, an entry. */
export function ListRow({
  label,
  icon,
  detail,
  value,
  valueTone = 'muted',
  control,
  onPress,
  onInfo,
  chevron = onPress !== undefined && control === undefined,
  disabled = false,
  destructive = false,
  'aria-label': name = [label, detail, typeof value === 'string' && value].filter(Boolean).join(', '),
  style,
}: Props) {
  const colors = useColors();
  const color = destructive ? colors.error : colors.text;
  const button = onPress !== undefined;
  return (
    <View style={[styles.row, { borderColor: colors.border }, style]}>
      {onPress && <RowButton label={name} onPress={onPress} disabled={disabled} />}
      <View style={[styles.content, disabled && styles.disabled]}>
        {icon && (
          <OverButton button={button} style={styles.icon}>
            {typeof icon === 'string' ? <Icon name={icon} color={destructive ? color : colors.icon} /> : icon}
          </OverButton>
        )}
        <OverButton button={button} style={[styles.texts, !onInfo && styles.roomy]}>
          <AppText size="body" style={{ color }}>
            {label}
          </AppText>
          {detail && (
            <AppText size="caption" tone="muted">
              {detail}
            </AppText>
          )}
        </OverButton>
        {onInfo && <InfoButton about={label} onPress={onInfo} />}
        <OverButton button={button} style={styles.value}>
          {typeof value === 'string' ? (
            <AppText size="body" tone={valueTone} numberOfLines={1} style={styles.shrink}>
              {value}
            </AppText>
          ) : (
            value
          )}
        </OverButton>
        {control && <View style={chevron && styles.besideChevron}>{control}</View>}
        {chevron && (
          <OverButton button={button}>
            <Icon name="angle-right" color={colors.placeholder} />
          </OverButton>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The card clips the line above its first row.
  row: { borderTopWidth: StyleSheet.hairlineWidth },
  content: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    paddingHorizontal: Space.l,
    paddingVertical: Space.s,
    pointerEvents: 'box-none',
  },
  disabled: { opacity: 0.45 },
  icon: { width: 22, alignItems: 'center', marginRight: Space.xs },
  // If both are long, the label wraps down to a third of the row, and only then the value is cut off.
  texts: { flexShrink: 10_000 },
  roomy: { minWidth: '34%' },
  value: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: Space.s,
  },
  shrink: { flexShrink: 1 },
  // A touch on the chevron belongs to the row.
  besideChevron: { marginRight: Space.s },
});
