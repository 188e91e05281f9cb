/*
 * Holds the wording of the page about the product in Chinese and English, as plain data without
 * logic. The Chinese object sets the shape, a type is derived from it, and the English object is
 * checked against that type. Both then go into one record keyed by locale, from which a reader
 * picks a whole set of texts at once.
 */
import type { AppLocale } from '@/constants/i18n/types';

/**
 * A closed set of names, not pictures: whoever draws the list has to map each name to an image. A
 * new name has to be added here before the English list can use it.
 */
type Icon = 'chart' | 'camera' | 'mic' | 'heart' | 'baby' | 'pill';

/**
 * One entry of `capItems`. The type has a name so that the Chinese list can be asserted to it;
 * otherwise `icon` would widen to `string` there, and the derived type would accept any icon name
 * in English.
 */
interface Capability {
  icon: Icon;
  label: string;
  sub: string;
}

/**
 * Carries no type annotation, because `AboutContent` is taken from it. It must not become `as
 * const` either: each text would then be its own literal type, and no translation would fit.
 * Figures such as 49, 90% and 80% are part of the sentences, so a changed figure has to be edited
 * in both languages. The `\n\n` in `missionBody` parts its two paragraphs.
 */
const zh = {
  headerTitle: '关于 Zuruvuz',
  missionTitle: '我们的使命',
  missionBody:
    '让每个人都有一位自己的 AI 营养助手，把饮食、营养和健康管理变得高效而简单。\n\n健康是每天都在发生的循环：记录每一餐 → 看懂每一种营养素 → 做出更好的选择。Zuruvuz 陪你一天一天走下去。',
  capTitle: '我们能做什么',
  capItems: [
    { icon: 'chart', label: '49 项营养追踪', sub: '宏量 · 维生素 · 矿物质' },
    { icon: 'camera', label: 'AI 拍照识别', sub: '拍一张照，自动算营养' },
    { icon: 'mic', label: 'Zuruvuz Ravo', sub: '语音 AI 营养陪伴' },
    { icon: 'heart', label: 'Apple 健康整合', sub: '运动·睡眠·心率·血糖' },
    { icon: 'baby', label: '孕期 / 哺乳期', sub: '按孕周动态调整' },
    { icon: 'pill', label: '智能补充剂建议', sub: '基于你的真实缺口' },
  ] as Capability[],
  techTitle: '技术：自建 AI，更强也更省',
  techItems: [
    {
      label: '全自托管 AI',
      detail:
        '食物识别、营养分析和语音对话都运行在我们自己的服务器上，不按次调用外部服务：更稳定、更可控，也更可持续。',
    },
    {
      label: '分级推理架构',
      detail: '轻量模型处理约 90% 的日常任务，复杂分析才唤醒更大的模型，整体能耗比通用大模型低约 80%。',
    },
    { label: '设备端实时计算', detail: 'BMR、TDEE 和热量收支直接在手机上计算，没有网络延迟。' },
    { label: '双保险高可用', detail: '优先使用自建模型，云端服务作为后备，让 AI 服务保持可用。' },
  ],
  effHeadline: '能耗',
  effLower: '比传统 AI 低',
  privTitle: '隐私与安全：你的数据，只属于你',
  privItems: [
    '自建后端：数据绝不出售，也绝不用于广告',
    '行级安全（RLS）：由数据库本身保证，只有你能访问自己的数据',
    '传输全程加密（TLS / HTTP3）',
    '随时可以要求彻底删除你的全部数据',
  ],
  sciTitle: '循证基础：临床营养科学',
  sciItems: [
    '国际 · WHO 与 FAO 膳食与营养指南',
    '美国 · USDA 美国居民膳食指南、NIH / IOM 膳食参考摄入量（DRIs）、ACOG 孕期营养建议、AHA 心血管饮食指导',
    '欧洲 · EFSA 膳食参考值（DRVs）',
    '中国 · 中国居民膳食营养素参考摄入量（DRIs 2023）',
    '能量需求（BMR / TDEE）按 Mifflin-St Jeor 公式计算',
    '孕期和哺乳期目标按孕期阶段调整，并针对妊娠并发症个性化',
  ],
  sciNote: 'Zuruvuz 是营养记录与追踪工具，不是医疗器械；其中的任何建议都不构成医疗建议，请遵从你的医生。',
  madeWith: '用心打造，为健康而生',
};

