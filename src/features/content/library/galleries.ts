/*
 * Defines the galleries of a library and works out which of them become tabs. One kind in
 * GALLERIES yields the names of two settings on the component: 'Poster' leads to
 * EnablePosterGallery and PosterGalleryName. tabsOf first asks for the switch, then for a document
 * of that type, and keeps the order of GALLERIES.
 */
import type { MobileAppComponent } from '../../../core/records';
import type { ResourceGalleryDocument } from '../../../data/records/content';
import type { RegistrationCategory } from '../../../data/records/people';
import { GALLERY_TYPES } from '../../../subjects/documents/ResourceGalleryHelper';

/**
 * Has to cover the kinds in GALLERIES, as the setting names in GalleryComponent are built from it.
 */
type Kind = 'Poster' | 'Presenter' | 'Exhibitor' | 'OnDemandSession';

/** What the organiser says about a library. */
export type GalleryComponent = MobileAppComponent &
  Partial<Record<`Enable${Kind}Gallery`, boolean> & Record<`${Kind}GalleryName`, string | null>> & {
    /**
     * Choices for the theme filter, which compares them with the start of a document's theme and
     * subtheme joined by ' - '.
     */
    ThemeSubThemes?: string[] | null;
    Keywords?: string[] | null;
    RegistrationTypeGroups?: RegistrationCategory[] | null;
    /**
     * Item1 names a part of the poster details, such as 'Bio'. A part that is not listed counts as
     * off.
     */
    PosterSessionDisplayOptions?: { Item1: string }[] | null;
  };

export type GalleryName = keyof typeof GALLERY_TYPES;

/** The tabs, in their order. */
export const GALLERIES = [
  { name: 'poster', kind: 'Poster', title: 'Poster Gallery', visit: 'PosterGalleryVisited' },
  { name: 'presenter', kind: 'Presenter', title: 'Presenter Gallery', visit: 'PresenterGalleryVisited' },
  { name: 'exhibitor', kind: 'Exhibitor', title: 'Exhibitor Gallery', visit: 'BrochureGalleryVisited' },
  { name: 'onDemand', kind: 'OnDemandSession', title: 'On Demand Gallery', visit: 'OnDemandSessionGalleryVisited' },
] as const;

/**
 * Takes the name first, so that isIn(name) can go straight into some() as its test.
 */
export const isIn = (name: GalleryName) => (document: ResourceGalleryDocument) =>
  document.GalleryType === GALLERY_TYPES[name];

export const enabledGalleries = (component: GalleryComponent) =>
  GALLERIES.filter(({ kind }) => component[`Enable${kind}Gallery`]);

/** The galleries that the organiser has switched on and that hold a document. */
export const tabsOf = (component: GalleryComponent, documents: readonly ResourceGalleryDocument[]) =>
  enabledGalleries(component)
    .filter(({ name }) => documents.some(isIn(name)))
    .map(({ name, kind, title }) => ({ id: name, title: component[`${kind}GalleryName`] || title }));
