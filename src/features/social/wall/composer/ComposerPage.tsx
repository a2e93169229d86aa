/*
 * Draws the page on which a post is written or changed, around one ComposerModel that holds the
 * text, the photo, the video and the running transfer. The tools and previews call the model,
 * whose signals redraw what has read them. While a transfer is there, the fieldset is disabled and
 * the footer shows the progress instead of the send button. After a successful save the page
 * closes itself first and then tells its caller.
 */
import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { getMessage, isNative } from '../../../../core/app';
import * as MessageBox from '../../../../core/MessageBox';
import type { Place } from '../../../../navigation/Place';
import { Icon } from '../../../../ui/Icon';
import { Page, usePageEntry } from '../../../../ui/pages/Pages';
import type { ReadAttendees } from '../editor/Editor';
import { EditorView } from '../editor/EditorView';
import { Author } from '../post/Author';
import { Player } from '../post/Player';
import type { Post } from '../storage/rows';
import { getAuthor } from '../storage/SocialWallHelper';
import type { CheckInLocation, WallStorage } from '../storage/WallStorage';
import { CheckInLocationsPage } from './CheckInLocationsPage';
import { ComposerModel } from './ComposerModel';
import { TransferView } from './media/TransferView';
import './ComposerPage.css';

interface Props {
  place: Place;
  wall: WallStorage;
  attendees: ReadAttendees;
  /** The one to change. */
  post?: Post;
  /**
   * Called only after a successful save, when this page has already left the stack if it was on
   * top.
   */
  onSaved(): void;
}

/** Where a post is written. */
export function ComposerPage({ place, wall, attendees, post, onSaved }: Props) {
  // The initializer runs once for a mounted page, so redraws keep the same model with its text and
  // media. A later change of wall, attendees or post doesn't reach it.
  const [model] = useState(() => new ComposerModel(wall, attendees, post));
  const page = usePageEntry();
  // Without this the model would go on keeping the draft, a transfer would run on, and the object
  // URLs of photo and video would stay in memory.
  useEffect(() => () => model.dispose(), [model]);
  // Reading the value subscribes the page, so that it redraws when a transfer starts or ends.
  const transfer = model.transfer.value;
  const author = getAuthor();

  async function save() {
    if (!(await model.save())) return;
    // The save may take long. By then the attendee may have left this page or opened another on
    // top of it, and going back would close the wrong one.
    if (place.stack.top === page) place.stack.back();
    onSaved();
    if (!post && wall.isModerated) MessageBox.alert(getMessage('Success'), getMessage('PostSubmittedForReview'));
  }

  return (
    <Page title={getMessage(post ? 'EditPost' : 'AddToEventStream') ?? ''} mayLeave={() => model.mayLeave()}>
      <div class="socialWallPost">
        <fieldset disabled={transfer !== null}>
          <Author of={{ ...author, ContactName: post?.ContactName ?? author.ContactName }} class="defaultColor">
            <Tools model={model} wall={wall} place={place} />
          </Author>
          <EditorView
            editor={model.editor}
            class="socialWallNewPostContent"
            placeholder={getMessage('AddToTheEventStream') ?? ''}
            isLocked={transfer !== null}
            hasFocus={!post}
          />
          <Previews model={model} place={place} />
        </fieldset>
        <footer class="socialWallPost__send">
          {transfer ? (
            <TransferView transfer={transfer} onCancel={() => model.cancel()} />
          ) : (
            <button type="button" class="nicButtonMajor" onClick={save}>
              {getMessage(post ? 'Update' : 'Post')}
            </button>
          )}
        </footer>
      </div>
    </Page>
  );
}

/**
 * AllowPhotoUploads governs the photo and the video alike, and the video also needs the native
 * app. Missing or empty Locations leave out the check-in.
 */
function Tools({ model, wall, place }: { model: ComposerModel; wall: WallStorage; place: Place }) {
  const { AllowPhotoUploads, Locations } = wall.settings;

  function viewCheckInLocations(locations: CheckInLocation[]) {
    // The handler below is hoisted and reads page only when a location is tapped, by which time
    // push has returned.
    const page = place.stack.push(() => <CheckInLocationsPage locations={locations} onChoose={onCheckInLocationTap} />);
    function onCheckInLocationTap(location: CheckInLocation) {
      // Once the list has closed, a further tap on it is dropped. Otherwise the check-in would be
      // written into the post twice, and the second back() would close the composer.
      if (place.stack.top !== page) return;
      model.checkIn(location);
      place.stack.back();
    }
  }

  return (
    <span class="socialWallPost__tools">
      {AllowPhotoUploads && (
        <Tool icon="camera" label={getMessage('AddPhoto', 'Add photo')} onTap={() => model.addPhoto()} />
      )}
      {AllowPhotoUploads && isNative() && (
        <Tool icon="video" label={getMessage('AddVideo', 'Add video')} onTap={() => model.addVideo()} />
      )}
      {Locations && Locations.length > 0 && (
        <Tool
          icon="map-marker-alt"
          label={getMessage('CheckInDash', 'Check-in')}
          onTap={() => viewCheckInLocations(Locations)}
        />
      )}
    </span>
  );
}

const Tool = ({ icon, label, onTap }: { icon: string; label: string; onTap(): void }) => (
  <button type="button" aria-label={label} title={label} onClick={onTap}>
    <Icon css={`fas fa-${icon}`} />
  </button>
);

/**
 * Removing puts null into the slot, which releases the medium and also stores the removal with the
 * draft. A post that had a photo therefore doesn't show it again when its draft is restored.
 */
function Previews({ model, place }: { model: ComposerModel; place: Place }) {
  const [photo, video] = [model.photo.value, model.video.value];
  return (
    <>
      {photo && (
        <Preview label={getMessage('RemovePhoto', 'Remove photo')} onRemove={() => model.put(model.photo, null)}>
          <img src={photo.address} alt={getMessage('Photo', 'Photo')} />
        </Preview>
      )}
      {video && (
        <Preview label={getMessage('RemoveVideo', 'Remove video')} onRemove={() => model.put(model.video, null)}>
          <Player id="video-id" address={video.address} place={place} autoPlay />
        </Preview>
      )}
    </>
  );
}

const Preview = (props: { label: string; onRemove(): void; children: ComponentChildren }) => (
  <div class="socialWallPost__preview">
    {props.children}
    <Tool icon="times" label={props.label} onTap={props.onRemove} />
  </div>
);
