/*
 * Carries a login from the publisher's SDK over a connection to the replies that complete it. On a
 * first login the SDK's callback leads to connectThen, which opens the connection, listens for the
 * reply and sends the account; a group of two then waits for the reply and the account data before
 * preparation starts. A repeated login goes through logInAgain with a group of its own. The shared
 * status admits one attempt at a time, and OnPreLogin has to run before a successful reply, which
 * notifies the group it creates.
 */
#include "app/AccountLogin.h"

#include "app/GameMain.h"
#include "app/TitleMain.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/waitGroupObj.h"
#include "core/texts/Localize.h"
#include "data/persist/ConfigData.h"
#include "data/persist/Credentials.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/system/device.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/player/account.h"

namespace {

// The account in memory comes first, then the stored credentials; with neither, the device's id
// serves as the name, with the configured default password.
Credentials deviceAccount() {
  if (const auto account = DataManager::instance()->accountData())
    return {account->loginName, account->password};
  const Credentials stored = Credentials::load();
  if (!stored.loginName.empty()) return stored;
  return {engine::deviceId(), ConfigData::Instance()->Get("[DEFAULT_PASSWORD]")};
}

void logIn(const Credentials& account) { NetworkManager::Login(account.loginName, account.password); }

}  // namespace

const char* const AccountLogin::platform = ZentraSDKManager::platform;

void AccountLogin::setStatus(loginStatus status) {
  // Indexed by the status's number, so the order must match loginStatus: Logined is 2 and gives
  // names[2].
  constexpr const char* names[] = {"None", "Logining", "Logined"};
  logining = status;
  if (status == loginStatus::None) loggingIn.answered();
  Debug::Log("logining:", names[static_cast<int32_t>(status)]);
}

// What an earlier attempt still waits for must not answer this one.
void AccountLogin::Login() {
  if (logining != loginStatus::None) return;
  GameMain::instance()->dropWaits();
  setStatus(loginStatus::Logining);
  ZentraSDKManager::Instance()->Login([this] { connectThen([] { logIn(deviceAccount()); }); });
  ScreenManager::instance()->ShowLoading(false, 0);
}

void AccountLogin::SDKLogin(bool isSuccess) {
  if (!isSuccess) {
    Debug::Log("SDK Login Cancelled");
    ScreenManager::instance()->HideLoading(0);
    // Back to None, or the guard in Login would turn away the player's next tap.
    return setStatus(loginStatus::None);
  }
  Debug::Log("SDK Login Succeed");
  followInvite();
  connectThen([] { ZentraSDKManager::Instance()->InternalLogin(); });
}

void AccountLogin::connectThen(std::function<void()> login) {
  loggingIn.await();
  NetworkManager::StartConnectionAsyn([this, login = std::move(login)](bool isOpen) {
    if (!isOpen) return;  // DisconnectHandle tells the player
    // Listening starts before login() sends, so the reply finds its listener; a connection that
    // fails adds none.
    once(NetworkManager::loginReplyEvent, [this](int64_t code) { OnLoginReplyEvent(code); });
    login();
  });
}

// A friend's invitation names the server that he plays on.
void AccountLogin::followInvite() {
  const auto& publisher = ZentraSDKManager::Instance();
  const std::string code = publisher->getInviteCode(), server = publisher->getInvitedServer();
  if (code.empty() || code == "0") return;
  // Text that gives no number becomes 0, which the next test refuses; " 12 " is trimmed and gives
  // 12.
  const int32_t id = engine::toNumber<int32_t>(engine::trim(server)).value_or(0);
  if (id > 0 && id != Common::serverID && GameManager::CurrentScene() == GameManager::Scenes::Title &&
      TitleMain::Instance()->SetupServer(id))
    ScreenManager::instance()->ShowMessage("",
                                           Localize::Get("[INVITE_CODE_CHANGE_SERVER]", Common::serverName),
                                           Localize::Get("[10080]"), nullptr);
  DataManager::instance()->preEnter_InviteCode = code;
}

void AccountLogin::OnPreLogin() {
  DataManager::instance()->ResetGuildMsgData();  // the last lines come again with the login
  // Two notifications are due, the account data and a successful reply, in either order. A refused
  // reply sends none, so preparation does not start.
  LOGIN_ACCOUNT_WAIT_OBJ = std::make_shared<waitGroupObj>(2, [this] {
    loggingIn.answered();
    GameMain::instance()->Perpare();
  });
  once(DataManager::AccountDataUdatedEvent, [this] { LOGIN_ACCOUNT_WAIT_OBJ->notify(); });
}

void AccountLogin::OnLoginReplyEvent(int64_t code) {
  if (code != 0) {
    setStatus(loginStatus::None);
    ScreenManager::instance()->HideLoading(0);
    return ScreenManager::instance()->ShowMessage("Login Failure");
  }
  setStatus(loginStatus::Logined);
  // From 0 the next timed-out request counts as failure 1, which FailurePolicy answers by
  // connecting again without asking the player.
  sendDisconnectCnt = 0;
  LOGIN_ACCOUNT_WAIT_OBJ->notify();
}

void AccountLogin::reLogin() {
  if (logining != loginStatus::None) return;
  setStatus(loginStatus::Logining);
  ZentraSDKManager::Instance()->reLogin([this] { logInAgain(); });
}

void AccountLogin::logInAgain() {
  // Shared by callbacks that outlive this call: the reply's listener writes the code, and the
  // group reads it once the sync has finished too.
  const auto reply = std::make_shared<int64_t>(0);
  const auto isComplete = std::make_shared<waitGroupObj>(2, [this, reply] {
    loggingIn.answered();
    GameMain::instance()->reSendAction(*reply);
    // What the server has said in the meantime is lost. The steps of the tutorial follow each change of what
    // he owns.
    if (*reply == 0 && TutorialManager::Instance()->isFinished) DataManager::instance()->RequestMyAssets();
  });
  once(NetworkManager::loginReplyEvent, [this, reply, isComplete](int64_t code) {
    *reply = code;
    setStatus(loginStatus::Logined);
    isComplete->notify();
  });
  once(NetworkManager::syncFinishedEvent, [isComplete](int64_t) { isComplete->notify(); });
  loggingIn.await();
  NetClient::instance()->Init(true, [account = deviceAccount()](bool isOpen) {
    if (isOpen) logIn(account);
  });
  NetClient::instance()->expectLogin();  // the player may go on meanwhile
}

void AccountLogin::ChangeAcc() {
  if (logining != loginStatus::None) return;
  setStatus(loginStatus::Logining);
  ZentraSDKManager::Instance()->ChangeAcc([this] {
    // Differs from Login in the account, which comes from the settings rather than from the
    // device.
    connectThen([] {
      const ConfigData& settings = *ConfigData::Instance();
      logIn({settings.Get("[TEST_ACCOUNT]"), settings.Get("[TEST_PASSWORD]")});
    });
  });
  ScreenManager::instance()->ShowLoading(false, 0);
}

void AccountLogin::RequestSerialCode(const std::string& serialCode) {
  Debug::Log("RequestSerialCode = ", serialCode);
  NetworkManager::serialCodeRequest(serialCode);
}
