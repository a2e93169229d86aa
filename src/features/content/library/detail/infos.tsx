/*
 * Renders the descriptive part of a document's details, in one layout for presenters and one for
 * posters. Both take the finished document and share Heading; the poster layout also asks the
 * component's display options how to show the authors and whether to add biographies and themes.
 * Nothing here loads data or keeps state: AttachedAuthors has to be on the document already, since
 * it is read here and not worked out.
 */
import type { GalleryAuthor, ResourceGalleryDocument } from '../../../../data/records/content';
import { asPlanned, getDate, renderTimeString } from '../../../../subjects/documents/documentTimes';
import { PersonRow } from '../../../../subjects/people/Person';
import { StarButton } from '../../../../subjects/stars/Star';
import { Icon } from '../../../../ui/Icon';
import { getFormattedContent, Markup } from '../../../../ui/Markup';
import type { GalleryComponent } from '../galleries';
import { namedAffiliations } from './authors';

interface Props {
  document: ResourceGalleryDocument;
  component: GalleryComponent;
}

export function PresenterInfo({ document }: Props) {
  const { FirstName, LastName, Organization, PhotoUri: Photo, AttachedAuthors } = document;
  // The document itself supplies the name and the photo, so the first attached author lends just
  // the categories. Without one the row goes without them.
  const RegistrationTypeGroups = AttachedAuthors?.[0]?.RegistrationTypeGroups;
  return (
    <>
      <section>
        <PersonRow person={{ FirstName, LastName, Organization, Photo, RegistrationTypeGroups }} />
      </section>
      <Heading document={document} />
    </>
  );
}

/**
 * The option 'Authors' chooses between two forms and does not hide the authors: with it they come
 * in short form with numbered affiliations, without it as a list with positions and organizations.
 * Biographies are limited to presenters who have one.
 */
export function PosterInfo({ document, component }: Props) {
  // Missing options count as switched off.
  const shows = (option: string) => component.PosterSessionDisplayOptions?.some(({ Item1 }) => Item1 === option);
  const authors = document.Authors ?? [];
  return (
    <>
      <Heading document={document} />
      {document.AttachedAuthors?.map((author) => (
        <section key={author.ContactId}>
          <PersonRow person={{ ...author, Id: author.ContactId, Photo: author.PhotoUri }} />
        </section>
      ))}
      {shows('Authors') ? <Citation document={document} /> : <Authors authors={authors} />}
      {shows('Bio') && <Biographies authors={authors.filter(({ IsPresenter, Bio }) => IsPresenter && Bio)} />}
      {shows('Theme') && <Themes document={document} />}
    </>
  );
}

type DocumentProps = Pick<Props, 'document'>;

function Heading({ document: published }: DocumentProps) {
  // Name, session, times and star all come from this one result, so they cannot be drawn from
  // different versions of the document.
  const document = asPlanned(published);
  return (
    <section class="resourceHeading">
      <h2 dir="auto">{document.DisplayName}</h2>
      {document.SessionName && <p class="greyFont">{document.SessionName}</p>}
      <Fact icon="far fa-calendar-alt" text={getDate(document)} />
      <Fact icon="far fa-clock" text={renderTimeString(document)} />
      <StarButton item={document} />
    </section>
  );
}

/**
 * Draws nothing for an empty text, so that an icon does not stand alone.
 */
const Fact = ({ icon, text }: { icon: string; text: string }) =>
  text ? (
    <p class="horizontalGrid">
      <Icon css={`${icon} bodyIcon`} />
      {text}
    </p>
  ) : null;

/** As a journal prints them. */
function Citation({ document }: DocumentProps) {
  // The superscripts are the authors' Affiliations as they come, such as '1, 3', and the list
  // below explains just the numbers that some author names.
  return (
    <>
      <section class="resourceAuthors">
        {document.Authors?.map(({ ShortName, Affiliations }, position) => (
          <bdi key={position}>
            {ShortName}
            <sup>{Affiliations}</sup>
          </bdi>
        ))}
      </section>
      <section class="font14 greyFont">
        {namedAffiliations(document).map(({ Number: number, Affiliation }) => (
          <p key={number}>
            <sup>{number}</sup> {Affiliation}
          </p>
        ))}
      </section>
    </>
  );
}

/**
 * Positions serve as keys, as an author need not have an id here. The join skips empty parts, so a
 * missing Title leaves no leading space.
 */
const Authors = ({ authors }: { authors: GalleryAuthor[] }) => (
  <section class="resourcePeople">
    {authors.map(({ Title, FirstName, LastName, Position, Organization }, position) => (
      <div key={position}>
        <h3 class="attendeeHeading">{[Title, FirstName, LastName].filter(Boolean).join(' ')}</h3>
        <p class="font14 greyFont">{Position}</p>
        <p class="font14 greyFont">{Organization}</p>
      </div>
    ))}
  </section>
);

const Biographies = ({ authors }: { authors: GalleryAuthor[] }) => (
  <section class="resourcePeople">
    {authors.map(({ DisplayName, Bio }, position) => (
      <div key={position}>
        <h3 class="attendeeHeading">{DisplayName}</h3>
        <Markup class="font14 infoContent infoContent--ofGuests" html={getFormattedContent(Bio ?? '')} />
      </div>
    ))}
  </section>
);

/**
 * Subtheme wins over SubTheme when both are filled, as it does in the theme filter. An empty label
 * is not drawn.
 */
const Themes = ({ document: { Theme, Subtheme, SubTheme } }: DocumentProps) => (
  <section>
    {[Theme, Subtheme || SubTheme].map((label) => label && <span class="trackHeading resourceTheme">{label}</span>)}
  </section>
);
