import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { Markup, plainText } from '../../ui/Markup';
import './ToolsList.css';

/** One entry of a feature's tools: what can be opened from a session, a function or an exhibitor. */
export interface ToolEntry {
  /** In the attendee's language. */
  name: string;
  iconCssClass: string;
  /** The page that it opens. */
  container: string;
  /** Its kind, such as `LivePoll` or `Handouts`. */
  type: string;
  /** Marks a live poll in which people are voting now. */
  showIndicator?: boolean;
}

interface ToolsListProps<Tool> {
  tools: readonly Tool[];
  onOpen: (tool: Tool) => void;
}

export function ToolsList<Tool extends ToolEntry>({ tools, onOpen }: ToolsListProps<Tool>) {
  return (
    <ul class="toolsList">
      {tools.map((tool) => (
        <li key={tool.type + tool.name}>
          <button type="button" class="unstyledIcons tools" onClick={() => onOpen(tool)}>
            <Icon css={`${tool.iconCssClass} toolIcon`} />
            <Markup as="span" class="tools__name" html={tool.name} />
            {tool.type === 'LivePoll' && tool.showIndicator && <LiveIndicator />}
            <Icon css="fas fa-angle-right toolsListArrow" />
          </button>
        </li>
      ))}
    </ul>
  );
}

/** Stands over an opened tool. A tap anywhere on it goes back to the list. */
export function ToolHeader({ tool, onBack }: { tool: ToolEntry; onBack: () => void }) {
  return (
    <header class="unstyledIcons tools toolHeader">
      <button
        type="button"
        class="toolHeader__back"
        aria-label={`${getMessage('Back', 'Back')}: ${plainText(tool.name)}`}
        onClick={onBack}
      >
        <Icon css="fas fa-angle-left" />
      </button>
      <Icon css={`${tool.iconCssClass} toolIcon`} />
      <Markup as="h3" class="toolName" html={tool.name} />
    </header>
  );
}

/** Marks a poll in which people are voting now. */
export const LiveIndicator = () => <span class="livePollLiveIndicator">{getMessage('Live', 'Live')}</span>;
