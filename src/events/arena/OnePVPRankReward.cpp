/*
 * Shows one bracket of arena ranks and, in a sideways strip, the prizes it earns. setup() keeps
 * the bracket in gData, which showRanks() and prizes() both read, and hands the collected prizes
 * to the strip. The strip's two callbacks are set in OninitDo(), since it needs them to make and
 * fill its icons. On each step the arrows are shown or hidden by how far the strip has moved.
 */
#include "events/arena/OnePVPRankReward.h"

#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/ArenaCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/buttons/PressingHoverListener.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

#include <algorithm>

COMPONENT(OnePVPRankReward, NorPart, NoPart, RankLabel, RankSprite, RankSpriteIcon, RankSpriteBG,
          ButtonLeftArrow, ButtonRightArrow, itemScroll, onBtnClick)

void OnePVPRankReward::OninitDo() {
  itemScroll->CreateItemCB = [list = itemScroll]() -> Ref<Object> {
    return &ButtonGiftItem::create(list->table->object(), 1)->object();
  };
  itemScroll->InitItemCB = [](std::any& entry, Object& icon) {
    const auto prize = payloadAs<Ptr<EventReward>>(entry);
    GiftRelatedStaticFunc::universial_setGiftIcon(prize->RewardType, prize->RewardID, prize->RewardValue,
                                                  icon.component<ButtonGiftItem>(), true, true, false);
  };
}

void OnePVPRankReward::onFirstActive() {
  // Holding an arrow moves the strip's content, not the view: the left arrow pushes it by +5 to
  // uncover what lies to the left, the right one by -5.
  const auto moveBy = [this](const Ref<engine::Button>& arrow, float step) {
    GetOrAddComponent<PressingHoverListener>(*arrow)->setOnPressing(this, [this, step] {
      itemScroll->moveFix({step, 0});
    });
  };
  moveBy(ButtonLeftArrow, 5);
  moveBy(ButtonRightArrow, -5);
}

void OnePVPRankReward::onStep() {
  const float at = itemScroll->getRelativeIdx();
  ButtonLeftArrow->object().setActive(at > 0);
  // At the end the right arrow goes. Before the end it comes back only once the pool is filled;
  // until then it keeps the state it had.
  if (at >= 1)
    ButtonRightArrow->object().setActive(false);
  else if (itemScroll->isPoolFilled())
    ButtonRightArrow->object().setActive(true);
}

void OnePVPRankReward::onBtnClick() {
  if (onClickCB) onClickCB(gData);
}

void OnePVPRankReward::setup(const Ptr<EventReward>& data) {
  gData = data;
  NoPart->setActive(!data);
  NorPart->setActive(static_cast<bool>(data));
  // A null bracket stops here, because the two steps below dereference gData.
  if (!data) return caption(NoPart->componentInChildren<engine::Label>(true), "[20565]");
  showRanks();
  itemScroll->InitTableView(ArenaCommon::combineReward(prizes()), 0, false);
}

void OnePVPRankReward::showRanks() {
  // A bracket stores just its last rank; its first is one past the value found for the bracket
  // before. If that value is 10 and CondValue is 50, the label shows 11 and 50.
  const int32_t first = NationWarCommon::getPreEvnetReward(*gData, 0) + 1, last = gData->CondValue;
  // A crown needs a bracket of a single rank among the first three: 2 to 2 gives crown 2, while 1
  // to 3 gives 0. The result is also the index into the ArenaCommon tables, where 0 picks the
  // background of a row without a crown.
  const auto crown = first == last && last <= 3 ? static_cast<size_t>(last) : 0;
  RankLabel->object().setActive(crown == 0);
  RankSprite->object().setActive(crown != 0);
  RankSpriteIcon->object().setActive(crown != 0);
  RankSpriteBG->sprite = ArenaCommon::RankRewardBGS.at(crown);
  if (crown != 0) {
    RankSprite->sprite = ArenaCommon::RankRewardNumIcons.at(crown);
    RankSpriteIcon->sprite = ArenaCommon::RankRewardIcons.at(crown);
    RankSpriteIcon->takeNaturalSize();
  } else if (first == last) {
    caption(RankLabel, "[20545A]", last);
  } else {
    caption(RankLabel, "[20545]", first, last);
  }
}

// A rank also earns what those behind it do.
List<EventReward> OnePVPRankReward::prizes() const {
  List<EventReward> all;
  for (const auto& prize : DataManager::instance()->GetEventRewardList())
    if (prize->EventID == gData->EventID && prize->CondType == gData->CondType &&
        prize->CondValue >= gData->CondValue)
      all.push_back(prize);
  // The row's own bracket comes first, then those further down; within one bracket the higher UID
  // leads, by the negated key. With brackets 1, 10 and 50, the row for 10 lists the prizes of 10,
  // then those of 50.
  std::ranges::stable_sort(all, {},
                           [](const auto& prize) { return std::pair(prize->CondValue, -prize->UID); });
  return all;
}
