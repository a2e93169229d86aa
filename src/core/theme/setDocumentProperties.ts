/** Names the page, and its icon when the attendee keeps it on the home screen. */
export function setDocumentProperties(name: string) {
  document.title = name;
  const given = document.querySelector<HTMLMetaElement>('meta[name=apple-mobile-web-app-title]');
  const title = given ?? document.head.appendChild(document.createElement('meta'));
  title.name = 'apple-mobile-web-app-title';
  title.content = name;
}
