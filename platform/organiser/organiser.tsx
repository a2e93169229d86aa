/*
 * Serves the organiser's pages and takes their forms. Anything but a POST draws a page: the
 * overview, the styles, a feature's page or a component. A POST runs an action if one has that
 * address, and otherwise a change to the content, which goes through publication. Both end in a
 * redirect to the page that the form names, so that reloading doesn't send the form again.
 */
import type { ComponentChild } from 'preact';
import { renderToString } from 'preact-render-to-string';
import { gather } from '../Feature';
import { STYLES_HOST } from '../publication/navigationStyles';
import type { RunningEvent } from '../RunningEvent';
import { type Answer, Refusal } from '../webServer';
import { ComponentPage } from './ComponentPage';
import { changes } from './changes';
import { OverviewPage } from './OverviewPage';
import { StylesPage } from './StylesPage';
import { style } from './style';

/** The page on which somebody plays the event's organiser. */
export function organiserPages(event: RunningEvent): Answer {
  const dropConnections = () => event.hub.dropAll();
  // Gathered once, when the pages are set up, whereas the features' pages are gathered anew for
  // each request.
  const actions = gather([{ dropConnections }, ...event.features.map(({ forms }) => forms)]);
  return async (request, path) => {
    if (request.method !== 'POST') return show(event, path);
    const form = new URLSearchParams(await request.text());
    const act = actions.get(path);
    if (!act) return change(event, path, form);
    // Awaited, so the page that follows is asked for only after the action is done.
    await act(form);
    return backTo(form);
  };
}

async function show(event: RunningEvent, path: string) {
  if (!path) {
    const sections = await Promise.all(event.features.map(({ section }) => section?.()));
    return page(event, <OverviewPage event={event} sections={sections} />);
  }
  if (path === 'styles') return page(event, <StylesPage event={event} />);
  // "components/12" gives the name "components" and the id "12". A feature's page of that name
  // would come before the component.
  const [name = '', id = ''] = path.split('/');
  const draw = gather(event.features.map(({ pages }) => pages)).get(name);
  if (draw) return page(event, await draw(id));
  const component = event.content.configuration.MobileAppComponents.find(({ Id }) => path === `components/${Id}`);
  if (!component) throw new Refusal(404, 'No such page.');
  return page(event, <ComponentPage event={event.content} component={component} />);
}

function change(event: RunningEvent, name: string, form: URLSearchParams) {
  const apply = changes.get(name);
  if (!apply) throw new Refusal(404, 'No such change.');
  try {
    event.publication.publish((content) => apply(content, form));
  } catch (failure) {
    // A refused change is answered with its reason and status instead of a redirect, so going back
    // in the browser leads to the form. Other errors are not for the organiser and go on to the
    // caller.
    if (failure instanceof Refusal) return page(event, <section>{failure.message}</section>, failure.status);
    throw failure;
  }
  return backTo(form);
}

/** Afterwards the browser is back on the page with the form. */
function backTo(form: URLSearchParams) {
  // encodeURI leaves slashes alone, so "components/12" remains a path of two parts. Without a page
  // field this is the overview.
  const location = `/organiser/${encodeURI(form.get('page') ?? '')}`;
  // 303 makes the browser fetch the page with GET after its POST.
  return new Response(null, { status: 303, headers: { location } });
}

function page(event: RunningEvent, content: ComponentChild, status = 200) {
  const title = event.content.configuration.MobileAppPreferences.ApplicationName;
  const html = renderToString(
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <link rel="icon" href="/pictures/icon" />
        <title>{`Organiser · ${title}`}</title>
        <style dangerouslySetInnerHTML={{ __html: style }} />
      </head>
      <body>
        <header>
          <a href="/organiser">{title}</a>
          <a href={`http://${STYLES_HOST}:${new URL(event.origin).port}/organiser/styles`}>All styles</a>
          <a href="/kit">The kit</a>
          <a href={`/${event.content.eventSlug}`}>Open the app</a>
        </header>
        <main>{content}</main>
      </body>
    </html>,
  );
  const headers = { 'content-type': 'text/html; charset=utf-8' };
  // The renderer gives only the elements; without the doctype browsers would fall into quirks
  // mode.
  return new Response(`<!doctype html>${html}`, { status, headers });
}
