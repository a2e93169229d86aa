const USUAL_TEXT_PX = 16;

/** Pixels at the usual text size, as a length that grows when people choose larger text. */
export const scaled = (pixels: number) => `${pixels / USUAL_TEXT_PX}rem`;
