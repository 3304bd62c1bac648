/*
 * Keeps a tree of row hashes in step with saved pages and server pushes, and uses it to find
 * outdated tables. LoadHash fills the tree, and pushes that arrive meanwhile wait for its end. A
 * push is merged at once, but its pages are written later, when the store has saved the rows.
 * Patch sends the overall hash; the reply with one hash for each table leads to dropping and
 * requesting tables, and endPatch closes the round.
 */
#include "data/persist/DSHashManager.h"

#include "core/Debug.h"
#include "core/loadProgress.h"
#include "data/persist/oneAFrame.h"
#include "data/store/DataManager.h"
#include "engine/crypto/encoding.h"
#include "net/JSONPacketRouter.h"
#include "net/NetworkManager.h"

using engine::Json;

LCB DSHashManager::LoadHash() {
  tree = {};
  ++loads;
  loadProgress::report(loadProgress::hashTreeLoad, 0.0001f);
  LCB loaded = LCB::make();
  const auto asText = [](const std::string& key) { return key; };
  inPageSaver->getAllDataBlockLCB(this, asText)
      ->SafeSetCB(this, [this, loaded](Pair<float, Ptr<ServerPages<DSHashList>::Saver::All>> part) {
        // The key is the progress; the pages are used only with the last part, at 1 or more.
        const bool isLast = part.Key >= 1;
        loadProgress::report(loadProgress::hashTreeLoad, isLast ? loadProgress::finished : part.Key);
        if (!isLast) return;
        onLoaded(*part.Value);
        loaded->Trigger();
      });
  return loaded;
}

void DSHashManager::onLoaded(const ServerPages<DSHashList>::Saver::All& pages) {
  // With two loads under way the first to end takes the count from 2 to 1 and leaves the tree
  // alone; the second fills it.
  if (--loads > 0) return;
  for (const auto& [key, rows] : pages)
    if (rows && !rows->addList.empty()) tree.smallHashs[rows->addList.front()->FieldNameInStuff] = rows;
  tree.updateHash();
  // The count is 0 by now, so these pushes are merged and not queued again.
  for (const Ptr<DSHashList>& push : std::exchange(waiting, {})) UpdateByHashList(push);
}

void DSHashManager::UpdateByHashList(const Ptr<DSHashList>& list) {
  if (!list) return;
  if (loads > 0) return waiting.push_back(list);  // merged now, they would push saved rows out of their page
  for (std::string& table : tree.merge(*list)) unsaved.insert(std::move(table));
  savePages();
  tree.updateHash();
  onUpdateDSHASH->Trigger();
}

// A page vouches for the rows of its table, so it is written after them.
void DSHashManager::savePages() {
  constexpr float pause = 0.2f;  // the rows may come after their hashes
  // Pushes within the same pause share one save.
  if (std::exchange(isSaveDue, true)) return;
  HelpDelayer::Instance()->SafeDelayDo(this, pause, [this] {
    // Cleared first, or the call at the end of this function would return without planning another
    // round.
    isSaveDue = false;
    std::vector<std::string> tables;
    // If A and B are unsaved and only A's rows are stored, A is written now and B waits for the
    // next round. The names are collected first because erasing from the set inside this loop
    // would break its iterator.
    for (const std::string& table : unsaved)
      if (DataManager::instance()->isSaved(table)) tables.push_back(table);
    for (const std::string& table : tables) unsaved.erase(table);
    if (!tables.empty()) writePages(std::move(tables));
    if (!unsaved.empty()) savePages();
  });
}

void DSHashManager::writePages(std::vector<std::string> tables) {
  loadProgress::report(loadProgress::hashTreeSave, 0.001f);
  // Taken before the list moves into the lambda, since arguments are evaluated in no fixed order.
  const size_t count = tables.size();
  oneAFrame(this, count, [this, tables = std::move(tables)](size_t i) {
    // Looked up in each frame, as the tree may have changed since the save began: LoadHash, for
    // one, empties it.
    const auto rows = tree.smallHashs.find(tables[i]);
    if (!DataManager::instance()->isSaved(tables[i])) {  // changed once more
      unsaved.insert(tables[i]);
      savePages();
    } else if (rows != tree.smallHashs.end()) {
      inPageSaver->addDataBlock(enFeildName(tables[i]), rows->second, true);
    }
    // Four tables report 0, 0.25, 0.5 and 0.75; the end callback reports the finish.
    loadProgress::report(loadProgress::hashTreeSave,
                         static_cast<float>(i) / static_cast<float>(tables.size()));
  })->SetCB_End([] { loadProgress::report(loadProgress::hashTreeSave, loadProgress::finished); });
}

