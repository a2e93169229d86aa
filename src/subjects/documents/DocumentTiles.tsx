import { Component } from 'preact';
import { plainText } from '../../ui/Markup';
import { Star } from '../stars/Star';
import { asPlanned, getShortDate, renderTimeString } from './documentTimes';
import { GALLERY_TYPES, hasAuthors, type TileDocument } from './ResourceGalleryHelper';
import { TilePreview } from './tiles/TilePreview';
import './tiles/DocumentTiles.css';

interface Props<Document> {
  documents: readonly Document[];
  onOpen(document: Document): unknown;
  /** Names the list for screen readers. */
  label?: string;
}

/** Documents as tiles, two side by side on a phone and more where there is room. As high as its tiles. */
export function DocumentTiles<Document extends TileDocument>({ documents, onOpen, label }: Props<Document>) {
  return (
    <ul class="documentTiles" aria-label={label}>
      {documents.map((document) => (
        <Tile key={document.Id} document={document} onOpen={onOpen} />
      ))}
    </ul>
  );
}

type TileProps<Document> = { document: Document } & Pick<Props<Document>, 'onOpen'>;

/** A long list grows page by page; the tiles that it has are not drawn again for that. */
class Tile<Document extends TileDocument> extends Component<TileProps<Document>> {
  override shouldComponentUpdate(next: TileProps<Document>) {
    return next.document !== this.props.document;
  }

  override render({ document }: TileProps<Document>) {
    return (
      <li class="documentTile">
        <button type="button" onClick={() => this.props.onOpen(document)}>
          <ResourceGalleryTile document={document} />
        </button>
      </li>
    );
  }
}

/** A tile without its frame. */
export function ResourceGalleryTile({ document }: { document: TileDocument }) {
  const { DisplayName, OriginalFileName, GalleryType, Organization, SubText1 } = document;
  return (
    <>
      <TilePreview document={document} />
      <span class="tileLines">
        <span class={OriginalFileName ? 'tileName tileLine' : 'tileName'} dir="auto">
          {hasAuthors(document) && <Star item={document} small />}
          {DisplayName}
        </span>
        <Line text={OriginalFileName} />
        {hasAuthors(document) && <SessionLines document={document} />}
        {GalleryType === GALLERY_TYPES.exhibitor && Organization && <span dir="auto">{Organization}</span>}
        <Line text={plainText(SubText1 ?? '')} />
      </span>
    </>
  );
}

function SessionLines({ document: published }: { document: TileDocument }) {
  const document = asPlanned(published);
  const { AuthorNames, FirstName, LastName, SessionName } = document;
  const [day, times] = [getShortDate(document), renderTimeString(document)];
  return (
    <>
      <Line text={AuthorNames || [FirstName, LastName].filter(Boolean).join(' ')} />
      <Line text={SessionName} />
      {/* Larger text breaks it: half a time tells nothing. */}
      {day && times && <span>{`${day} ${times}`}</span>}
    </>
  );
}

const Line = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <span class="tileLine" dir="auto">
      {text}
    </span>
  ) : null;
