// The support list of a raid: bosses to help with, those of the whole world, and what is left of former
// fights, to confirm and to read again.
//
// Whoever has a report to confirm does that first: the lists of bosses lead him there.
#pragma once

#include "engine/ui/Button.h"
#include "events/raids/OneBossHelpQuest.h"
#include "net/handlers/CBHandleResponseStrongEnemy.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

class InfiniteListPopulator;
class SimpleMessageBoxPanel;
struct EventChapterDS;

class BossHelpQuestPanel : public BaseUIPanel<BossHelpQuestPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/Boss Help Quest Panel";

  Ref<engine::Button> BackButton, HelpingButton, WorldShareButton, ComfirmingButton, ReportButton;
  Ref<InfiniteListPopulator> questInf;
  Maybe<engine::Label> TitleLabel;

  void setup(const Ptr<EventChapterDS>& ecds);
  void setupList();
  void CacheSetupList();
  void checkUnReadReport();
  bool JumpUnReadedReport();  // true: the player is told to read a report first
  void onQuestSelect(const Ptr<StrongEnemyData>& obj, const Ptr<StrongEnemyBattleInfo>& bobj);
  void goToATKPannel(const Ptr<StrongEnemyData>& evds);
  static void openStrongEnemyReport(const Ptr<StrongEnemyBattleInfo>& evds);
  void SetPage(const std::string& pageName) { tabman.ChangePage(tabman.getPageByName(pageName)); }

  void OninitDo() override;
  void onFirstActive() override;

 private:
  using RowMode = OneBossHelpQuest::RowMode;
  struct Entry {  // a boss, somebody's fight against it, or both
    Ptr<StrongEnemyData> boss;
    Ptr<StrongEnemyBattleInfo> fight;
  };
  RowMode mode() const;
  std::vector<Entry> entries() const;
  std::vector<Entry> bossesToHelpWith() const;
  static std::vector<Entry> bossesOfTheWorld();
  std::vector<Entry> fightsToConfirm() const;
  static std::vector<Entry> reports();
  void OnStrongEnemyRespond(CBHandleResponseStrongEnemy::ReplyType rt, int32_t result, bool bUpdate);

  TabManager tabman;
  Asking world;
  Ptr<EventChapterDS> gdata;
  Ref<SimpleMessageBoxPanel> reminder;
};
