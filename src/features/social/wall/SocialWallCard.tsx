/*
 * Draws the wall's page: a search bar while one is open, a loading line, and a list that can be
 * pulled to refresh and whose heading opens the composer. The state lives in one SocialWallModel
 * got for the card. The components read its signals while they render, so a changed signal draws
 * them again, and they hand every tap back to the model. Each post is drawn either as an
 * advertisement or as a post with actions and previews.
 */
import { useCallback } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { openWindow } from '../../../core/device/documents';
import { pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { LoadingLine } from './LoadingLine';
import { Avatar, OwnMenuButton } from './post/Author';
import type { ColouredPost } from './post/ColourRotation';
import { PostActions } from './post/PostActions';
import { PhotoPreview, VideoPreview } from './post/PostMedia';
import { PostView } from './post/PostView';
import { signed } from './post/signed';
import { SearchBar } from './SearchBar';
import { SocialWallModel } from './SocialWallModel';
import { getAuthor, isOwn } from './storage/SocialWallHelper';
import './SocialWallCard.css';

/** With a photo, on a phone. */
const POST_HEIGHT = 420;

/** Where the event looks at itself. */
export function SocialWallCard({ card }: { card: Card }) {
  const model = useModel(card, () => new SocialWallModel(card));
  // Stays the same function when the page renders again, for instance because `searchText` has
  // changed. The list gets a new `row` only with a new model.
  const row = useCallback(({ item }: { item: ColouredPost }) => <PostRow post={item} model={model} />, [model]);
  const heading = plainText(card.component.Heading);
  // An empty text opens the bar, where null would close it. The model counts both as the same
  // search, so opening the bar reads nothing unless the last reading failed. Tapped during a
  // search, it empties the text and reads the wall again.
  const searchButton = (
    <button type="button" aria-label={getMessage('Search', 'Search')} onClick={() => model.search('')}>
      <Icon css="far fa-search" />
    </button>
  );
  return (
    <Page title={heading} buttons={searchButton}>
      <div class="socialWallPosts">
        {model.searchText.value !== null && <SearchBar onSearch={(text) => model.search(text)} />}
        <LoadingLine isLoading={model.store.isLoading} />
        <List
          class="wallColumn"
          source={model.list}
          row={row}
          rowHeight={POST_HEIGHT}
          heading={({ items }) => <NewPostBar isAlone={items.length === 0} onTap={() => model.onPostTap()} />}
          label={heading}
          onRefresh={model.onRefresh}
          pullTexts={pullRefreshUpdateTexts(model.refreshed.value)}
        />
      </div>
    </Page>
  );
}

function NewPostBar({ isAlone, onTap }: { isAlone: boolean; onTap(): void }) {
  const author = getAuthor();
  // With no posts in the list the photo comes from the user details, and is empty if they are
  // missing. Otherwise it is the author's own.
  const ContactPhoto = isAlone ? (getUserDetails()?.PhotoUri ?? '') : author.ContactPhoto;
  return (
    <button type="button" class="newPostBar" onClick={onTap}>
      <Avatar of={{ ...author, ContactPhoto }} />
      <span class="newPostBar__text">{getMessage('AddToTheEventStream')}</span>
      <Icon css="fas fa-angle-right rightArrow" />
    </button>
  );
}

function PostRow({ post, model }: { post: ColouredPost; model: SocialWallModel }) {
  // Decided before anything else, so an advertisement gets no menu, no actions and no way to the
  // comments, even if it is the attendee's own.
  if (signed(post).PostType === 'Advertisement') return <Advert post={post} />;
  const open = () => model.onSocialWallCommentTap(post);
  return (
    <PostView
      post={post}
      menu={isOwn(post) && <OwnMenuButton onClick={() => model.onOwnPostTap(post)} />}
      actions={<PostActions post={post} reactions={model.store.reactionsTo(post)} onComments={open} />}
    >
      <PhotoPreview post={post} onTap={open} />
      <VideoPreview post={post} onTap={open} />
    </PostView>
  );
}

function Advert({ post }: { post: ColouredPost }) {
  // Without an address the preview gets no tap handler at all, instead of one that would open
  // nothing.
  const { advert } = post.addresses;
  return (
    <div class="wallAdvert" style={{ ...post.RowColor }}>
      <PhotoPreview post={post} label={post.ContactName} onTap={advert ? () => openWindow(advert) : undefined} />
    </div>
  );
}
