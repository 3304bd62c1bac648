// Keeps the post data, four small tables that the server derives from the master data, in step with the
// server.
//
// `Patch` sends one hash over everything; if that differs, the hash of each table; the server's last answer
// carries the tables that changed. They are kept in a page folder for each server.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Singleton.h"
#include "data/persist/ServerPages.h"
#include "data/store/Live.h"
#include "wire/master/postData.h"

namespace engine {
struct Field;
}

struct PostDSCommon {
  enum Action : int32_t { BigHash = 0, SmallHash = 1 };                // what a request carries
  enum DiffFlag : int32_t { NO_DIFF = 0, DIFF = 1, Diff_RESULT = 2 };  // what the answer says
};

class PostDSManager : public Singleton<PostDSManager> {
 public:
  LCB LoadData();   // from the folder of the chosen server, one table a frame
  LCB ResetData();  // empties the folder first

  // Starts the exchange. It ends after 30 seconds without an answer, or three answers that lead nowhere, at
  // the latest.
  void Patch();
  bool DataPatched() const { return dataPatched; }  // the last exchange has ended
  void setOffDataPatched() { dataPatched = false; }
  void setONDataPatched() { dataPatched = true; }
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
  LCB LoadDataReflective();
  void LoadOneFeild(const engine::Field& field);
  void updateBigHash();
  void UpdateOnePostDSData(const PostDSData& newData, const engine::Field& field);
  void OnRequestPostDataReply(int32_t diffFlag);
  void request(PostDSCommon::Action action);
  void giveUp();
  void endPatch();

  Ptr<PostDSData> _PDSData = make<PostDSData>();
  ServerPages<PostDSData> inPageSaver{"PostDS"};
  bool dataPatched = false;
  int32_t smallHashRequests = 0;
  int answerTimer = 0;
};
