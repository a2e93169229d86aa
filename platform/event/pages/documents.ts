/*
 * Keeps the text of a few short documents and turns one of them into a PDF on request. No finished
 * file is read here: the name picks the text, and pdfPage() is called with it each time. Records
 * elsewhere, such as the one for the trees on the help page, hold only an address, so the file
 * name there and the key here have to agree.
 */
import { pdfPage } from './pdfPage';

interface Document {
  title: string;
  author: string;
  /**
   * Already broken into lines by hand and kept in reading order; a sentence may run over several
   * entries.
   */
  lines: string[];
}

/** Handouts and brochures, each one page long. */
const DOCUMENTS: Record<string, Document> = {
  'three-trench-sections': {
    title: 'Three trench sections with prices',
    author: 'Nils Sandberg, Lindqvist & Daughters',
    lines: [
      '1. The root bridge, for pavements from 1.8 metres',
      'Cables stay where they are. A slab carries the feet above,',
      'loose soil fills the space below. 900 euros a metre.',
      '',
      '2. The shared shaft, for patient utilities',
      'Pipes on the house side, roots on the street side, a curtain',
      'of geotextile between them. 640 euros a metre.',
      '',
      '3. The polite phone call, for everybody else',
      'Ask who digs next year. Dig on the same day. Free.',
    ],
  },
  'letter-to-the-neighbours': {
    title: 'Letter to the neighbours',
    author: 'Agnieszka Mazur, Quiet Hour',
    lines: [
      'Dear neighbours,',
      '',
      'from Monday our street belongs to the children between',
      '7:45 and 8:15. You can still walk, cycle and carry pianos.',
      '',
      'If you have to drive out, wave to the person in the yellow',
      'vest. She will walk in front of your car, at your speed,',
      'and she may tell you about her weekend.',
      '',
      'Coffee is at number 12.',
      'The parents of Class 2b',
    ],
  },
  'twenty-four-trees': {
    title: 'Twenty-four trees for 2060',
    author: 'Yaw Boateng, Ten Years Early',
    lines: [
      'For dry streets: hop hornbeam, field maple, holm oak, nettle',
      'tree, manna ash, golden rain tree, Persian ironwood, Judas tree',
      '',
      'For wet feet: swamp oak, river birch, alder, sweet gum,',
      'bald cypress, black tupelo, water hickory, white willow',
      '',
      'For narrow pavements: columnar hornbeam, ginkgo, service tree,',
      'crab apple, hawthorn, serviceberry, Turkish hazel, silver lime',
      '',
      'Plant three kinds in every street. One of them will be wrong.',
    ],
  },
  'room-for-roots': {
    title: 'Room for roots',
    author: 'Rootline, stand A1',
    lines: [
      'One cell: 60 x 60 x 40 centimetres, 140 litres of loose soil',
      'One tree: 85 cells',
      'One lorry: no problem',
      '',
      'From 48 euros a cell. Delivered by barge where there is water.',
    ],
  },
  'trees-in-full-size': {
    title: 'Trees in full size',
    author: 'Lindqvist & Daughters, stand A2',
    lines: [
      'Lime, 25 years: 9 metres tall, 38 square metres of shade at noon',
      'Plane, 30 years: 11 metres tall, 52 square metres of shade',
      'Wild cherry, 15 years: 6 metres tall, 14 square metres, blossom',
      '',
      'We plant between October and April, at night, and come back to',
      'water for three summers.',
    ],
  },
};

/** The PDF file of this name, or null. Its address is `<origin>/documents/<name>`. */
export function drawDocument(fileName: string): Uint8Array | null {
  // The ending is optional: 'room-for-roots.pdf' and 'room-for-roots' find the same text. The
  // pattern is case-sensitive and tied to the end, so 'room-for-roots.PDF' stays as it is and
  // finds nothing.
  const document = DOCUMENTS[fileName.replace(/\.pdf$/, '')];
  // For 'map.pdf' there is no key 'map', so the lookup gives undefined and the caller gets null
  // instead of an exception. The test that looks for missing files relies on this.
  return document ? pdfPage(document.title, document.author, document.lines) : null;
}
