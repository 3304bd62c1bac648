// A boss that the player can wake: what it costs, and of which level the next one will be.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "events/raids/RaidRow.h"
#include "ui/panels/BaseCreatable.h"

class OneBossQuest : public BaseCreatable<OneBossQuest>, public RaidRow {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/OneBossQuest";

  Ref<engine::Label> NameLabel, APLabel, LVCaption, LVLabel, needCaption, needLabel, nowCaption, nowLabel;
  Ref<engine::Sprite> DiffSpr, DiffSprBG;
  Ref<Object> questIconPar, useItemPart, opQuestIconPar;
  Ref<engine::Button> SelectButton, InfoButton;

  std::function<void(const Ptr<EventBossDS>&)> onClickCB;

  void setup(const Ptr<EventBossDS>& data);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void showKeyItem();

  Ptr<EventBossDS> gData;
  Ref<ButtonGiftItem> QuestIcon;
  Ref<ButtonGiftItem> OPQuestIcon;
};
