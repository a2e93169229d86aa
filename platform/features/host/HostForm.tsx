import type { ComponentChildren } from 'preact';
import { DeskForm } from './Desk';

interface Props {
  /** The name of a feature's form. */
  action: string;
  sessionId: string;
  /** Whose desk it is: a presenter's has the same questions. */
  desk?: 'host' | 'presenter';
  fields?: Record<string, string>;
  children: ComponentChildren;
}

/** A form of a session's desk, which leads back there. */
export const HostForm = ({ action, sessionId, desk = 'host', fields, children }: Props) => (
  <DeskForm action={action} fields={{ page: `${desk}/${sessionId}`, sessionId, ...fields }}>
    {children}
  </DeskForm>
);
