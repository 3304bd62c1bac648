/*
 * Fills one row of the achievement list from a mission and can be called again for another one, as
 * rows are reused. The state comes from AchievementCommon and sets the progress, the bar, the
 * highlighted looks and the button's caption; the click itself is bound by the panel.
 */
#include "rewards/achievements/OneAchievement.h"

#include "assets/ButtonAddSound.h"
#include "engine/view/Collider.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AchievementCommon.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/captions.h"
#include "wire/master/stories.h"

#include <algorithm>

COMPONENT(OneAchievement, getButton, giftNameLabel, DetailLabel, MissionCountLable, giftIcon, bar, looks,
          giftNameCaption, DetailCaption)

void OneAchievement::OninitDo() {
  if (giftNameCaption) caption(giftNameCaption, "[20531]");
  if (DetailCaption) caption(DetailCaption, "[20532]");
  if (const auto touchArea = giftIcon->component<engine::Collider>()) touchArea->setEnabled(false);
}

void OneAchievement::onFirstActive() { ButtonAddSound::addNormalBtnSound(getButton); }

void OneAchievement::setup(const Ptr<MissionDS>& data) {
  gData = data;
  component<HelpTweener>()->StopFinishTween();  // it may have been claimed when it showed another one
  GiftRelatedStaticFunc::universial_setGiftIcon(data->RewardType, data->RewardID, data->RewardValue, giftIcon,
                                                true, true, false);
  writeOn(giftNameLabel, data->Name);
  writeOn(DetailLabel, data->CondDescription);

  const bool isClaimed = AchievementCommon::isMissionGot(*data);
  const int32_t target = AchievementCommon::MissionMaxValue(*data);
  // The upper bound is kept at 0 or more, since std::clamp needs ordered bounds. 12 of 10 shows as
  // 10, and the negative values for unknown or outdated progress show as 0.
  const int32_t value = std::clamp(AchievementCommon::MissionNowValue(*data), 0, std::max(0, target));
  const bool isFinished = !isClaimed && AchievementCommon::isThisMissionFinish(*data);
  MissionCountLable->object().setActive(!isClaimed);
  caption(MissionCountLable, "[20534]", value, target);
  bar->object().setActive(!isClaimed);
  // A target of 0 gives a full bar instead of a division by zero.
  bar->value = target > 0 ? static_cast<float>(value) / static_cast<float>(target) : 1;
  for (const auto& look : looks) look->setEnable(isFinished);
  // Claimed rows have a dead button; an unfinished one stays clickable, as it leads to where the
  // mission is done.
  getButton->setEnabled(!isClaimed);
  caption(getButton, isClaimed ? "[20536]" : isFinished ? "[20533]" : "[20537]");
}
