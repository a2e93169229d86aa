import { batch, signal } from '@preact/signals';
import { getMyContactId } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import { logFailure } from '../../../core/log';
import { Turns } from '../../../core/waiting/Turns';
import type { Position, Row } from '../../../data/cloud/CloudTable';
import { where } from '../../../data/cloud/values';
import { createSearch } from '../../../data/stores/search';
import { PostReactions } from './PostReactions';
import { type ColouredPost, ColourRotation } from './post/ColourRotation';
import { learnShape } from './post/shapes';
import { signed } from './post/signed';
import { type Post, readPost } from './storage/rows';
import { placesOf, type WallStorage } from './storage/WallStorage';

/**
 * What a reading that nobody has asked for leaves as it was: the posts' colours, or the reader's place in as many posts
 * as before, and their colours.
 */
export type Kept = 'colours' | 'place';

const PAGE_SIZE = 50;
/** The most that the service gives at once. */
const LARGEST_PAGE = 1000;

/** How many posts a screen shows at once. */
const IN_SIGHT = 3;
/** What their words may wait for the shapes of their pictures, which they would jump for otherwise. */
const SHAPES_MS = 300;

/** A row of another partition would stand above all others for good, and could have the key of somebody else's post. */
const postsQuery = (limit: number) => ({ condition: where`PartitionKey eq ${getEventId()}`, limit });

/** The posts that the attendee has scrolled to, newest first. What is shown stays until the next reading has come. */
export class SocialWall {
  readonly posts = signal<readonly ColouredPost[]>([]);
  /** Counts the readings that begin at the top. */
  readonly readings = signal(0);
  private readonly turns = new Turns();
  readonly isLoading = this.turns.isWaiting;
  private readonly reactions = new Map<string, PostReactions>();
  private readonly colours;
  /** What follows the posts that are shown: more of the table, or more of what a search has found. */
  private more: { next: Position | null; found: Post[] } = { next: null, found: [] };

  constructor(private readonly wall: WallStorage) {
    this.colours = new ColourRotation(wall.settings);
  }

  /** From the first page. */
  load(searchText: string, keeps?: Kept) {
    const shown = this.posts.peek();
    const count = keeps === 'place' ? Math.min(Math.max(PAGE_SIZE, shown.length), LARGEST_PAGE) : PAGE_SIZE;
    return this.latest(async () => {
      const { posts, next } = await (searchText ? this.find(searchText) : this.readPage(count, null));
      if (keeps !== 'place') await learnShapes(posts.slice(0, IN_SIGHT));
      return () => {
        this.more = { next, found: posts.slice(count) };
        this.posts.value = this.coloured(posts.slice(0, count), keeps ? shown : []);
        if (keeps !== 'place') this.readings.value += 1;
      };
    });
  }

  async loadMore() {
    const { next: from, found } = this.more;
    if (this.isLoading.peek()) return;
    if (found.length > 0) return this.append(found.splice(0, PAGE_SIZE));
    if (!from) return;
    await this.latest(async () => {
      const { posts, next } = await this.readPage(PAGE_SIZE, from);
      return () => {
        this.more.next = next;
        this.append(posts);
      };
    });
  }

  remove({ RowKey }: Post) {
    this.posts.value = this.posts.value.filter((post) => post.RowKey !== RowKey);
  }

  reactionsTo(post: Post) {
    const reactions = this.reactions.get(post.RowKey) ?? new PostReactions(this.wall, post);
    this.reactions.set(post.RowKey, reactions);
    return reactions;
  }

  /** `read` answers how to show what it has read. That is done unless something else was asked meanwhile. */
  private async latest(read: () => Promise<() => void>) {
    const isInTurn = this.turns.beginAnew();
    try {
      const show = await read();
      batch(() => isInTurn() && show());
    } catch (error) {
      if (isInTurn()) throw error;
    }
  }

  private async readPage(limit: number, from: Position | null) {
    const askedAt = performance.now();
    const page = this.wall.table('swp').page(postsQuery(limit), from);
    const likes = this.readLikes();
    const { rows, next } = await page;
    return { posts: this.react(this.toPosts(rows), likes, askedAt), next };
  }

  /** The service can't search in texts, so every post travels: once for a search, however far it is scrolled. */
  private async find(searchText: string) {
    const askedAt = performance.now();
    const likes = this.readLikes();
    const posts = this.toPosts(await this.wall.table('swp').all(postsQuery(LARGEST_PAGE)));
    const matches = createSearch<Post>(searchText, ['Content', 'ContactName']);
    const found = posts.filter((post) => matches(signed(post)));
    return { posts: this.react(found, likes, askedAt), next: null };
  }

  /** Null when they can't be had: the posts don't wait for them. */
  private async readLikes() {
    try {
      const { rows } = await this.wall.table('swl').page({ condition: where`PartitionKey eq ${getMyContactId()}` });
      return new Set(rows.map(({ RowKey }) => RowKey));
    } catch (error) {
      logFailure('Reading likes', error);
      return null;
    }
  }

  private react(posts: Post[], likes: Promise<Set<string> | null>, askedAt: number) {
    for (const post of posts) {
      const reactions = this.reactionsTo(post);
      reactions.onCountsRead(post, askedAt);
      likes.then((liked) => liked && reactions.onLikeRead(liked.has(post.RowKey), askedAt));
    }
    return posts;
  }

  private toPosts(rows: Row<object>[]) {
    const places = placesOf(this.wall);
    return rows.flatMap((row) => readPost({ ...row }, places) ?? []);
  }

  private append(posts: Post[]) {
    this.posts.value = [...this.posts.peek(), ...this.coloured(posts)];
  }

  private coloured(posts: Post[], kept: readonly ColouredPost[] = []) {
    const known = new Map(kept.map(({ RowKey, RowColor }) => [RowKey, RowColor]));
    return posts.map((post) => ({ ...post, RowColor: known.get(post.RowKey) ?? this.colours.next() }));
  }
}

function learnShapes(posts: Post[]) {
  const deadline = performance.now() + SHAPES_MS;
  return Promise.all(posts.map(({ addresses }) => learnShape(addresses.photo || addresses.poster, deadline)));
}
