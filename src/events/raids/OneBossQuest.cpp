/*
 * Shows one boss that the player can wake, with its price and the level it will have. setup()
 * stores the boss before anything else, because showKeyItem() and both button handlers read gData
 * instead of taking a parameter. The handlers are bound once and look gData up at the tap, so a
 * row can be filled again with another boss.
 */
#include "events/raids/OneBossQuest.h"

#include "assets/ButtonAddSound.h"
#include "events/raids/BossQuestDetailPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/shop/payment.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

COMPONENT(OneBossQuest, NorPart, NoPart, NameLabel, APLabel, LVCaption, LVLabel, needCaption, needLabel,
          nowCaption, nowLabel, DiffSpr, DiffSprBG, questIconPar, useItemPart, opQuestIconPar, SelectButton,
          InfoButton)

constexpr std::array EventType2DiffTextSpr{"level_01", "level_01", "level_01",
                                           "level_02", "level_03", "level_01"};

void OneBossQuest::OninitDo() {
  caption(LVCaption, "[20579]");
  caption(needCaption, "[20580]");
  caption(nowCaption, "[20581]");
  caption(SelectButton, "[RAID_ATTACK]");
}

void OneBossQuest::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, [this] {
    if (onClickCB) onClickCB(gData);
  });
  ButtonAddSound::addNormalBtnSound(InfoButton)->clicked.add(this, [this] {
    BossQuestDetailPanel::open(gData);
  });
}

void OneBossQuest::setup(const Ptr<EventBossDS>& data) {
  gData = data;
  if (!fill(data != nullptr, "[20582]")) return;
  DiffSpr->sprite = StrongEnemyCommon::byBossType(EventType2DiffTextSpr, *data);
  DiffSprBG->sprite = StrongEnemyCommon::byBossType(StrongEnemyCommon::EventType2DiffBGSpr, *data);
  showBoss(QuestIcon, questIconPar, *data);
  showKeyItem();
  writeOn(NameLabel, data->bossName);
  writeOn(APLabel, std::to_string(data->costAP));
  // One above the top level beaten: 4 gives 5, and 0 gives 1.
  writeOn(LVLabel, std::to_string(StrongEnemyCommon::getMyTopStrongEnemyDataKilled(data) + 1));
  const bool hasLevels = StrongEnemyCommon::hasLevels(*data);
  LVLabel->object().setActive(hasLevels);
  LVCaption->object().setActive(hasLevels);
}

void OneBossQuest::showKeyItem() {
  useItemPart->setActive(gData->KeyItemID >= 1);
  // An ID below 1 means that no key item is needed. The part is hidden by then, so its labels may
  // keep their old text.
  if (gData->KeyItemID < 1) return;
  // Made for the first boss that needs an item and kept, so filling the row again adds no second
  // icon.
  if (!OPQuestIcon) OPQuestIcon = ButtonGiftItem::create(*opQuestIconPar, 1);
  OPQuestIcon->SetIcon(GiftRelatedStaticFunc::StackItem, gData->KeyItemID, 1, false, false);
  const int64_t held = ChargeShopCommon::GetAllCount(GiftRelatedStaticFunc::StackItem, gData->KeyItemID);
  writeOn(needLabel, std::to_string(gData->keyItemCount));
  // Too few items get a text of their own: with 3 needed, 2 goes through the localized text, while
  // 3 is written as a bare number.
  writeOn(nowLabel, held < gData->keyItemCount ? Localize::Get("[20581A]", held) : std::to_string(held));
}