/**
 * Follows the Chinese object by itself. A key added there becomes required in English, and a key
 * removed there turns into an excess property in English, so either change stops the type check
 * until both agree. Lists are typed by their elements alone: a fifth entry in one `privItems` and
 * four in the other would still compile.
 */
export type AboutContent = typeof zh;

/**
 * Keeps the entries of each list in the same order as the Chinese ones, for example `chart` first
 * and `pill` last in `capItems`. The compiler does not compare order or length, so moving, adding
 * or dropping an entry has to be done by hand in both objects.
 */
const en: AboutContent = {
  headerTitle: 'About Zuruvuz',
  missionTitle: 'Our Mission',
  missionBody:
    'We make managing your diet, nutrition and health efficient and simple, by giving everyone a personal AI nutrition assistant.\n\nHealth is a daily cycle: log every meal → understand every nutrient → make a better choice. Zuruvuz is with you, day after day.',
  capTitle: 'What Zuruvuz Does',
  capItems: [
    { icon: 'chart', label: '49 Nutrients', sub: 'Macros · vitamins · minerals' },
    { icon: 'camera', label: 'AI Photo Analysis', sub: 'Snap a photo, get nutrition' },
    { icon: 'mic', label: 'Zuruvuz Ravo', sub: 'Voice AI companion' },
    { icon: 'heart', label: 'Apple Health', sub: 'Activity · sleep · HR · glucose' },
    { icon: 'baby', label: 'Pregnancy / Nursing', sub: 'Trimester-aware targets' },
    { icon: 'pill', label: 'Supplement Advice', sub: 'Based on your real gaps' },
  ],
  techTitle: 'Technology: Self-hosted AI, powerful & efficient',
  techItems: [
    {
      label: 'Fully Self-hosted AI',
      detail:
        'Food recognition, nutrition analysis and the voice conversation run on our own servers, not on an outside service paid by the call. That keeps them stable, under our control and sustainable.',
    },
    {
      label: 'Tiered Inference',
      detail:
        'A lightweight model handles about 90% of everyday tasks. Larger ones wake only for complex analysis. Overall this takes about 80% less energy than a general-purpose large model.',
    },
    {
      label: 'On-device Computation',
      detail: 'BMR, TDEE and your calorie balance are computed on your phone, without waiting for a network.',
    },
    {
      label: 'High Availability',
      detail: 'Our own models come first, with a cloud service as a backup, so the AI stays available.',
    },
  ],
  effHeadline: 'Energy',
  effLower: 'less than traditional AI',
  privTitle: 'Privacy & Security: Your data is yours',
  privItems: [
    'A self-hosted backend: your data is never sold and never used for advertising',
    'Row-level security (RLS): the database itself makes sure that only you can reach your data',
    'Encryption in transit (TLS / HTTP3)',
    'Complete erasure of all your data on request, at any time',
  ],
  sciTitle: 'Evidence-based: Clinical nutrition science',
  sciItems: [
    'International · WHO and FAO dietary and nutrition guidelines',
    'United States · USDA Dietary Guidelines for Americans, NIH / IOM Dietary Reference Intakes (DRIs), ACOG prenatal nutrition advice, AHA cardiovascular diet guidance',
    'Europe · EFSA Dietary Reference Values (DRVs)',
    'China · Chinese Dietary Reference Intakes (DRIs 2023)',
    'Energy needs (BMR / TDEE) by the Mifflin-St Jeor equation',
    'Pregnancy and nursing targets adjusted by trimester stage and personalized for pregnancy complications',
  ],
  sciNote:
    'Zuruvuz is a tool to log and track nutrition, not a medical device. Nothing it suggests is medical advice: please follow your doctor’s instructions.',
  madeWith: 'Made with love, built for health',
};

/** The texts of the page about the product. */
export const ABOUT_CONTENT: Record<AppLocale, AboutContent> = { zh, en };
