/*
 * Shows the ways to look at pictures: zooming into one, zooming a surface with buttons on it, and
 * turning pages. The event's adverts are made into images once per render, and all the carousels
 * share them. Two states drive the examples: the page of the locked carousel and the table tapped
 * last.
 */
import { useState } from 'preact/hooks';
import type { MobileAppConfiguration } from '../core/records';
import { ImageViewer } from '../ui/imageViewer/ImageViewer';
import { ZoomFrame } from '../ui/imageViewer/ZoomFrame';
import { Carousel, ImageSlider, LockedCarousel } from '../ui/pieces/Carousel';
import { Piece, State } from './Piece';

/**
 * The time between two turns of the rotating carousel, in milliseconds.
 */
const ROTATION_MS = 3000;

/**
 * ZoomFrame is told the size of its content instead of measuring a picture.
 */
const HALL = { width: 800, height: 600 };
/**
 * Texts from Table 1 to Table 12, which serve as key, label and the value reported on a tap.
 */
const TABLES = Array.from({ length: 12 }, (_, index) => `Table ${index + 1}`);

export function PicturePieces({ configuration }: { configuration: MobileAppConfiguration }) {
  // Counted from 0, and shown as `page + 1`. The Next button wraps by the number of adverts: with
  // three, the pages go 0, 1, 2 and back to 0. LockedCarousel has no other way to turn than this
  // state.
  const [page, setPage] = useState(0);
  // Empty until a table is tapped, which the caption uses to choose between the invitation and the
  // table's name. It proves that taps arrive at any zoom.
  const [tapped, setTapped] = useState('');
  // An event may have no adverts in its configuration; an empty list keeps the map below from
  // failing.
  const adverts = configuration.MobileAppAds ?? [];
  // The advert's name is the key, so names must differ. It is also the text for those who can't
  // see the picture.
  const pictures = adverts.map(({ Name, ImageFile, BackgroundColor }) => (
    <img key={Name} class="kitAdvert" style={{ background: BackgroundColor }} src={ImageFile} alt={Name} />
  ));
  // Resolved against the host of WebApiUri; the leading slash drops any path that WebApiUri has.
  const plan = new URL('/pictures/floor-plan', configuration.WebApiUri).href;
  return (
    <>
      <Piece
        name="ImageViewer"
        from="ui/imageViewer/ImageViewer"
        purpose="One picture in all its detail. As a page: subjects/documents/ImagePage."
      >
        <State name="Pinch, double tap, wheel or + and −">
          <div class="kitFrame">
            <ImageViewer imageSrc={plan} alt="Floor plan" zoomInLabel="Zoom in" zoomOutLabel="Zoom out" />
          </div>
        </State>
        <State name="A picture that can't be had">
          <div class="kitFrame kitFrame--low">
            <ImageViewer imageSrc="/nothing.png" alt="Nothing" zoomInLabel="Zoom in" zoomOutLabel="Zoom out" />
          </div>
        </State>
      </Piece>
      <Piece
        name="ZoomFrame"
        from="ui/imageViewer/ZoomFrame"
        purpose="The same for whatever has a size. Its elements can be tapped at any zoom, and reached with the keyboard."
      >
        <State name={tapped ? `Tapped: ${tapped}` : 'Tables to tap'}>
          <div class="kitFrame">
            <ZoomFrame size={HALL} label="Tables" zoomInLabel="Zoom in" zoomOutLabel="Zoom out">
              <div class="kitHall">
                {TABLES.map((table) => (
                  <button key={table} type="button" class="nicButtonMinor" onClick={() => setTapped(table)}>
                    {table}
                  </button>
                ))}
              </div>
            </ZoomFrame>
          </div>
        </State>
      </Piece>
      <Piece name="Carousel" from="ui/pieces/Carousel" purpose="Pages side by side, one at a time.">
        <State name="With dots">
          <Carousel indicator pageLabel="Page">
            {pictures}
          </Carousel>
        </State>
        <State name="Rotating">
          <Carousel rotateEvery={ROTATION_MS}>{pictures}</Carousel>
        </State>
      </Piece>
      <Piece name="LockedCarousel" from="ui/pieces/Carousel" purpose="Only the app turns the pages.">
        <State name={`Page ${page + 1}`}>
          <LockedCarousel page={page}>{pictures}</LockedCarousel>
        </State>
        <div class="kitButtons">
          <button type="button" class="nicButtonMinor" onClick={() => setPage((page + 1) % adverts.length)}>
            Next
          </button>
        </div>
      </Piece>
      <Piece name="ImageSlider" from="ui/pieces/Carousel" purpose="A small strip that turns every second.">
        <State name="200 × 100">
          <ImageSlider>{pictures}</ImageSlider>
        </State>
      </Piece>
    </>
  );
}
