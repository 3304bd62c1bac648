#include "title/account/InheritManager.h"

#include "core/Debug.h"
#include "core/texts/Localization.h"
#include "data/persist/Credentials.h"
#include "net/NetworkManager.h"
#include "title/account/CreateInheritPanel.h"
#include "title/account/InheritAccPanel.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/session.h"

COMPONENT(InheritManager)

static void tell(const char* content) {
  ScreenManager::instance()->ShowError(Localization::Get("[InheritManagerMsgTitle0001]"),
                                       Localization::Get(content));
}

void InheritManager::onCreated() {
  NetworkManager::CreateInheritReplyEvent.add(this, &InheritManager::OnCreateInheritReplyEvent);
  NetworkManager::InheritAccountReplyEvent.add(this, &InheritManager::OnInheritAccountReplyEvent);
}

void InheritManager::CreateInherit(const std::string& inheritPW) {
  if (creating.isWaiting()) return;
  creating.send(make<RequestCreateInherit>({.inheritPW = inheritPW}), Asking::Cover::small);
}

// A refusal leaves the screen open, so that the player can think of another password.
void InheritManager::OnCreateInheritReplyEvent(int32_t code) {
  if (!creating.answered()) return;
  Debug::Log("Create Inherit Reply: ", code);
  if (code != 0)
    return ScreenManager::instance()->ShowError(std::to_string(code),
                                                Localization::Get("[InheritManagerMsgContent0003]"));
  CreateInheritPanel::HidePanel();
  tell("[InheritManagerMsgContent0001]");
}

// An account can be taken over once: a second tap, whose new connection would lose the answer to the first,
// does nothing.
void InheritManager::InheritAccount(const std::string& inputID, const std::string& inputPW) {
  if (takingOver.isWaiting()) return;
  ScreenManager::instance()->ShowLoading(false, 0);
  const Ref<InheritManager> self = this;
  NetworkManager::StartConnectionAsyn([self, inputID, inputPW](bool isOpen) {
    if (!isOpen || !self) return;  // the player has been told
    ScreenManager::instance()->HideLoading(0);
    self->takingOver.send(make<RequestInheritAcct>({.inheritID = inputID, .inheritPW = inputPW}),
                          Asking::Cover::small);
  });
}

void InheritManager::OnInheritAccountReplyEvent(const std::string& loginName, const std::string& password) {
  if (!takingOver.answered()) return;
  const bool isKept = Credentials{loginName, password}.store();
  InheritAccPanel::HidePanel();
  tell(isKept ? "[InheritManagerMsgContent0002]" : "[InheritManagerMsgContent0004]");
}
