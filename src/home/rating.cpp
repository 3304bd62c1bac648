// The question whether the player likes to rate the game.
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/system/Preferences.h"
#include "engine/system/device.h"
#include "engine/text/deviceTime.h"
#include "engine/text/numbers.h"
#include "home/HomeSceneLink.h"
#include "net/NetClient.h"
#include "rules/AchievementCommon.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/master/stories.h"
#include "wire/player/session.h"

namespace {

constexpr const char* lastTimeKey = "LastRatingTime";
constexpr double usualDays = 3;
constexpr int32_t shareRating = 1;

// Missing or unreadable text counts as 0 ticks, and a number outside DateTime's range gives the
// default time, so a damaged entry can't build an invalid date.
engine::DateTime lastTime() {
  const int64_t ticks = engine::toNumber<int64_t>(engine::preferences().getText(lastTimeKey)).value_or(0);
  return ticks >= 0 && ticks <= engine::DateTime::max().ticks() ? engine::DateTime(ticks)
                                                                : engine::DateTime();
}

// Wants a server of this build's version and an unfinished AddReview mission. Only the first such
// mission counts; with none there is no question.
bool isRatingWanted() {
  if (DataManager::instance()->serverVersion != Common::buildVersion) return false;
  const auto reviews = AchievementCommon::getMissionByCondType(AchievementCommon::AddReview);
  return !reviews.empty() && !AchievementCommon::isThisMissionFinish(*reviews[0]);
}

Ref<engine::Tracked> theClient() { return ScreenManager::instance().get(); }

}  // namespace

void HomeSceneLink::CheckNeedRatingPopUp(const HidePanelAction& hidePanel) {
  const std::string days = ConfigData::Instance()->Get("[Rating_Duration]");
  // If the setting isn't a number, 3 days apply: a difference of 2 asks nothing, 3 asks.
  if ((engine::localNow() - lastTime()).days() >= engine::toNumber<double>(days).value_or(usualDays))
    ratingMsg(hidePanel);
}

void HomeSceneLink::ratingMsg(const HidePanelAction& hidePanel) {
  if (!isRatingWanted()) return;
  // Stored before the question appears, so a cancel also starts the wait anew. When isRatingWanted
  // refuses, the old time stays, and the next check may ask at once.
  engine::preferences().setText(lastTimeKey, std::to_string(engine::localNow().ticks()));
  engine::preferences().save();
  SimpleMessageBoxPanel::Create(Localize::Get("[Rating_Msg]"), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKButtonText(Localize::Get("[Rating_Confirm]"))
      ->setOKDo(theClient().get(), [hidePanel] { gotoRating(hidePanel); });
}

void HomeSceneLink::gotoRating(const HidePanelAction& hidePanel) {
  engine::openAddress(ConfigData::Instance()->Get("[APP_RATING_AND_URL]"));
  NetClient::instance()->SendMsg(make<RequestShareInc>({.type = shareRating}));
  const std::string thanks = Localize::Get("[Rating_Thank_Msg]");
  // Without a hidePanel there is no way on to the achievements, so the thanks get a plain OK.
  // Otherwise OK hides the panel first and goes there from its callback.
  if (!hidePanel) {
    SimpleMessageBoxPanel::Create(thanks, SimpleMessageBoxPanel::OK_ONLY);
    return;
  }
  SimpleMessageBoxPanel::Create(thanks, SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKButtonText(Localize::Get("[Rating_Thank_Confirm]"))
      ->setOKDo(theClient().get(), [hidePanel] { hidePanel([] { gotoAchievement(); }); });
}
