/*
 * Opens the title: asks the gateway over HTTP for the maintenance notice, the asset version and
 * the server list, then fetches what the title needs to show. The last good answer is kept in
 * `gateway`, on which the maintenance check, the preparation and the choice of a server all build.
 * Asset link, bundle list and tables depend on each other and are handled in that order. The
 * version check stands apart and compares the build with what DataManager holds.
 */
#include "app/TitleMain.h"

#include "app/GameMain.h"
#include "assets/AssetBundleManager.h"
#include "assets/AtlasManager.h"
#include "assets/BundleErrorHandle.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/GroupedLinkCallback.h"
#include "core/async/YieldCallbackWaiter.h"
#include "core/texts/Localize.h"
#include "data/persist/CSVManager.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "device/reminders/NotificatonService.h"
#include "engine/http/Http.h"
#include "engine/json/Json.h"
#include "engine/system/Preferences.h"
#include "engine/system/device.h"
#include "engine/text/numbers.h"
#include "ui/panels/ScreenManager.h"

#include <algorithm>

COMPONENT(TitleMain)

std::string& TitleMain::NoticationURL = NotificatonService::NoticationURL;

namespace {

TitleMain::GameServerRecord readServer(const engine::Json& record) {
  // A missing field becomes empty or 0, so an incomplete record is still listed.
  return {.Server_IP = record.get("Server_IP", ""),
          .Server_Name = record.get("Server_Name", ""),
          .Server_Port = record.get("Server_Port", 0),
          .Server_State = record.get("Server_State", ""),
          .Server_ID = record.get("Server_ID", 0)};
}

// Nothing if the request failed, or if what came makes no sense.
std::optional<TitleMain::Gateway> readGateway(const engine::Transfer& page) {
  if (!page.error().empty()) return {};
  try {
    const auto document = engine::Json::parse(page.body());
    // The version arrives as text. If it is absent it counts as 0, but text that is no number
    // rejects the whole page.
    const auto version = engine::toNumber<int64_t>(document.get("AssetVersion", "0"));
    if (!document.isObject() || !version) return {};
    TitleMain::Gateway gateway{.MaintainMessage = document.get("MaintainMessage", ""),
                               .Version = document.get("Version", 0),
                               .AssetVersion = *version,
                               .AssetLink = document.get("AssetLink", ""),
                               .GameServerList = {}};
    // A list that is missing or null gives a gateway without servers, not a failure.
    if (const engine::Json* servers = document.find("GameServerList"); servers && !servers->isNull())
      for (const engine::Json& record : servers->items())
        gateway.GameServerList.push_back(readServer(record));
    return gateway;
  } catch (const engine::JsonError& error) {
    Debug::LogError("gateway: ", error.what());
    return {};
  }
}

}  // namespace

// The first pair is joined with "?", later ones with "&". GetURL() therefore needs a `gatewayURL`
// that has no query of its own, and ends up with "?location=..&platform=..&ver=..&specialPara=..".
void TitleMain::AddGetValue(std::string& url, std::string_view key, std::string_view value, bool isStart) {
  url.append(isStart ? "?" : "&").append(key).append("=").append(value);
}

std::string TitleMain::GetURL() const {
  std::string url = gatewayURL;
  AddGetValue(url, "location", Common::locationFunctionControl, true);
  AddGetValue(url, "platform", Common::appPlatform, false);
  AddGetValue(url, "ver", engine::toText(Common::buildVersion), false);
  AddGetValue(url, "specialPara", Common::SpPara, false);
  return url;
}

// Behind the overlay.
Task TitleMain::ask(Answer answer) {
  // The overlay is taken away before the answer is read, so a message box that follows does not
  // stand under it.
  ScreenManager::instance()->ShowLoading(false, 0);
  const engine::TransferHandle page = engine::httpGet(GetURL());
  co_await page->finished();
  ScreenManager::instance()->HideLoading(0);
  *answer = readGateway(*page);
  // A failed request leaves the former gateway in place. Callers must look at their own `answer`
  // to learn whether this request succeeded.
  if (*answer) gateway = *answer;
}

bool TitleMain::isClosed() {
  // Reads `gateway` without a test: call it only after a good answer, as both callers do.
  if (gateway->MaintainMessage.empty()) return false;
  ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE002]"), gateway->MaintainMessage,
                                         Localize::Get("[BTN00003]"), &GameMain::killApp);
  return true;
}

