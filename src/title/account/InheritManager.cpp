#include "title/account/InheritManager.h"

#include "core/Debug.h"
#include "core/texts/Localization.h"
#include "data/persist/Credentials.h"
#include "device/publisher/ZentraSDKManager.h"
#include "net/NetworkManager.h"
#include "title/account/CreateInheritPanel.h"
#include "title/account/InheritAccPanel.h"
#include "ui/panels/ScreenManager.h"
#include "wire/codec/ErrorCode.h"
#include "wire/player/session.h"

COMPONENT(InheritManager)

static void tell(const char* content) {
  ScreenManager::instance()->ShowError(Localization::Get("[InheritManagerMsgTitle0001]"),
                                       Localization::Get(content));
}

void InheritManager::onCreated() {
  NetworkManager::CreateInheritReplyEvent.add(this, &InheritManager::OnCreateInheritReplyEvent);
  NetworkManager::InheritAccountReplyEvent.add(this, &InheritManager::OnInheritAccountReplyEvent);
  // A login has a connection of its own, over which no answer to an earlier request comes.
  NetworkManager::PreLoginEvent.add(this, [this] { hasAsked = false; });
}

void InheritManager::CreateInherit(const std::string& inheritPW) {
  if (creating.isWaiting()) return;
  creating.send(make<RequestCreateInherit>({.inheritPW = inheritPW}), Asking::Cover::small);
}

// A refusal leaves the screen open, so that the player can think of another password.
void InheritManager::OnCreateInheritReplyEvent(int32_t code) {
  if (!creating.answered()) return;
  Debug::Log("Create Inherit Reply: ", code);
  const bool isRefused =
      code >= ErrorCode::CREATE_INHERIT_ERROR && code <= ErrorCode::CREATE_INHERIT_PW_FORMAT_ERROR;
  if (isRefused)
    return ScreenManager::instance()->ShowError(std::to_string(code),
                                                Localization::Get("[InheritManagerMsgContent0003]"));
  CreateInheritPanel::HidePanel();
  tell("[InheritManagerMsgContent0001]");
}

// The title takes no touches meanwhile: a login would have a connection of its own, and the answer would be
// lost.
void InheritManager::InheritAccount(const std::string& inputID, const std::string& inputPW) {
  if (takingOver.isWaiting()) return;
  hasAsked = true;
  const auto request = make<RequestInheritAcct>({.inheritID = inputID, .inheritPW = inputPW});
  takingOver.send(request, Asking::Cover::dark, [request] {
    NetworkManager::StartConnectionAsyn([request](bool isOpen) {
      if (isOpen) NetworkManager::instance()->addRequest(request);  // else the player is told
    });
  });
}

// From now on the server knows the account by these alone, however late they come. But a server that nobody
// has asked must not replace the login of this device.
void InheritManager::OnInheritAccountReplyEvent(const std::string& loginName, const std::string& password) {
  takingOver.answered();
  if (!std::exchange(hasAsked, false)) return;
  ZentraSDKManager::forgetUser();
  const bool isKept = Credentials{loginName, password}.store();
  InheritAccPanel::HidePanel();
  tell(isKept ? "[InheritManagerMsgContent0002]" : "[InheritManagerMsgContent0004]");
}
