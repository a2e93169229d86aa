/** Stands behind a "<" that would begin a tag. Nobody sees it. */
const JOINER = '\u2060';

/** Other clients of a chat may draw a message as markup: there, too, "a<b>c" stays what was typed. */
export const toMessageText = (typed: string) => typed.replace(/<(?=[a-z/!?])/gi, `<${JOINER}`);

/** What its readers see. Some clients write "<br />" for a line feed. */
export const shownText = (message: string) => message.replaceAll('<br />', '\n').replaceAll(`<${JOINER}`, '<');
