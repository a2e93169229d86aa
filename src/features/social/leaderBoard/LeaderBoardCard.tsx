/*
 * Draws the leaderboard as two tabs, one for each time span of the model. Each list in the model
 * serves directly as the source of a List, and a pull in either tab calls the model's one refresh,
 * which fills both. Rows come in two shapes: posts look as they do on the wall, while people and
 * tags get a numbered place.
 */
import { getMessage } from '../../../core/app';
import { pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { LeaderRow } from '../../../subjects/people/LeaderRow';
import { PersonRow } from '../../../subjects/people/Person';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { ScrollableTabPanel } from '../../../ui/tabs/ScrollableTabPanel';
import { LoadingLine } from '../wall/LoadingLine';
import { CommentCount, LikeCount } from '../wall/post/PostActions';
import { PhotoPreview, VideoPreview } from '../wall/post/PostMedia';
import { PostView } from '../wall/post/PostView';
import { readCount } from '../wall/storage/rows';
import type { Entry } from './boards';
import { LeaderBoardModel } from './LeaderBoardModel';
import './LeaderBoardCard.css';

/** Who and what leads on the wall: since the event began, and today. */
export function LeaderBoardCard({ card }: { card: Card }) {
  const model = useModel(card, () => new LeaderBoardModel(card));
  const heading = plainText(card.component.Heading);
  // Reading the signal here redraws the card after a refresh, so that the pull texts follow the
  // new time.
  const pullTexts = pullRefreshUpdateTexts(model.refreshed.value);
  const tabs = model.lists.map((list) => {
    // The time span is at once the message key, the fallback text and the tab's id. The model's
    // active signal starts as 'Overall' and has to match one of these ids.
    const title = getMessage(list.timeSpan, list.timeSpan);
    // A function, so the panel can decide when a tab's list is drawn.
    const draw = () => (
      <List
        class="socialLeaderBoard wallColumn"
        source={list}
        row={EntryRow}
        label={title}
        onRefresh={model.onRefresh}
        pullTexts={pullTexts}
      />
    );
    return { id: list.timeSpan, title, draw };
  });
  return (
    <Page title={heading}>
      <LoadingLine isLoading={model.isLoading} />
      <ScrollableTabPanel tabs={tabs} active={model.active} label={heading} />
    </Page>
  );
}

function EntryRow({ item }: { item: Entry }) {
  // Entry has no field that names its kind; the presence of a property tells the kinds apart. A
  // post has no Index, so it must be handled before the row that shows a place.
  if ('post' in item) {
    const { post, isLiked } = item;
    // These counts take the position of the post's actions and have no handlers here.
    const counts = (
      <>
        <LikeCount count={post.Likes} isLiked={isLiked} />
        <CommentCount count={post.Comments} />
      </>
    );
    return (
      <PostView post={post} actions={counts}>
        <PhotoPreview post={post} />
        <VideoPreview post={post} />
      </PostView>
    );
  }
  // Points appear for attendees of a board that ranks by them. For tags and other boards they stay
  // undefined.
  return (
    <LeaderRow
      place={item.Index}
      points={'attendee' in item && item.showsPoints ? readCount(item.attendee.Count) : undefined}
    >
      {'tag' in item ? <bdi class="attendeeHeading">#{item.tag}</bdi> : <PersonRow person={item.attendee} />}
    </LeaderRow>
  );
}
