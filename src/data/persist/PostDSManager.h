// Keeps the post data, four small tables that the server derives from the master data, in step with the
// server.
//
// `Patch` sends one hash over everything; if that differs, the hash of each table; the server's last answer
// carries the tables that changed. They are kept in a page folder for each server.
#pragma once

#include "data/persist/SyncedPages.h"
#include "data/store/Live.h"
#include "wire/master/postData.h"

namespace engine {
struct Field;
}

struct PostDSCommon {
  enum Action : int32_t { BigHash = 0, SmallHash = 1 };                // what a request carries
  enum DiffFlag : int32_t { NO_DIFF = 0, DIFF = 1, Diff_RESULT = 2 };  // what the answer says
};

class PostDSManager : public SyncedPages<PostDSManager, PostDSData> {
 public:
  PostDSManager() : SyncedPages("PostDS") {}

  void Patch();  // starts the exchange, which also ends after three answers that lead nowhere
  static inline Event<int32_t> PostDsDataCompletedEvent;  // with the server's last DiffFlag

  // What the server sent; null changes nothing.
  void UpdatePostDSData(const Ptr<PostDSData>& newData);

  // The tables. One that is not there reads as an empty one.
  Rows<PartsCreateInfo> GetPartsCreateInfoList() const { return table(&PostDSData::partsCreateInfos); }
  Rows<QuestExtraInfo> GetQuestExtraInfosList() const { return table(&PostDSData::questExtraInfos); }
  Rows<EventBossExtraInfo> GetEventBossExtraInfosList() const {
    return table(&PostDSData::eventBossExtraInfos);
  }
  Rows<ItemExtraInfo> GetItemExtraInfoList() const { return table(&PostDSData::itemExtraInfos); }

 private:
  template <class T>
  Rows<T> table(List<T> PostDSData::*field) const {
    return std::shared_ptr<List<T>>(_PDSData.shared(), &((*_PDSData).*field));
  }
  LCB load() override { return LoadDataReflective(); }
  LCB LoadDataReflective();  // one table a frame
  void LoadOneFeild(const engine::Field& field);
  void updateBigHash();
  void UpdateOnePostDSData(const PostDSData& newData, const engine::Field& field);
  void OnRequestPostDataReply(int32_t diffFlag);
  void request(PostDSCommon::Action action);

  Ptr<PostDSData> _PDSData = make<PostDSData>();
  int32_t smallHashRequests = 0;
};
