import { getMobileAppPreferences } from '../../../core/Helper';
import { Markup } from '../../../ui/Markup';

/** What an attendee is registered as, such as "Speaker". */
export interface RegistrationCategory {
  RegistrationTypeGroupId: string;
  Name: string;
  BackgroundColor: string;
  TextColor: string;
}

interface Props {
  category: RegistrationCategory;
  useSpan?: boolean;
  /** A hidden chip still takes its line, so that the rows of a list stay equally high. */
  keepLine?: boolean;
}

export function RegistrationCategoryChip({ category, useSpan, keepLine }: Props) {
  const Tag = useSpan ? 'span' : 'div';
  if (isHidden(category)) return keepLine ? <Tag>&nbsp;</Tag> : null;
  const { Name, BackgroundColor, TextColor } = category;
  return (
    <Tag class="contactCategory" style={{ background: BackgroundColor, color: TextColor }}>
      <Markup as="span" html={Name} />
    </Tag>
  );
}

/** Platforms that don't know the setting yet hide nothing. The list names the categories that are hidden. */
function isHidden({ RegistrationTypeGroupId }: RegistrationCategory) {
  const { ShowAttendeeCategory, NameBadgeRegistrationCategories } = getMobileAppPreferences() ?? {};
  if (ShowAttendeeCategory === undefined) return false;
  return !ShowAttendeeCategory || Boolean(NameBadgeRegistrationCategories?.includes(RegistrationTypeGroupId));
}
