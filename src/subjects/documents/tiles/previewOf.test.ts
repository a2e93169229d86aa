/*
 * Checks `previewOf` as a table: documents of the various gallery types and formats against the
 * preview expected for them, then video links that pass through `prepareBrochureForPreview` first,
 * as brochures do. The second table covers how a video's id is read from its link and what happens
 * when there is none.
 */
import { expect, it } from 'vitest';
import { prepareBrochureForPreview, type TileDocument } from '../ResourceGalleryHelper';
import { type Preview, previewOf } from './previewOf';

/**
 * Builds the expected value by hand, without the filtering and the limit that the code under test
 * applies.
 */
const pictures = (addresses: string[], placeholder = 'document') => ({ kind: 'pictures', addresses, placeholder });
const authors = (...photos: (string | null)[]) => photos.map((PhotoUri) => ({ PhotoUri }));

// The six authors a, null, b, c, d, e give a, b, c, d: the missing photo is dropped before the
// list is cut to four, so it takes up no place. A film on a site that is neither YouTube nor Vimeo
// falls back to the usual pictures, here none.
it.each<[Omit<TileDocument, 'Id'>, Preview | ReturnType<typeof pictures>]>([
  [{ GalleryType: 0 }, pictures([], 'presenter')],
  [{ GalleryType: 0, DocumentFormat: 'Pdf', PhotoUri: 'face' }, pictures(['face'], 'presenter')],
  [{ GalleryType: 0, DocumentFormat: 'None', PhotoUri: 'face' }, { kind: 'none' }],
  [{ GalleryType: 2, Authors: authors('a', null, 'b', 'c', 'd', 'e') }, pictures(['a', 'b', 'c', 'd'], 'presenter')],
  [{ GalleryType: 2, DocumentId: '1', DocumentFormat: 'Pdf', Authors: authors(null) }, pictures([])],
  [{ GalleryType: 2, DocumentId: '1', DocumentFormat: 'Image', DocumentUri: 'poster' }, pictures(['poster'])],
  [{ GalleryType: 3, DocumentFormat: 'None', CompanyLogoUri: 'logo', LinkImageUri: 'link' }, pictures(['logo'])],
  [
    { GalleryType: 3, DocumentFormat: 'PlainText', DocumentUri: 'Words' },
    { kind: 'text', text: 'Words' },
  ],
  [{ GalleryType: 1, DocumentFormat: 'Video' }, { kind: 'none' }],
  [{ GalleryType: 1, DocumentFormat: 'Video', Link: 'https://a.example/film' }, pictures([])],
  [{ GalleryType: 7, DocumentFormat: 'Pdf' }, { kind: 'none' }],
])('the preview of %j', (document, expected) => {
  // The rows leave out the Id, which the choice of a preview doesn't depend on.
  expect(previewOf({ Id: '', ...document })).toEqual(expected);
});

// The id ends before "&" or "?", so "a-1_b&t=30s" gives "a-1_b". YouTube's bare address has
// nothing after its last slash and so gets the placeholder.
it.each([
  ['https://www.youtube.com/watch?v=a-1_b&t=30s', { kind: 'youTube', videoId: 'a-1_b' }],
  ['https://www.youtube.com/embed/a-1_b?rel=0', { kind: 'youTube', videoId: 'a-1_b' }],
  ['https://youtu.be/a-1_b', { kind: 'youTube', videoId: 'a-1_b' }],
  ['https://www.youtube.com/', pictures([])],
  ['https://vimeo.com/12', { kind: 'lookedUp', link: 'https://vimeo.com/12' }],
])('the preview of a brochure that is the video %s', (Link, expected) => {
  const brochure = prepareBrochureForPreview({ Id: '', BrochureType: 'VideoUrl', Document: '', Link });
  expect(brochure.PresentationAttachedDocument).toBe(Link);
  expect(previewOf(brochure)).toEqual(expected);
});
