// The application controller. It logs the player in, prepares the game, starts what is fought and told, and
// leads back to the title when something breaks.
//
//   GameMain::instance()->StartQuest(quest, team, helper);
//   GameMain::Logout(nullptr, true);
//
// Its parts by subject, which are its base classes, tell what each does. It lives for the whole run; the
// common scene brings it, or the first who asks for it.
#pragma once

#include "app/AccountLogin.h"
#include "app/FailurePolicy.h"
#include "app/Preparation.h"
#include "assets/ImageManager.h"
#include "battle/flow/BattleRequests.h"
#include "core/async/OwnedAction.h"
#include "core/async/Registered.h"
#include "core/enumerations.h"
#include "device/EditionReplies.h"
#include "story/StoryRequests.h"
#include "ui/scenes/GameManager.h"

class GameMain final : public Registered<GameMain>,
                       public AccountLogin,
                       public FailurePolicy,
                       public Preparation,
                       public BattleRequests,
                       public StoryRequests,
                       public EditionReplies {
 public:
  static Ref<GameMain> instance() { return obtain(); }

  // To the title, or to the empty scene for who goes on elsewhere. `cb` runs there.
  static void Logout(OwnedAction cb, bool noempty);
  void dropWaits();  // whatever this account still waits for
  static void killApp();

  Common::PictureQuaType GLOBAL_PIC_QUA() { return ImageManager::quality(); }
  void setGLOBAL_PIC_QUA(Common::PictureQuaType quality) { ImageManager::setQuality(quality); }
  void SetFrameRate(int32_t frameRate);

  void onFirstActive() override;

 private:
  void onRegistered() override { Init(); }
  void Init();
  Task leave(OwnedAction cb, bool noempty);
  void awaitArrival(GameManager::Scenes goal, OwnedAction cb);

  engine::Running leaving;
};
