/*
 * Receives what the device's side sends back as text and passes it to the one who can read it.
 * Login and purchase replies take two steps: a reader for the edition turns the text into a
 * result, then one path common to the editions deals with it. Inventory replies travel with the
 * edition's event, and share replies are handed straight on. A purchase reported as successful has
 * the account fetched again.
 */
#include "device/EditionReplies.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "device/UrlSchemeManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "device/reminders/NotificatonService.h"
#include "engine/core/Engine.h"
#include "engine/crypto/encoding.h"
#include "net/Inquiry.h"
#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"

static ZentraSDKManager& publisher() { return *ZentraSDKManager::Instance(); }

namespace {

// What was paid for comes with the account, which is asked for until it is there.
class Refresh : public engine::Tracked {
 public:
  Refresh() {
    inquiry.whenRefused = nullptr;
    // The inquiry is answered by the account's update, not by the request's own reply, so an
    // update that arrives for another reason settles it too.
    DataManager::AccountDataUdatedEvent.add(this, [this] { inquiry.answered(); });
  }
  void ask() { inquiry.ask(&NetworkManager::RefreshAccount); }

 private:
  Inquiry inquiry;
};

}  // namespace

void EditionReplies::HandleTMLoginReply(std::string param) {
  // The inner call is the publisher's method of the same name, not this one, so nothing recurses.
  ZentraSDKManager::onLogin(publisher().HandleTMLoginReply(param));
}
void EditionReplies::HandleKOVALoginReply(std::string param) {
  ZentraSDKManager::onLogin(publisher().HandleKOVALoginReply(param));
}

void EditionReplies::HandleTMPurchaseReply(std::string param) {
  // The inner call reads this edition's format; the outer one is the same for all three.
  publisher().HandlePurchaseReply(publisher().HandleTMPurchaseReply(param));
}
void EditionReplies::HandleKOVAPurchaseReply(std::string param) {
  publisher().HandlePurchaseReply(publisher().HandleKOVAPurchaseReply(param));
}
void EditionReplies::HandleJPPurchaseReply(std::string param) {
  publisher().HandlePurchaseReply(publisher().HandleJPPurchaseReply(param));
}

void EditionReplies::HandleTMGetInventoryReply(std::string param) {
  // The event is only handed over as an argument; nothing is raised here.
  publisher().HandleTMGetInventoryReply(param, onTMGetInventoryReplyEvent);
}
void EditionReplies::HandleKOVAGetInventoryReply(std::string param) {
  publisher().HandleKOVAGetInventoryReply(param, onKOVAGetInventoryReplyEvent);
}
void EditionReplies::HandleJPGetInventoryReply(std::string param) {
  publisher().HandleJPGetInventoryReply(param, onJPGetInventoryReplyEvent);
}

void EditionReplies::HandleTMFacebookShareReply(std::string param) {
  publisher().HandleTMFacebookShareReply(param);
}
void EditionReplies::HandleTMLineShareReply(std::string param) { publisher().HandleTMLineShareReply(param); }
void EditionReplies::HandleTMiMessageShareReply(std::string param) {
  publisher().HandleTMiMessageShareReply(param);
}

void EditionReplies::HandleDeviceToken(std::string ptoken) {
  // Text that isn't valid base64 leaves the token stored before in place.
  if (const auto token = engine::fromBase64(ptoken)) NotificatonService::Instance()->storedIOSToken = *token;
}

void EditionReplies::HandleURLSchemeReply(std::string str) { UrlSchemeManager::Instance()->OnOptionIn(str); }

void EditionReplies::HandleSDKPurchaseReply(bool success) {
  // Comes before the outcome is looked at, so a failed purchase takes the loading display away as
  // well.
  ScreenManager::instance()->HideLoading(0);
  Debug::Log(success ? "Purchase Succeed" : "Purchase Failed");
  // The Refresh is taken from the engine and not made here, because its inquiry must go on waiting
  // after this call has returned.
  if (success) engine::module<Refresh>().ask();
}

// "cindergate:invite?inviteCode=AB12". Nothing follows from an invitation in this edition.
void EditionReplies::HandleInviteCode(const std::string& path,
                                      const std::map<std::string, std::string>& para) {
  // Only the presence of the code counts; its value isn't read.
  if (path == "invite" && para.contains("inviteCode")) Debug::Log("invited");
}
