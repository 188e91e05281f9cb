import { DMSans_400Regular } from '@expo-google-fonts/dm-sans/400Regular';
import { DMSans_400Regular_Italic } from '@expo-google-fonts/dm-sans/400Regular_Italic';
import { DMSans_500Medium } from '@expo-google-fonts/dm-sans/500Medium';
import { DMSans_600SemiBold } from '@expo-google-fonts/dm-sans/600SemiBold';
import { DMSans_600SemiBold_Italic } from '@expo-google-fonts/dm-sans/600SemiBold_Italic';
import { DMSans_700Bold } from '@expo-google-fonts/dm-sans/700Bold';
import { DMSans_800ExtraBold } from '@expo-google-fonts/dm-sans/800ExtraBold';
import { DMSans_900Black } from '@expo-google-fonts/dm-sans/900Black';
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useEffect, useState } from 'react';

import { AppFonts } from '@/constants/theme';
import { files } from '@/lib/platform/files';
import { registerFonts } from '@/lib/platform/fonts';

const STANDARD = {
  [AppFonts.regular]: DMSans_400Regular,
  [AppFonts.medium]: DMSans_500Medium,
  [AppFonts.semiBold]: DMSans_600SemiBold,
  [AppFonts.bold]: DMSans_700Bold,
  [AppFonts.xBold]: DMSans_800ExtraBold,
  [AppFonts.italic]: DMSans_400Regular_Italic,
};

/** Two weights heavier, for users who want bold text. 900 is the heaviest there is. */
const HEAVIER = {
  [AppFonts.regular]: DMSans_600SemiBold,
  [AppFonts.medium]: DMSans_700Bold,
  [AppFonts.semiBold]: DMSans_800ExtraBold,
  [AppFonts.bold]: DMSans_900Black,
  [AppFonts.xBold]: DMSans_900Black,
  [AppFonts.italic]: DMSans_600SemiBold_Italic,
};

const BOLD_TEXT_FILE = 'zuruvuz_font_weight.txt';

/** The file is written from outside the app. A number above 0 asks for bold text. */
export function androidBoldTextEnabled(): boolean {
  return parseInt(files.readDocument(BOLD_TEXT_FILE) ?? '', 10) > 0;
}

/** Null when there is nothing to wait for. */
const loading = registerFonts(androidBoldTextEnabled() ? HEAVIER : STANDARD, FontAwesome.font)?.catch(
  (error) => console.warn('[fonts] load failed, falling back to system font', error),
);

/** True once the app's fonts are loaded or have failed to load. */
export function useAppFonts(): boolean {
  const [ready, setReady] = useState(!loading);
  useEffect(() => void loading?.then(() => setReady(true)), []);
  return ready;
}
