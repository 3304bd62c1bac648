// The report of one fight against a raid's boss. While that lives, the player can call for help or attack
// again; once it is gone, here are his prizes, and then the ranking of all who fought it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "net/handlers/CBHandleResponseStrongEnemy.h"
#include "rules/TICU.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class ButtonGiftItem;
class HelpTweener;
class InfiniteListPopulator;
struct Collection;
struct EventBossDS;
struct ResponseStrongEnemyPrize;
struct StrongEnemyBattleInfo;
struct StrongEnemyData;

class BossQuestResultPanel : public BaseUIPanel<BossQuestResultPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/BossQuestResultPanel";

  Ref<engine::Button> BackButton;  // takes the prizes
  Ref<engine::Button> CancelButton, helpButton, ContinueButton;
  Ref<Object> ResultPart, HelpPart;  // for a boss that is gone, and for one that lives
  Ref<Object> IconPar;
  Ref<engine::Sprite> winSpr, loseSpr, LvBGSpr;
  Ref<engine::Label> NameLabel, LvCaption, LvLabel, hpLabel;
  Ref<engine::Label> PPLCaption, PPLValLabel, PPLLVMaxLabel, HPPLCaption, HPPLValLabel, HPPLMaxLabel;
  Ref<engine::Label> ComeCaption, ComeLabel, TimeCaption, TimeLabel, LeftTimeCaption, LeftTimeLabel;
  Ref<engine::Label> DamCaption, DamLabel, MarkCaption, MarkLabel, GotMarkCaption, GotMarkLabel;
  Ref<engine::ProgressBar> hpBar;
  Ref<InfiniteListPopulator> GiftInf;
  Ref<HelpTweener> prizeBGTween;

  std::function<void()> onContinueCB;
  float prizeDelayTime = 0.3f;  // seconds from one prize to the next

  // The book as it was before the prizes came. Without `prize` the boss still lives.
  void setup(const Ptr<StrongEnemyBattleInfo>& evb, const Ptr<ResponseStrongEnemyPrize>& prize,
             const List<Collection>& storedCollectionList);
  void setupByG();
  void setupList();
  void ShareTo(bool fd, bool guild, bool world);
  static void goAtk(const Ptr<StrongEnemyData>& stdgData);  // also when the report has closed meanwhile

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override;

 private:
  bool follow();
  void showBossState();
  void showBossKind();
  void showFight();
  void initPrizes();
  void showDetails(ButtonGiftItem& icon);
  bool isNew(const Vector3L& prize) const;
  void onComfirmPrizeClick();
  void onShareClick();
  void onContinueClick();
  void onBackClick();
  void OnStrongEnemyRespond(CBHandleResponseStrongEnemy::ReplyType rt, int32_t result, bool bUpdate);

  Ptr<StrongEnemyBattleInfo> gBattledata;
  Ptr<StrongEnemyData> gdata;
  Ptr<EventBossDS> gDSdata;
  std::vector<Vector3L> prizes, newItem;
  Ref<ButtonGiftItem> QuestIcon;
  Asking sharing;
};
