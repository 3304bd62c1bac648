/*
 * Offers outside services for the player's invitation. OninitDo decides which buttons fit the
 * edition and the server, and the click handlers build text and link from the account, pass them
 * to the SDK, report the share to the server and close the panel.
 */
#include "social/friends/SharePlatformPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/crypto/encoding.h"
#include "engine/text/text.h"
#include "net/NetworkManager.h"
#include "wire/player/account.h"

COMPONENT(SharePlatformPanel, mGrid, ButtonFacebook, ButtonLine, ButtonIMessage, ButtonClose)

void SharePlatformPanel::OninitDo() {
  const bool isOther = DataManager::instance()->serverVersion != Common::buildVersion;
  const bool isJP = engine::equalIgnoringCase(Common::locationFunctionControl, "jp");
  // On a server of this build's version, outside "jp", all three services appear; in "jp" none
  // does. On a server of another version only ButtonIMessage remains.
  for (const auto& button : {ButtonFacebook, ButtonLine}) button->object().setActive(!isOther && !isJP);
  ButtonIMessage->object().setActive(isOther || !isJP);
  // Placed after the buttons are switched on or off, so that the grid is laid out for the final
  // choice.
  mGrid->place();
}

void SharePlatformPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonFacebook)->clicked.add(this, &SharePlatformPanel::onFacebookClick);
  ButtonAddSound::addNormalBtnSound(ButtonLine)->clicked.add(this, &SharePlatformPanel::onLineClick);
  ButtonAddSound::addNormalBtnSound(ButtonIMessage)->clicked.add(this, &SharePlatformPanel::removeThis);
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &SharePlatformPanel::removeThis);
}

std::string SharePlatformPanel::GetShareContent() {
  const auto account = DataManager::instance()->accountData();
  return Localize::Get("[SHARE004]", account->nickName, account->friendID);
}

std::string SharePlatformPanel::GetShareLink() {
  // Both values are written as JSON strings, the server's number too: code 123 on server 4 gives
  // {"inviteCode":"123","server":"4"}. Base64 turns this into one piece of text for the localized
  // link.
  const std::string payload = R"({"inviteCode":")" +
                              std::string(DataManager::instance()->accountData()->friendID) +
                              R"(","server":")" + std::to_string(Common::serverID) + R"("})";
  return Localize::Get("[SHARE006]", engine::toBase64(payload));
}

void SharePlatformPanel::onFacebookClick() {
  const std::string link = GetShareLink();
  Debug::Log("share url:", link);
  ZentraSDKManager::Instance()->FacebookShare(Localize::Get("[SHARE005]"), GetShareContent(), link,
                                              Localize::Get("[SHARE007]"));
  // Reported as soon as the SDK has been called; its outcome is not awaited.
  NetworkManager::RequestShareAction();
  removeThis();
}

void SharePlatformPanel::onLineClick() {
  // This service takes a single text, so the link follows the message after a space.
  ZentraSDKManager::Instance()->LineShare(GetShareContent() + " " + GetShareLink());
  NetworkManager::RequestShareAction();
  removeThis();
}
