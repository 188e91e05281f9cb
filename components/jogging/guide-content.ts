/*
 * Holds the long texts of the jogging guide in Chinese and English: the steps of the introduction
 * and the sections of the science report. Both are constant tables keyed by language, and the two
 * getters at their ends only pick a language. The joining helpers run once, when the module loads,
 * so the bodies are finished strings with line breaks in them. Each call returns the shared array
 * itself and not a copy, so callers must not change it.
 */
import type { AppLocale } from '@/constants/i18n';

/**
 * One page of the introduction. The body is plain text in which line breaks are the only layout.
 */
export interface WizardStep {
  emoji: string;
  title: string;
  body: string;
  /**
   * Label of the button that leads onward. It names what comes next, so reordering the steps means
   * rewording it.
   */
  cta: string;
  /** Whether the step shows the beat to follow. */
  isBeat: boolean;
}

/**
 * One titled part of the science report. Bullets and numbers are typed into the body as
 * characters.
 */
export interface GuideSection {
  title: string;
  body: string;
}

/**
 * Joins parts with one line break, for lists whose items stand close together: lines('a', 'b')
 * gives 'a', then 'b' on the next line.
 */
const lines = (...parts: string[]) => parts.join('\n');
/**
 * Joins parts with two line breaks, which leaves an empty line between them.
 */
const paragraphs = (...parts: string[]) => parts.join('\n\n');

/**
 * Both languages hold the same three steps in the same order, and the array order is the order of
 * the pages. The compiler demands an entry for each locale but does not compare their lengths or
 * contents, so a step added to one must be added to the other by hand. The last step is the one
 * with the beat. The title of the second step states the number of its points, so it changes along
 * with the list.
 */
const STEPS: Record<AppLocale, WizardStep[]> = {
  zh: [
    {
      emoji: '🏃',
      title: '什么是原地超慢跑？',
      body: paragraphs(
        '在原地以每分钟 180 步的节奏轻轻踏步，强度低到可以一直用鼻子呼吸。它源自日本福冈大学研究推广的“超慢跑”。',
        '每天 4 次，每次 5 分钟，让心脏和血管都动起来。',
      ),
      cta: '下一步：姿势要点',
      isBeat: false,
    },
    {
      emoji: '🦶',
      title: '正确姿势（5 要点）',
      body: paragraphs(
        '① 前脚掌先着地',
        '② 步幅很小，约半个脚掌',
        '③ 膝盖微弯，双腿放松',
        '④ 身体略微前倾，手臂自然摆动',
        '⑤ 全程用鼻子呼吸',
      ),
      cta: '下一步：感受节拍',
      isBeat: false,
    },
    {
      emoji: '🎵',
      title: '感受 180 BPM 节拍',
      body: paragraphs(
        '跟着下面的节拍指示一起踏步。',
        '节奏会比想象中快，但只要步子够小，身体就能保持放松。',
      ),
      cta: '开始训练！',
      isBeat: true,
    },
  ],
  en: [
    {
      emoji: '🏃',
      title: 'What Is Slow Jogging?',
      body: paragraphs(
        'You step in place at 180 steps a minute, so gently that you can breathe through your nose the whole time. It is based on slow jogging, popularized by researchers at Fukuoka University in Japan.',
        'Five minutes, four times a day, keeps your heart and blood vessels active.',
      ),
      cta: 'Next: Proper Form',
      isBeat: false,
    },
    {
      emoji: '🦶',
      title: 'Proper Form (5 Points)',
      body: paragraphs(
        '① Land on your forefoot',
        '② Keep your strides tiny, about half a foot',
        '③ Keep your knees slightly bent and your legs relaxed',
        '④ Lean forward a little and let your arms swing',
        '⑤ Breathe through your nose throughout',
      ),
      cta: 'Next: Feel the Beat',
      isBeat: false,
    },
    {
      emoji: '🎵',
      title: 'Feel the 180 BPM Beat',
      body: paragraphs(
        'Step along with the beat below.',
        'It feels faster than you expect, but tiny steps keep your body relaxed.',
      ),
      cta: 'Start Training!',
      isBeat: true,
    },
  ],
};

/** The steps of the introduction, in order. */
export const getWizardSteps = (zh: boolean): WizardStep[] => STEPS[zh ? 'zh' : 'en'];

