/** On the phone a screen reader presses what is to be ticked by itself. */
export function letSpaceTick(): void {}
