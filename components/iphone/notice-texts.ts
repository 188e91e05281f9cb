/*
 * Holds the wording of three notices about Health access in each app language: a preview of the
 * system's recurring question, help for access that seems to be off, and help for disabled
 * background refresh. The two help notices share one shape, while the preview has its own, with
 * texts for an example picture. A caller picks the locale first and then the notice. The preview's
 * points are plain strings, and splitPoint cuts each into a bold label and the remaining text when
 * it is shown.
 */
import type { AppLocale } from '@/constants/i18n';

/**
 * The shape shared by both help notices: what happened, a titled list of instructions, and what
 * the user gains by following them.
 */
interface Steps {
  title: string;
  lead: string;
  stepsTitle: string;
  /**
   * The order matters, because the instructions build on each other, such as opening Settings
   * before going to the Health entry.
   */
  steps: string[];
  benefits: string;
}

interface NoticeTexts {
  preview: {
    title: string;
    /**
     * In both languages this contains a line break, which sets the quoted system question apart
     * from the reassurance after it.
     */
    lead: string;
    privacyTitle: string;
    /** Each point begins with a few words and a colon, which are shown in bold. */
    points: string[];
    advice: string;
    ok: string;
    /** This text and the next two belong to the example picture. */
    tip: string;
    /**
     * Tells the user that the real prompt follows the system language, which can differ from the
     * language of this picture.
     */
    note: string;
    tag: string;
  };
  reenable: Steps;
  /**
   * The first step quotes the label in openSettings and says that the button is below. Change the
   * label and that step together, in both languages, or the instruction will name a button that
   * the user can't find.
   */
  bgrefresh: Steps & { openSettings: string; later: string };
}

/**
 * The Record type makes the compiler demand a complete set of notices for each AppLocale, so a new
 * locale can't be added without its texts.
 */
export const HEALTH_NOTICE_TEXTS: Record<AppLocale, NoticeTexts> = {
  zh: {
    preview: {
      title: 'iPhone 偶尔会来问一句',
      lead: '时不时地，iPhone 会弹出：「允许“Zuruvuz”继续访问你的“健康”数据？」\n别担心，这是苹果的例行隐私提醒，不是出了问题。',
      privacyTitle: '您的数据，我们这样保护',
      points: [
        '只看不改：只读取，从不修改您的健康数据',
        '只为您用：只用来算每天消耗多少、给您营养建议',
        '安全传输：加密传送，不出售，也不做广告',
        '随时做主：在「设置 › 隐私与安全 › 健康」里随时调整',
      ],
      advice: '保持允许，AI 营养智能体就能一直根据您真实的步数、心率和睡眠给出建议。',
      ok: '好的，我知道了',
      tip: '看到它时，点「继续允许」就好',
      note: '示例 · 实际会以您的系统语言显示',
      tag: '示例',
    },
    reenable: {
      title: '健康数据可能已被关闭',
      lead: '最近几天 Zuruvuz 没有读到您的健康数据。如果您曾在系统提醒里选了「移除访问」，可以按下面的步骤重新打开——只需几秒。',
      stepsTitle: '重新打开的方法',
      steps: [
        '打开 iPhone「设置」',
        '进入「隐私与安全 › 健康 › Zuruvuz」',
        '打开需要读取的数据（建议「全部打开」）',
      ],
      benefits:
        '打开后，Zuruvuz 的 AI 营养智能体能结合您的步数、心率、睡眠等真实数据，算准每日能量消耗，给出更贴合您的饮食建议。',
    },
    bgrefresh: {
      title: '后台同步已关闭',
      lead: 'iOS 27 起，Zuruvuz 需要「后台App刷新」才能在您没打开 App 时同步健康数据。它现在是关闭的，所以健康数据只会在您打开 App 时更新。',
      stepsTitle: '重新打开的方法',
      steps: [
        '点下方「打开设置」，找到「后台App刷新」并打开',
        '如果看不到或打不开：到「设置 › 通用 › 后台App刷新」，确认总开关是开的',
        '开着「低电量模式」时，系统会暂停所有后台刷新',
      ],
      benefits:
        '打开后，即使您一整天没打开 App，Zuruvuz 的 AI 营养智能体也能及时拿到步数、心率、睡眠等数据，评价和建议会更准、更及时。',
      openSettings: '打开设置',
      later: '稍后',
    },
  },
  en: {
    preview: {
      title: 'Your iPhone will check in now and then',
      lead: 'Every so often, iOS asks: "Allow “Zuruvuz” to continue accessing your Health data?"\nDon’t worry — it’s a routine Apple privacy check, not a sign that anything’s wrong.',
      privacyTitle: 'How we keep your data safe',
      points: [
        'Read-only: we never change your Health data',
        'Just for you: used only for your energy use and nutrition tips',
        'Safe in transit: encrypted, never sold, never used for ads',
        'Always your call: change it anytime in Settings › Privacy & Security › Health',
      ],
      advice:
        'Keep it on, and your AI Nutrition Agent can keep tailoring advice to your real steps, heart rate and sleep.',
      ok: 'Got it',
      tip: 'When you see it, just tap "Continue to Allow"',
      note: 'Example · shown in your system language',
      tag: 'EXAMPLE',
    },
    reenable: {
      title: 'Health access may be turned off',
      lead: 'Zuruvuz hasn’t been able to read your Health data for the past few days. If you tapped "Remove Access" on a system prompt, you can turn it back on in a few seconds.',
      stepsTitle: 'How to turn it back on',
      steps: [
        'Open the iPhone Settings app',
        'Go to Privacy & Security › Health › Zuruvuz',
        'Turn on the data you want to share (we suggest "Turn On All")',
      ],
      benefits:
        'With access on, Zuruvuz’s AI Nutrition Agent can use your real steps, heart rate and sleep to calculate your daily energy use and tailor its advice to you.',
    },
    bgrefresh: {
      title: 'Background sync is off',
      lead: 'Starting with iOS 27, Zuruvuz needs Background App Refresh to sync your Health data when the app isn’t open. It’s currently off, so your Health data only updates when you open Zuruvuz.',
      stepsTitle: 'How to turn it back on',
      steps: [
        'Tap "Open Settings" below and turn on Background App Refresh',
        'If it’s missing or greyed out, go to Settings › General › Background App Refresh and make sure it’s on',
        'Low Power Mode pauses all background refresh',
      ],
      benefits:
        'With it on, Zuruvuz’s AI Nutrition Agent gets your steps, heart rate and sleep in time even on days you don’t open the app, so its reviews and advice stay accurate and up to date.',
      openSettings: 'Open Settings',
      later: 'Later',
    },
  },
};

/** Splits a point at an early colon: the words before it name the subject. */
export function splitPoint(text: string): [lead: string, rest: string] {
  // The lazy group stops at the first colon that has 1 to 20 characters before it, and takes along
  // one whitespace character if there is one. "Read-only: we never change it" gives "Read-only: "
  // and "we never change it". Without a match, exec returns null, the empty array takes its place,
  // and the defaults yield an empty lead and the whole text. Either way lead + rest equals the
  // input, so nothing is lost on screen. A label longer than 20 characters would silently lose its
  // bold type.
  const [, lead = '', rest = text] = /^(.{1,20}?[:：]\s?)(.*)$/s.exec(text) ?? [];
  return [lead, rest];
}
