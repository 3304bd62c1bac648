/*
 * Feeds each registered table's text to its handler, first from local files, later from a bundle.
 * The local read is done when loadLocalCsv returns, while getAllCsv hands over a callback that
 * leads to onBundle. That reads the tables, then fires the trigger and the event.
 */
#include "data/persist/CSVManager.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localization.h"
#include "data/persist/ConfigData.h"
#include "data/persist/InitBundleData.h"
#include "engine/core/Engine.h"

decltype(CSVManager::RequestAsset) CSVManager::RequestAsset;

static constexpr const char* bundle = "csv_config";

CSVManager::CSVManager() {
  // Without a Reset, so neither a new read nor reset() empties these texts first.
  addHandler("Localization", {[](const std::string& text) { Localization::LoadCSV(text); }, nullptr});
  addReader<ConfigData>("Config");
  addReader<InitBundleData>("InitBundle_FirstBattle");
}

CSVManager& CSVManager::addHandler(const std::string& table, HandlerInterface handler) {
  allRegedCSVHandler.set(table, std::move(handler));
  return *this;
}

std::string CSVManager::getLanguageSubFix() {
  // With "hk" the file is "CSV/Config.csv", with "tw" it would be "CSVtw/Config.csv".
  return Common::location == "hk" || Common::location == "HK" ? "" : Common::location;
}

void CSVManager::read(const std::string& table, const std::string& text) {
  const HandlerInterface& handler = allRegedCSVHandler.at(table);
  engine::guarded(table, [&] {
    // Before the read, or entries that the new text no longer has would stay from the former one.
    if (handler.Reset) handler.Reset();
    handler.assetLoaded(text);
  });
}

void CSVManager::loadLocalCsv() {
  for (const auto& [table, handler] : allRegedCSVHandler) {
    Debug::Log("loading local csv :", table);
    const std::string file = "CSV" + getLanguageSubFix() + "/" + table + ".csv";
    if (const auto text = engine::Engine::get().resources.text("tables", file))
      read(table, *text);
    else
      Debug::Log("no such  csv in local:", table);
  }
}

void CSVManager::getAllCsv() {
  if (isLoadingCSV) return;
  isLoadingCSV = true;
  remoteCSVed = GroupedLinkCallbackTrigger::refreshIfTriggered(remoteCSVed);
  // The names are fixed now: a table that is registered while the bundle is on its way is not read
  // from it.
  std::vector<std::string> tables;
  for (const auto& [table, handler] : allRegedCSVHandler) tables.push_back(table);
  const Loaded loaded = [tables](int32_t result, const Texts& texts) {
    Instance()->onBundle(tables, result, texts);
  };
  // Without a loader the failure takes the ordinary road through onBundle, which also clears
  // isLoadingCSV.
  if (RequestAsset)
    RequestAsset("csv" + getLanguageSubFix(), bundle, loaded);
  else
    loaded(-1, nullptr);
}

void CSVManager::onBundle(const std::vector<std::string>& tables, int32_t result, const Texts& texts) {
  isLoadingCSV = false;
  isReady = true;
  // After a failure the tables keep what they hold and the trigger does not fire. The event can
  // carry 0, when the result was good but no texts came.
  if (result != 0 || !texts) {
    if (result != 0)
      Debug::LogError("error: csv ", bundle, "|respond:", result);
    else
      Debug::LogError("empty: csv ", bundle);
    return RemoteCSVFailedEvent(result);
  }
  // A table that the bundle lacks is not reset and keeps its former content; the trigger fires all
  // the same.
  for (const std::string& table : tables) {
    Debug::Log("loading csv :", table);
    if (const auto text = texts(table))
      read(table, *text);
    else
      Debug::LogError("no such  csv :", table);
  }
  remoteCSVed->Trigger();
  RemoteCSVedEvent(0);
}

LCB CSVManager::ExecuteAfterRemoteCSVSuccess() {
  LCB loaded = LCB::make();
  remoteCSVed->AddCB(loaded, true);
  return loaded;
}

void CSVManager::reset() {
  isReady = false;
  remoteCSVed = GroupedLinkCallbackTrigger::refreshIfTriggered(remoteCSVed);
  for (const auto& [table, handler] : allRegedCSVHandler)
    if (handler.Reset) handler.Reset();
}
