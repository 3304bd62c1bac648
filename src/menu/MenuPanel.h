// The main menu: every way into the game, what waits for the player, and the adjutant with a word for it.
//
// It is there while the home scene is, and its parent holds the screens that open before it (screens::home).
// Each time it comes back, what is pending is shown first, one dialog after the other.
#pragma once

#include "core/async/GetOrAddComponent.h"
#include "core/async/LinkCallBack.h"
#include "engine/text/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "home/HomeMenu.h"
#include "net/Inquiry.h"
#include "ui/scenes/GameManager.h"

#include <functional>
#include <vector>

class AdjutantPanel;
class AutoRepositionStackBar;
class InfiniteListPopulator;
struct LeafletDS;

class MenuPanel : public HomeMenu {
 public:
  static inline Ref<MenuPanel> instance;

  // Of the whole run.
  static inline bool AnnoucementShown = false;
  static inline bool RealShowingAction = false;  // dialogs greet the player now
  static inline engine::DateTime lastSyncTime;   // when it last asked for the server's

  // From the scene.
  Maybe<engine::Button> ButtonBattleScene, ButtonCheat, ButtonNovel,
      ButtonInputFightRecord;  // for developers
  Ref<engine::Button> ButtonAssemebly, ButtonAutoBattle, ButtonGroup, ButtonMission, ButtonPolot, ButtonParts;
  Ref<engine::Button> ButtonDraw, ButtonFunction, ButtonGiftBox, ButtonAchievement, ButtonShoppingMall;
  Ref<engine::Button> ButtonGuild, ButtonChat, ButtonStrongHold, ButtonSupport, ButtonVIPPack;
  Ref<Object> ChatParent, Adjparent;
  Ref<engine::Label> ButtonStrongHoldLabel;
  Ref<engine::Sprite> ButtonStrongHold_Light;
  Ref<AutoRepositionStackBar> AutoBar, LeftMenu;
  Ref<InfiniteListPopulator> eventBannerList;

  void ALLDownloadMsg();  // offers to download everything, once for each version of the client

  void onCreated() override;
  void onFirstActive() override;
  void onStep() override { updateStrongHoldCountDown(); }
  void onDestroyed() override;

 private:
  void comeBack() override;
  void leave(std::function<void()> finishCB) override;
  void bindButtons();
  void follow();
  void initBanners();
  void refresh();
  static Task startPractice();
  void enterGuild() const;
  void enterStrongHold() const;
  void enterRaid() const;
  void toggleChat();
  void onClosed();
  void onBanner(const Ptr<LeafletDS>& row) const;

  // What the buttons tell: badges.cpp
  void setupGiftBoxLabel();
  void updateVIPPackIcon();
  void setupAchievementLabel();
  void setupStrongEnemyIcon();
  void chatUpdate();
  void updateChatButton();
  void setupLVLimitedButton();
  void updateStrongHoldButton();
  void updateStrongHoldCountDown();
  void SetupEventBanner();

  // What greets the player, and what is checked while he is here: arrival.cpp
  using Step = LCB (MenuPanel::*)();
  static const std::vector<Step> greetings;
  void onShow_Real();
  void greet(size_t step);
  LCB showNewbiePrize();
  LCB showLoginPrize();
  LCB showAnnouncement();
  LCB showHelpingFriendGainReport();
  LCB showLastWeek();
  LCB showExpeditions();
  LCB checkGiveUpStrongEnemy();
  bool playStrongEnemyReport();
  void refreshData();
  void askForChanges();
  void OnIntervalCheck();
  void OnSceneChange(GameManager::Scenes preScene, GameManager::Scenes postScene);
  void onDsUpdate(int64_t);

  Ref<AdjutantPanel> adjPanel;
  int64_t preForceUpdateVersion = 0;
  Inquiry patching;  // of the master data
  bool isGreeting = false;
  std::vector<std::function<void()>> afterClosing;  // while it closes: what comes then
};