void TitleMain::LoadGatewayMaintain() { run(checkMaintenance()); }

Task TitleMain::checkMaintenance() {
  const auto answer = std::make_shared<std::optional<Gateway>>();
  co_await ask(answer);
  // A failed request is passed over here without a message, unlike in openTitle().
  if (*answer) isClosed();
}

void TitleMain::LoadGatewayJson() { run(openTitle()); }

Task TitleMain::openTitle() {
  const auto answer = std::make_shared<std::optional<Gateway>>();
  co_await ask(answer);
  if (!*answer) {
    // The first button starts a new openTitle() task, the second quits. This task ends in either
    // case.
    ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE001]"), Localize::Get("[MSG00005]"),
                                           Localize::Get("[BTN00001]"), {this, &TitleMain::LoadGatewayJson},
                                           Localize::Get("[BTN00003]"), &GameMain::killApp);
    co_return;
  }
  // The maintenance check stands first, so its message appears even when nobody listens for the
  // servers.
  if (isClosed() || onServersListed.empty()) co_return;  // the player has left the title
  onServersListed();
  co_await prepareTitle();
}

Task TitleMain::prepareTitle() {
  // The bundle manager has to know version and link before prepareAssetLCB() lets it initialise.
  AssetBundleManager::Instance()->VerifyAssetLink(engine::toText(gateway->AssetVersion), gateway->AssetLink);
  ScreenManager::instance()->ShowLoading(false, 0);
  const YieldCallbackWaiter links, rest;
  co_await links.Wait(GameMain::prepareAssetLCB());
  // Until they are there the logos stay up.
  CSVManager::RemoteCSVFailedEvent.removeAll(this);
  // Added before the tables are requested, so that an early failure is heard too. A retry asks for
  // all tables again while the wait below simply continues, as it ends on success only. The
  // removal just above keeps a second run from showing two boxes.
  CSVManager::RemoteCSVFailedEvent.add(this, [](int32_t result) {
    BundleErrorHandle::ShowNetWorkErrorMsg(std::to_string(result),
                                           [] { CSVManager::Instance()->getAllCsv(); });
  });
  CSVManager::Instance()->getAllCsv();
  // Joins tables and atlases into one wait; the group is closed by FinishAddCB() after both were
  // added.
  const auto both = Shared<GroupedLinkCallback>::make();
  both->AddCB(CSVManager::Instance()->ExecuteAfterRemoteCSVSuccess())
      ->AddCB(AtlasManager::Instance()->PrepareTitleNeedAtlas());
  co_await rest.Wait(both->FinishAddCB());
  // From here on, failed tables no longer open this box, for instance when the preparation after
  // the login requests them again.
  CSVManager::RemoteCSVFailedEvent.removeAll(this);
  ScreenManager::instance()->HideLoading(0);
}

bool TitleMain::SetupServer(int32_t serverID) {
  // Without a gateway, or with an ID that is not in its list, nothing is changed and the caller
  // gets false. Should an ID occur twice, the first record counts.
  if (!gateway) return false;
  const auto server = std::ranges::find(gateway->GameServerList, serverID, &GameServerRecord::Server_ID);
  if (server == gateway->GameServerList.end()) return false;
  Common::serverName = server->Server_Name;
  Common::serverID = server->Server_ID;
  Common::serverIP = server->Server_IP;
  Common::serverPort = server->Server_Port;
  // Written only for a server that was found, so the remembered choice was in the list when it was
  // made.
  engine::preferences().setInt("LastSelectedServer", serverID);
  engine::preferences().save();
  ZentraSDKManager::Instance()->ChangeServer(serverID);
  return true;
}

void TitleMain::GoToStore() { engine::openAddress(ConfigData::Instance()->Get("[GOOGLE_PLAY_URL]")); }

void TitleMain::VerifyVersion() {
  // Equal or newer builds pass: with server version 12, builds 12 and 13 go on and build 11 gets
  // the box. Both of its buttons quit the game, the first after opening the store.
  if (Common::buildVersion >= DataManager::instance()->serverVersion) return;
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[TITLE002]"), Localize::Get("[MSG00034]"), Localize::Get("[BTN00004]"),
      +[] {
        GoToStore();
        GameMain::killApp();
      },
      Localize::Get("[BTN00005]"), &GameMain::killApp);
}
