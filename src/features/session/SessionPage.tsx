import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import type { ProgrammeItem } from '../../data/programme/programme';
import { ToolsList } from '../../subjects/tools/ToolsList';
import { Page } from '../../ui/pages/Pages';
import { SessionHeader } from './information/SessionHeader';
import { contextOf, type SessionProps } from './SessionContext';
import { getTools } from './tools/getTools';
import './SessionPage.css';

declare module '../../navigation/pages' {
  interface NamedPages {
    agendaSessionContainer: ProgrammeItem;
  }
}

export function SessionPage(props: SessionProps) {
  const [session] = useState(() => contextOf(props));
  useEffect(() => {
    session.place.setBanners(false, false);
    return () => session.place.setBanners();
  }, [session]);

  return (
    <Page title={getMessage('Session', 'Session')}>
      <div class="sessionPage">
        <div class="sessionPage__scroller">
          <SessionHeader session={session} />
          <ToolsList tools={getTools(session)} onOpen={(tool) => tool.open(session.place)} />
        </div>
      </div>
    </Page>
  );
}
