/*
 * Asks the gateway for the state of the game and keeps its answer. GetURL describes this client in
 * the query, checkMaintenance fetches the page, and readGateway turns it into a record or into
 * nothing. A maintenance message in the answer is shown in a box whose button quits the game.
 * SetupServer then copies one listed server into Common, so it has no effect until a gateway is
 * there.
 */
#include "title/TitleMain.h"

#include "app/ScreenManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/http/Http.h"
#include "engine/json/Json.h"
#include "engine/system/Preferences.h"
#include "engine/text/numbers.h"

COMPONENT(TitleMain)

namespace {

// A missing field gets an empty text or 0 and does not reject the record.
TitleMain::GameServerRecord readServer(const engine::Json& record) {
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
    // The version is read as text and then converted. A missing one counts as 0, but a text that
    // is no number rejects the whole answer.
    const auto version = engine::toNumber<int64_t>(document.get("AssetVersion", "0"));
    if (!document.isObject() || !version) return {};
    TitleMain::Gateway gateway{.MaintainMessage = document.get("MaintainMessage", ""),
                               .Version = document.get("Version", 0),
                               .AssetVersion = *version,
                               .AssetLink = document.get("AssetLink", ""),
                               .GameServerList = {}};
    // A missing list and a null one both leave the server list empty; the rest of the answer still
    // counts.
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

// The first value follows a question mark and the others an ampersand, so isStart is true for the
// first call alone. The key ver with the value 7 adds &ver=7.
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

void TitleMain::LoadGatewayMaintain() { run(checkMaintenance()); }

Task TitleMain::checkMaintenance() {
  ScreenManager::instance()->ShowLoading(false, 0);
  const engine::TransferHandle page = engine::httpGet(GetURL());
  co_await page->finished();
  // Hidden before the answer is judged, so a failed request does not leave the loading screen up.
  ScreenManager::instance()->HideLoading(0);
  const auto answer = readGateway(*page);
  // On failure an earlier gateway stays as it was, and the player is told nothing.
  if (!answer) co_return;
  gateway = answer;
  if (!gateway->MaintainMessage.empty())
    ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE002]"), gateway->MaintainMessage,
                                           Localize::Get("[BTN00003]"),
                                           OwnedAction([] { engine::Engine::get().quit(); }));
}

// Takes the first server with this ID. An unknown ID changes neither Common nor the remembered
// choice.
void TitleMain::SetupServer(int32_t serverID) {
  if (!gateway) return;
  for (const GameServerRecord& server : gateway->GameServerList) {
    if (server.Server_ID != serverID) continue;
    Common::serverName = server.Server_Name;
    Common::serverID = server.Server_ID;
    Common::serverIP = server.Server_IP;
    Common::serverPort = server.Server_Port;
    // TitleScene reads this key to choose the server at the next start.
    engine::preferences().setInt("LastSelectedServer", serverID);
    engine::preferences().save();
    return;
  }
}
