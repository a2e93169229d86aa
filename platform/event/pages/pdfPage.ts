/**
 * Writes a one-page PDF by hand: pdfPage draws the text, words makes each line of it, and assemble
 * joins the objects into a file. Lengths and offsets are counted in characters but have to be
 * right in bytes, which holds because latin1 writes one byte per character.
 */
const MARGIN = 56;
const LINE_HEIGHT = 22;
const FIRST_LINE = 660;
const FOREST = '0.09 0.27 0.23';

/** One A4 page in the fonts that every PDF reader has, with a title on a coloured band. */
export function pdfPage(title: string, author: string, lines: string[]): Uint8Array {
  // Heights count from the bottom edge: the third line sits at 660 - 2 * 22 = 616.
  const content = [
    `${FOREST} rg 0 730 595 112 re f`,
    words('Bold', 24, '1 1 1', 788, title),
    words('Plain', 13, '1 1 1', 760, author),
    ...lines.map((line, index) => words('Plain', 14, '0 0 0', FIRST_LINE - index * LINE_HEIGHT, line)),
  ].join('\n');
  // References such as "4 0 R" mean positions in this list, so its order is fixed.
  return assemble([
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /Bold 5 0 R /Plain 6 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica-Bold /Encoding /WinAnsiEncoding >>',
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
  ]);
}

/**
 * Brackets delimit a PDF string, so they and the backslash are escaped.
 */
const words = (font: string, size: number, colour: string, y: number, text: string) =>
  `BT ${colour} rg /${font} ${size} Tf ${MARGIN} ${y} Td (${text.replaceAll(/[\\()]/g, '\\$&')}) Tj ET`;

/** Numbers the objects and says where each begins. */
function assemble(objects: string[]): Uint8Array {
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${offset}`.padStart(10, '0');
  });
  // One more than the objects, for the free entry 0.
  const size = objects.length + 1;
  // Each entry must be 20 bytes with its line break, hence the padding and the trailing space.
  const table = ['0000000000 65535 f ', ...offsets.map((offset) => `${offset} 00000 n `)].join('\n');
  return Buffer.from(
    `${file}xref\n0 ${size}\n${table}\ntrailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`,
    'latin1',
  );
}
