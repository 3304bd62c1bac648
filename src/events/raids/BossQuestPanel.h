// The bosses of a raid that the player can wake now. He wakes one after the other: whoever still has one
// alive, or a report to read, is led to the support list.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/handlers/CBHandleResponseStrongEnemy.h"
#include "ui/panels/BaseUIPanel.h"

class InfiniteListPopulator;
class SimpleMessageBoxPanel;
struct EventBossDS;
struct EventChapterDS;

class BossQuestPanel : public BaseUIPanel<BossQuestPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/Boss Quest Panel";

  Ref<engine::Button> BackButton;
  Ref<InfiniteListPopulator> questInf;
  Maybe<engine::Label> TitleLabel;

  void setup(const Ptr<EventChapterDS>& gd);
  void setupList();
  void checkUnReadReport();
  void onQuestSelect(const Ptr<EventBossDS>& obj);
  void goToATKPannel(const Ptr<EventBossDS>& evds);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void OnStrongEnemyRespond(CBHandleResponseStrongEnemy::ReplyType rt, int32_t result, bool bUpdate);
  void openSupport();

  Ptr<EventChapterDS> gdata;
  bool openingBoss = false;  // from the choice of a team until the server refuses; it keeps reminders away
  Ref<SimpleMessageBoxPanel> reminder;
};
