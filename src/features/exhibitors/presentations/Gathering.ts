const LEAST_MS = 300;
const MOST_MS = 2500;

/**
 * For what all devices of the event are told at the same moment, often several times in a row. Each waits for a moment of
 * its own, so that they don't all ask the platform at once, and takes together what it was told until then.
 */
export class Gathering<News> {
  private news = new Set<News>();
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly take: (news: readonly News[]) => unknown) {}

  add(news: News) {
    this.news.add(news);
    this.timer ??= setTimeout(() => this.end(), LEAST_MS + Math.random() * (MOST_MS - LEAST_MS));
  }

  private end() {
    const news = [...this.news];
    this.news = new Set();
    this.timer = undefined;
    this.take(news);
  }
}