LCB DSHashManager::ActOnNextUpdateHash() {
  // A trigger that has fired is replaced, so the caller waits for a coming push and is not
  // answered by a past one.
  onUpdateDSHASH = GroupedLinkCallbackTrigger::refreshIfTriggered(onUpdateDSHASH);
  LCB updated = LCB::make();
  onUpdateDSHASH->AddCB(updated, true);
  return updated;
}

void DSHashManager::Patch() {
  if (DataManager::instance()->getGvarIntDef("CompareHashSupport", 0) == 0)
    return Debug::LogError("DS Compare Hash is off now");
  // Must come before the triggers are replaced: with a fresh start trigger isFetching() would be
  // false, and whoever waits for the end of the old fetch would never hear of it.
  endTableRequest();  // of a comparison that is still under way
  onStartReqBlockOfDS = GroupedLinkCallbackTrigger::refreshIfTriggered(onStartReqBlockOfDS);
  onEndReqBlockOfDS = GroupedLinkCallbackTrigger::refreshIfTriggered(onEndReqBlockOfDS);
  beginPatch(NetworkManager::MidHashListReplyEvent, &DSHashManager::OnRequestMidHashListReply);
  inquiry.ask([this] {
    JSONPacketRouter::Instance()->SendPacketJSON("RequestDSHashHandSnake",
                                                 Json::object({{"bigHash", engine::toBase64(tree.bigHash)}}));
  });
}

// An empty reply means that the client's master data are current.
void DSHashManager::OnRequestMidHashListReply(Ptr<DSHashList> reply) {
  ignoreAnswers();
  if (!reply || reply->addList.empty()) return endPatch();
  std::set<std::string> tables;
  std::vector<std::string> differing;
  for (const Ptr<DSHash>& table : reply->addList) {
    if (table->FieldNameInStuff.isNull()) continue;
    tables.insert(table->FieldNameInStuff);
    // If A and B are held and the reply lists A unchanged, B with another hash and C, then B and C
    // are requested. A held table that the reply does not list goes to dropOthers.
    const auto held = tree.midHashs.find(table->FieldNameInStuff);
    if (held == tree.midHashs.end() || held->second != table->Hash)
      differing.push_back(table->FieldNameInStuff);
  }
  dropOthers(tables);
  requestTables(differing);
}

void DSHashManager::dropOthers(const std::set<std::string>& tables) {
  // The pages go as well, or the next LoadHash would bring the tables back.
  for (const std::string& table : tree.keepOnly(tables)) inPageSaver->removeDataBlock(enFeildName(table));
  tree.updateHash();
}

void DSHashManager::requestTables(const std::vector<std::string>& tables) {
  Json names = Json::array();
  for (const std::string& table : tables) names.push(table);
  Debug::LogError("hash fail:", names.write());
  onStartReqBlockOfDS->Trigger();
  // By the name alone: a route hears no more once any other packet has come.
  JSONPacketRouter::Instance()->RegisterHandler("ResponseDSField", this, &DSHashManager::OnTablesSent);
  inquiry.ask([names] {
    JSONPacketRouter::Instance()->SendPacketJSON("RequestDSField", Json::object({{"fieldName", names}}));
  });
}

void DSHashManager::OnTablesSent(const std::string&) {
  // An answer that comes when no fetch is open, such as a second one, changes nothing.
  if (isFetching()) endPatch();
}

void DSHashManager::endPatch() {
  endTableRequest();
  SyncedPages::endPatch();
}

bool DSHashManager::isFetching() const {
  return onStartReqBlockOfDS->isTriggered() && !onEndReqBlockOfDS->isTriggered();
}

void DSHashManager::endTableRequest() {
  // Does nothing without an open fetch, so Patch and endPatch may call it at any time, and the end
  // fires once for each fetch.
  if (isFetching()) onEndReqBlockOfDS->Trigger();
}
