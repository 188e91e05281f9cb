/*
 * Describes the goals a user can choose between as cards, each with a colour, an emoji, a title, a
 * subtitle and selling points in Chinese and English. The key ties a card to the profile's goal
 * mode, while everything else is only for display.
 */
import type { GoalMode } from '@/lib/tables/profile-row';

export interface GoalModeCard {
  key: GoalMode;
  /**
   * A hex colour with a leading #, such as '#22c55e' for 'maintain'. The type is a plain string,
   * so a malformed colour still compiles.
   */
  color: string;
  emoji: string;
  zhTitle: string;
  enTitle: string;
  zhSub: string;
  enSub: string;
  /**
   * A tuple, not an array, so that a card with two or four points fails to compile and both
   * languages have the same number of points.
   */
  zhPoints: readonly [string, string, string];
  enPoints: readonly [string, string, string];
}

/**
 * The titles are repeated in STATIC_GOAL_LABEL, which lists the goals in another order, so match
 * them by key and not by position.
 */
export const GOAL_MODE_CARDS: readonly GoalModeCard[] = [
  {
    key: 'maintain',
    color: '#22c55e',
    emoji: '⚖️',
    zhTitle: '体重和营养均衡',
    enTitle: 'Maintain & Optimize',
    zhSub: '维持健康体重，均衡饮食，不极端',
    enSub: 'Balanced nutrition, sustainable habits',
    zhPoints: ['不节食、不极端', 'AI 追踪 49 项营养素', '长期可持续健康管理'],
    enPoints: ['No dieting, no extremes', 'AI tracks 49 nutrients', 'Sustainable long-term health'],
  },
  {
    key: 'flexible_loss',
    color: '#f97316',
    emoji: '📉',
    zhTitle: '柔性减重',
    enTitle: 'Flexible Weight Loss',
    zhSub: '科学减重，不伤代谢',
    enSub: 'Smart calorie gap, preserve metabolism',
    zhPoints: ['设定目标体重和日期', 'AI 计算每日安全热量缺口', '高蛋白方案，保住肌肉'],
    enPoints: [
      'Set target weight & date',
      'AI calculates your safe calorie gap',
      'High-protein to preserve muscle',
    ],
  },
  {
    key: 'cellular_repair',
    color: '#667eea',
    emoji: '⚡',
    zhTitle: '细胞修复',
    enTitle: 'Cellular Repair',
    zhSub: '间歇性断食 · 生酮 · TRF-Keto',
    enSub: 'IF · Keto · TRF-Keto protocols',
    zhPoints: ['改善胰岛素敏感性和自噬', '多种方案可选', '需完成健康安全筛查'],
    enPoints: ['Improve insulin sensitivity', 'Multiple protocols available', 'Requires health screening'],
  },
];
