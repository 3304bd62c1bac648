#include "app/FailurePolicy.h"

#include "app/GameMain.h"
#include "app/TitleMain.h"
#include "battle/flow/BattleBase.h"
#include "battle/sync/BattleRecordManager.h"
#include "core/texts/Localize.h"
#include "data/persist/Credentials.h"
#include "device/publisher/ZentraSDKManager.h"
#include "net/NetClient.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/codec/ErrorCode.h"

#include <algorithm>

using Scenes = GameManager::Scenes;

namespace {

constexpr const char* timeOut = "10060";  // of a socket
constexpr int32_t failuresToAskGateway = 5;

bool isOnTitle() { return GameManager::NextScene() == Scenes::Title; }

// What is refused while the client prepares is missing ever after.
bool isPreparing() {
  const Scenes scene = GameManager::NextScene();
  return scene == Scenes::Perpare || scene == Scenes::Openning;
}

// Its result is refused, and nothing else leads out of it. The next login offers to send it again.
bool isAfterBattle() {
  return GameManager::CurrentScene() == Scenes::Battle && BattleBase::instance &&
         BattleBase::instance->battleState == BattleBase::BattleState::BattleEnd;
}

bool isOneOf(int64_t code, std::initializer_list<int32_t> codes) {
  return std::ranges::find(codes, code) != codes.end();
}
bool isRefusedLogin(int64_t code) {
  return isOneOf(code, {ErrorCode::FORCE_LOGOUT_WRONG_PASSWORD, ErrorCode::FORCE_LOGOUT_ACCOUNT_BANNED,
                        ErrorCode::FORCE_LOGOUT_ACCOUNT_INHERITED, ErrorCode::SDK_TOKEN_VERIFY_ERROR});
}
// The battle on this device has gone another way than the server's.
bool isOutOfStep(int64_t code) {
  return isOneOf(code,
                 {ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD, ErrorCode::SYNC_BATTLE_FAIL_WEAPON_CANNOT_USE,
                  ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NO_AMMO, ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID,
                  ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD, ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD_Client,
                  ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID_Client,
                  ErrorCode::SYNC_BATTLE_FAIL_DamArea_INVALID_Client});
}

void goToStoreAndQuit() {
  TitleMain::GoToStore();
  GameMain::killApp();
}
void backToTitle() { GameMain::instance()->reLogin_titleScene(); }

// The next tap on the title begins with a new account.
void beginAnew() {
  ZentraSDKManager::forgetUser();
  Credentials::setAside();
}

}  // namespace

void FailurePolicy::DisconnectHandle(DISCONNECTION_TYPE diconType, std::string errCode) {
  // The server sends away whoever does not log in, and the next login has a connection of its own.
  if (isOnTitle() && NetClient::instance()->isReady() && !Inquiry::isAnyDue()) return;
  GameMain& game = *GameMain::instance();
  game.setStatus(GameMain::loginStatus::None);
  const std::string title = Localize::Get("[NETWORK_ERR00001]");
  // On the title nobody is logged in who could log in again, and ask once more.
  if (isOnTitle()) Asking::endAll();
  if (diconType != DISCONNECTION_TYPE::SEND_FAIL || isOnTitle())
    return ScreenManager::instance()->ShowMessage(title, Localize::Get("[NETWORK_ERR00003]", errCode),
                                                  &backToTitle, &backToTitle);
  if (errCode == std::to_string(NetClientBase::renewed)) return connectAgain();
  const int32_t failures = ++game.sendDisconnectCnt;
  if (errCode == timeOut && failures == 1) return connectAgain();
  ScreenManager::instance()->ShowMessage(title, Localize::Get("[NETWORK_ERR00002]", errCode),
                                         {&game, [this] { connectAgain(); }}, &backToTitle);
  if (failures % failuresToAskGateway == 0) TitleMain::Instance()->LoadGatewayMaintain();
}

// In real time: a paused battle would wait for ever.
void FailurePolicy::connectAgain() {
  BlockerScripts::showLayeredBlocker(BlockerScripts::CONNECTING, true);
  after(
      1,
      [] {
        BlockerScripts::hideLayeredBlocker(BlockerScripts::CONNECTING);
        if (!isOnTitle()) GameMain::instance()->reLogin();  // a logout may have been under way
      },
      true);
}

// The answers that screens were covered for are lost with the connection.
void FailurePolicy::reLogin_titleScene() {
  BlockerScripts::hideBlocker();
  if (isOnTitle())
    ScreenManager::instance()->HideLoading(0);
  else
    GameMain::Logout(nullptr, true);
}

void FailurePolicy::reSendAction(int64_t code) {
  BlockerScripts::hideBlocker();
  if (code == 0)
    NetClient::instance()->sendFailedMsg();
  else
    reLogin_titleScene();
}

void FailurePolicy::OnErrorReply(int64_t code, std::string desc) {
  if (code == ErrorCode::QUEST_RECORD_NOT_FOUND) {
    if (BattleRecordManager::Instance()->HasRecord()) {
      BattleRecordManager::Instance()->RecordClear();
      GameManager::ChangeScene(Scenes::Home);
    }
    return GameMain::instance()->Reset();
  }
  ScreenManager& screen = *ScreenManager::instance();
  const std::string title = std::to_string(code);
  if (code == ErrorCode::VERSION_MISS_MATCH) {
    screen.ShowMessage(title, desc, Localize::Get("[BTNL10080]"), &goToStoreAndQuit,
                       Localize::Get("[BTNL10081]"), &GameMain::killApp);
  } else if (code == ErrorCode::SERVER_MAINTAIN) {
    screen.ShowMessage(title, desc, Localize::Get("[10080]"), &GameMain::killApp,
                       Localize::Get("[BTNL10081]"), &GameMain::killApp);
  } else if (isOutOfStep(code) && GameManager::CurrentScene() == Scenes::SyncBattle) {
    screen.ShowMessage(
        title, Localize::Get("[M21057]", desc), Localize::Get("[M21058]"),
        +[] { GameMain::instance()->ReloadSyncBattle(); }, Localize::Get("[M21059]"), nullptr);
  } else if (code == ErrorCode::FORCE_LOGOUT_ACCOUNT_INHERITED && isOnTitle()) {
    GameMain::instance()->setStatus(GameMain::loginStatus::None);
    screen.ShowMessage(Localize::Get("[InheritManagerMsgTitle0001]"),
                       Localize::Get("[InheritManagerMsgContent0005]", desc), &beginAnew, nullptr);
  } else {
    if (isRefusedLogin(code) || isOnTitle()) GameMain::instance()->setStatus(GameMain::loginStatus::None);
    const bool goesOn = !isRefusedLogin(code) && !isPreparing() && !isAfterBattle();
    screen.ShowError(title, desc, goesOn ? OwnedAction() : OwnedAction(&backToTitle));
  }
  BlockerScripts::hideBlocker();
  screen.HideLoading(0);
}
