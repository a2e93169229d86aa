import JsBarcode from 'jsbarcode';

/** Bars of white that a scanner needs on either side. */
const QUIET = 10;

/** Code 128, stretched to whatever size it is shown in. */
export function drawBarcode(text: string) {
  const code: { encodings?: { data: string }[] } = {};
  JsBarcode(code, text, { format: 'CODE128' });
  const stripes = code.encodings?.[0]?.data ?? '';
  const bars = [...stripes.matchAll(/1+/g)].map(
    ({ 0: bar, index }) => `M${QUIET + index} 0h${bar.length}v1h-${bar.length}z`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${stripes.length + 2 * QUIET} 1" preserveAspectRatio="none">
    <rect width="100%" height="100%" fill="#fff"/><path d="${bars.join('')}"/></svg>`;
}
