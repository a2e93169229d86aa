/*
 * Checks the functions behind the library that work without a screen: filtering, tabs, attached
 * authors and affiliations. One poster serves both the filter cases and the author test, so
 * changing a field of it can upset either.
 */
import { expect, it } from 'vitest';
import type { ResourceGalleryDocument } from '../../../data/records/content';
import { attachedAuthorsOf, namedAffiliations } from './detail/authors';
import { matching, type ResourceGalleryFilter } from './filter/ResourceGalleryFilter';
import { type GalleryName, tabsOf } from './galleries';

/**
 * Holds the edge cases for the authors: affiliation numbers out of order, one number that no
 * author names, an author who does not present and a presenter who is not among the attendees.
 */
const POSTER: ResourceGalleryDocument = {
  Id: '1',
  GalleryType: 2,
  DisplayName: 'Shade',
  Keywords: ['AI ethics'],
  Theme: 'Heat',
  SubTheme: 'Trees',
  AuthorLastNames: ['Smith-Jones'],
  Organizations: ['Monsoon Lab'],
  Authors: [
    { ContactId: 'a', IsPresenter: false, Affiliations: '1, 3' },
    { ContactId: 'b', IsPresenter: true, Affiliations: '2' },
    { ContactId: 'absent', IsPresenter: true },
  ],
  Affiliations: [3, 1, 2, 4].map((number) => ({ Number: number })),
};

// Among the cases: empty values let the poster pass, a keyword has to match whole ('AI' is not
// enough for 'AI ethics'), themes mind capitals, and a filled field that the gallery does not read
// is ignored.
it.each<[GalleryName, ResourceGalleryFilter, boolean]>([
  ['poster', { search: '', theme: '' }, true],
  ['poster', { search: 'smith' }, true],
  ['poster', { search: 'smith', organization: 'nursery' }, false],
  ['poster', { keyword: 'AI' }, false],
  ['poster', { keyword: 'AI ethics', theme: 'Heat' }, true],
  ['poster', { theme: 'Heat - Trees' }, true],
  ['poster', { theme: 'heat' }, false],
  ['poster', { firstName: 'a' }, false],
  ['presenter', { organization: 'nursery', bio: 'x' }, true],
  ['exhibitor', { search: 'smith' }, false],
  ['exhibitor', { organization: 'monsoon' }, false],
  ['onDemand', { search: 'SHA', keyword: 'other' }, true],
])('in the gallery %s the filter %j lets the poster pass: %s', (gallery, filter, expected) => {
  // The same poster is used under every gallery name, which works because matching does not look
  // at GalleryType.
  expect(matching(gallery, filter)(POSTER)).toBe(expected);
});

it('has a tab for each gallery that is enabled and not empty', () => {
  // The poster gallery is not switched on, so it gets no tab.
  const enabled = { EnablePresenterGallery: true, EnableExhibitorGallery: true, EnableOnDemandSessionGallery: true };
  const component = { Id: '', Type: '', Heading: '', ...enabled, OnDemandSessionGalleryName: 'Films' };
  const documents = [1, 2, 3].map((GalleryType) => ({ Id: '', GalleryType }));
  // The exhibitors fall back to the default title, while OnDemandSessionGalleryName replaces the
  // other one.
  expect(tabsOf(component, documents).map(({ title }) => title)).toEqual(['Exhibitor Gallery', 'Films']);
});

it('attaches the presenters who attend, and lists the affiliations that authors name', () => {
  const attendees = new Map(
    ['a', 'b'].map((ContactId) => [ContactId, { ContactId, RegistrationTypeGroupIds: ['x', 'y'] }]),
  );
  // Category 'x' is unknown here, so it drops out and 'y' alone remains.
  const RegistrationTypeGroups = [{ RegistrationTypeGroupId: 'y', Name: 'Speaker' }];
  expect(attachedAuthorsOf(POSTER, attendees, { RegistrationTypeGroups })).toMatchObject([
    { ContactId: 'b', RegistrationTypeGroups },
  ]);
  // The order is the poster's and not that of the authors, and 4 is gone because no author names
  // it.
  expect(namedAffiliations(POSTER).map((affiliation) => affiliation.Number)).toEqual([3, 1, 2]);
});
