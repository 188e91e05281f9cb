/** Other modules import the prompts under this name. They are defined beside the AI calls that use them. */
export * from '@/lib/ai-service/system-prompts';