// People follow this guide. A claim that cites one of these works must really be made in that work.
const REFERENCES = lines(
  '• Tanaka H, Jackowska M. Slow Jogging. Skyhorse Publishing, 2016.',
  '• Heiderscheit BC, et al. Effects of step rate manipulation on joint mechanics during running. Med Sci Sports Exerc. 2011;43(2):296–302.',
  '• Lee DC, et al. Leisure-time running reduces all-cause and cardiovascular mortality risk. J Am Coll Cardiol. 2014;64(5):472–481.',
  '• World Health Organization. WHO guidelines on physical activity and sedentary behaviour. Geneva, 2020.',
);

/**
 * The sections match one to one across the languages, and both end with the same list of
 * references. A source cited in a body by name and year needs its entry in that list. The figures
 * depend on each other: 4 sessions of 5 minutes make 20 minutes a day, and 7 days make 140 a week,
 * which is then compared with the recommended 150. Changing the number or length of the sessions
 * means working these out again, and also changing the first step of the introduction.
 */
const GUIDE: Record<AppLocale, GuideSection[]> = {
  zh: [
    {
      title: '科学起源',
      body: '超慢跑由日本福冈大学的田中宏晓等人推广，最初用于慢性病患者的运动项目。它的强度原则很简单：慢到可以微笑、可以聊天。原地超慢跑保留了同样的强度，只是不需要场地。',
    },
    {
      title: '为什么是 180 步/分？',
      body: lines(
        '步子越快、越小，每一步就越轻：',
        '• 着地冲击更小',
        '• 膝关节和髋关节的负担更低（Heiderscheit 等，2011，跑步研究）',
        '• 低强度动作主要由耐疲劳的慢肌纤维完成',
      ),
    },
    {
      title: '心血管效益',
      body: lines(
        '• 每天慢跑 5 到 10 分钟的人，死于心血管疾病的风险更低（Lee 等，2014）',
        '• 规律运动可降低高血压、心脏病和 2 型糖尿病的风险（WHO，2020）',
        '• 小腿肌肉每一步都在帮助血液流回心脏',
      ),
    },
    {
      title: '为什么每日 4 次？',
      body: '4 次共 20 分钟，一周约 140 分钟，接近世界卫生组织建议的每周至少 150 分钟中等强度活动。该指南认为，多短的活动都算数。把它们分散在一天里，还能打断久坐。',
    },
    {
      title: '正确姿势',
      body: lines(
        '① 前脚掌先着地，脚跟轻触地面',
        '② 步幅约半个脚掌',
        '③ 膝盖微弯，双腿放松',
        '④ 身体略微前倾，目视前方',
        '⑤ 手臂自然摆动，用鼻子呼吸',
        '⑥ 感到疼痛或头晕时立即停下，并咨询医生',
      ),
    },
    { title: '参考文献', body: REFERENCES },
  ],
  en: [
    {
      title: 'Scientific Background',
      body: 'Slow jogging was popularized by Hiroaki Tanaka and others at Fukuoka University in Japan, at first in exercise programs for people with chronic diseases. The rule for the right effort is simple: go slowly enough to smile and hold a conversation. Jogging in place takes the same effort, and you need no track.',
    },
    {
      title: 'Why 180 Steps/Min?',
      body: lines(
        'The quicker and smaller your steps, the lighter each one is:',
        '• Your feet land more softly',
        '• Your knees and hips carry less load (Heiderscheit et al., 2011, in runners)',
        '• Such light effort is mostly the work of slow-twitch muscle fibers, which are slow to tire',
      ),
    },
    {
      title: 'Cardiovascular Benefits',
      body: lines(
        '• People who run slowly for even 5 to 10 minutes a day have a lower risk of dying from cardiovascular disease (Lee et al., 2014)',
        '• Regular activity lowers the risk of high blood pressure, heart disease and type 2 diabetes (WHO, 2020)',
        '• With each step, your calf muscles help pump blood back to the heart',
      ),
    },
    {
      title: 'Why 4 Sessions Per Day?',
      body: 'Four sessions make 20 minutes a day and 140 a week, close to the minimum of 150 minutes of moderate activity that the World Health Organization recommends. Its guideline says that every bit of activity counts, however short. Spread over the day, the sessions also break up long hours of sitting.',
    },
    {
      title: 'Proper Form',
      body: lines(
        '① Land on your forefoot and let the heel touch the ground lightly',
        '② Keep your strides to about half a foot',
        '③ Keep your knees slightly bent and your legs relaxed',
        '④ Lean forward a little and look ahead',
        '⑤ Let your arms swing, and breathe through your nose',
        '⑥ Stop if it hurts or you feel dizzy, and ask your doctor',
      ),
    },
    { title: 'References', body: REFERENCES },
  ],
};

/** The sections of the science report. */
export const getGuide = (zh: boolean): GuideSection[] => GUIDE[zh ? 'zh' : 'en'];
