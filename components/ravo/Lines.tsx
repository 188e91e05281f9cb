import { memo, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { RavoColors } from '@/components/ravo/look';
import { AppText } from '@/components/ui/AppText';
import type { RavoMessage } from '@/lib/ravo/types';

const SCROLL_AFTER_MS = 100;
const NOTHING_YET = '...';

interface Props {
  messages: readonly RavoMessage[];
  /** Whether these are the user's own words, which are less prominent. */
  own?: boolean;
  /** The part of the current sentence that was heard so far. */
  heard?: string;
  /** Whether a placeholder is shown while there are no lines. */
  waits?: boolean;
  /** Whether screen readers read out each new line. */
  live?: boolean;
}

/** One side of the conversation. It scrolls to its newest line. */
export function Lines({ messages, own = false, heard = '', waits = false, live = false }: Props) {
  const list = useRef<ScrollView>(null);
  const empty = messages.length === 0 && !heard;
  useEffect(() => {
    if (empty) return;
    const timer = setTimeout(() => list.current?.scrollToEnd({ animated: true }), SCROLL_AFTER_MS);
    return () => clearTimeout(timer);
  }, [messages, heard, empty]);
  return (
    <ScrollView ref={list} style={styles.list} contentContainerStyle={styles.content}>
      <View aria-live={live ? 'polite' : 'off'} style={styles.lines}>
        {messages.map(({ id, content, streaming }) => (
          <Line key={id} text={content || NOTHING_YET} own={own} growing={streaming} />
        ))}
        {heard ? <Line text={heard} own soft /> : null}
        {empty && waits && <Line text={NOTHING_YET} own={own} growing />}
      </View>
    </ScrollView>
  );
}

interface LineProps {
  text: string;
  own: boolean;
  soft?: boolean;
  /** Whether the text is still incomplete. Screen readers skip the line until it is complete. */
  growing?: boolean;
}

/** Memoised: a reply grows many times a second, and the lines before it need not render again. */
const Line = memo(function Line({ text, own, soft, growing }: LineProps) {
  return (
    <AppText
      aria-hidden={growing}
      selectable
      size="body"
      italic={own}
      style={[styles.line, own && styles.own, soft && styles.soft]}
    >
      {text}
    </AppText>
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingHorizontal: 20, paddingBottom: 8 },
  lines: { gap: 12 },
  line: { color: 'rgba(255,255,255,0.94)' },
  // Leaves room for the button that stops reading aloud, which floats at the right.
  own: { color: RavoColors.muted, paddingRight: 56 },
  soft: { opacity: 0.7 },
});
