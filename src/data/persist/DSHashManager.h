// Finds out which tables of the master data differ from the server's, and asks for those alone.
//
// It keeps the hashes of all rows, as the server pushes them, in a page folder for each server. `Patch`
// compares them with the server's: the hash over everything first, then one for each table. The rows that
// follow go to the store by the ordinary road.
#pragma once

#include "core/async/GroupedLinkCallbackTrigger.h"
#include "data/persist/HashTree.h"
#include "data/persist/SyncedPages.h"

class DSHashManager : public SyncedPages<DSHashManager, DSHashList> {
 public:
  DSHashManager() : SyncedPages("DSHash") {}

  // Takes in row hashes that the server pushed; an empty push counts as well. Null changes nothing.
  void UpdateByHashList(const Ptr<DSHashList>& list);
  // Fires after the next push. Take it before asking the server for changes.
  LCB ActOnNextUpdateHash();

  void Patch();  // starts the comparison, if the server supports it

  // While differing tables are being fetched: the home screen covers itself from the first to the second.
  Shared<GroupedLinkCallbackTrigger> onStartReqBlockOfDS = Shared<GroupedLinkCallbackTrigger>::make();
  Shared<GroupedLinkCallbackTrigger> onEndReqBlockOfDS = Shared<GroupedLinkCallbackTrigger>::make();

 private:
  std::string enFeildName(const std::string& table) const { return pageOf(table, "e"); }
  LCB load() override { return LoadHash(); }
  LCB LoadHash();
  void onLoaded(const ServerPages<DSHashList>::Saver::All& pages);
  void savePages();
  void writePages(std::vector<std::string> tables);
  void OnRequestMidHashListReply(Ptr<DSHashList> reply);
  void dropOthers(const std::set<std::string>& tables);
  void requestTables(const std::vector<std::string>& tables);
  void OnTablesSent(const std::string& json);
  void endPatch() override;
  bool isFetching() const;  // tables
  void endTableRequest();

  HashTree tree;
  int32_t loads = 0;                     // that are under way
  std::vector<Ptr<DSHashList>> waiting;  // pushed meanwhile
  std::set<std::string> unsaved;         // tables whose pages are older than the tree
  bool isSaveDue = false;
  Shared<GroupedLinkCallbackTrigger> onUpdateDSHASH = Shared<GroupedLinkCallbackTrigger>::make();
};
