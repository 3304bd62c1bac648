/*
 * Closes at most one thing a call, in a fixed order from prizes over news and story to a message
 * box, so a caller repeats it until it returns false.
 */
#include "passGreetings.h"

#include "rewards/giftbox/LoginPrizePanel.h"
#include "rewards/giftbox/NewbiePrizePanel.h"
#include "social/news/AnnouncementPanel.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "ui/panels/KilnInternalAuto.h"

bool passGreetings() {
  if (const auto firstWeek = NewbiePrizePanel::instance)
    return firstWeek->onGetClick(), true;  // what is not claimed comes again
  if (LoginPrizePanel::instance) return LoginPrizePanel::RemovePanel(), true;
  if (AnnouncementPanel::instance) return AnnouncementPanel::RemovePanel(), true;
  const NovelManager& story = NovelManager::instance();
  // A story that is not seen, or has reached End, does not count, and the message box gets its
  // turn.
  if (story.scene && story.scene->isSeen() && story.curState != NovelManager::State::End)
    return NovelManager::EndNovel(), true;
  return KilnInternalAuto::killMsgbox();
}
