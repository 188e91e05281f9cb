/** The module is known by this name; the prompts are part of the calls that carry them. */
export * from '@/lib/ai-service/system-prompts';
