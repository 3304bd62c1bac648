/*
 * Loads the post data from one page for each table, compares hashes with the server, and writes
 * the tables that arrive back to their pages. Two parallel lists, `hashListID` and `hashList`, tie
 * a table's name to its hash. Loading and updating walk the record's fields step by step, so a
 * reader in between sees some tables done and others not. A page holds one table with its hash but
 * not the hash over everything, which is computed after loading or taken from the server's data.
 */
#include "data/persist/PostDSManager.h"

#include "core/Debug.h"
#include "core/loadProgress.h"
#include "data/persist/StuffSaveWork.h"
#include "data/persist/oneAFrame.h"
#include "engine/crypto/digest.h"
#include "engine/fields/RecordType.h"
#include "net/NetworkManager.h"

#include <algorithm>

using engine::Field;

namespace {

// This limits the requests, not the answers: the first three inconclusive answers each send the
// small hashes, and the fourth gives up.
constexpr int32_t mostSmallHashRequests = 3;

std::span<const Field> fields() { return engine::recordType<PostDSData>().fields; }

// The other fields hold the hashes of the tables.
bool isTable(const Field& field) { return field.isList && field.kind == engine::Kind::record; }

// Counts all fields, not just the tables, because the others take a step too; with 8 fields, step
// 2 gives 0.25.
float partDone(size_t step) { return static_cast<float>(step) / static_cast<float>(fields().size()); }

// The field must be one that `isTable` accepts. The table's hash does not come along; `setHash`
// has to follow.
void copyTable(const Field& table, const PostDSData& from, PostDSData& to) {
  table.in<engine::Handles>(&to) = table.in<engine::Handles>(&from);
}

// Where the table's hash stands in `hashList`; nothing if it has none.
std::optional<size_t> placeOfHash(const PostDSData& data, std::string_view table) {
  const auto name = std::find(data.hashListID.begin(), data.hashListID.end(), table);
  const auto place = static_cast<size_t>(name - data.hashListID.begin());
  // A name without a partner counts as having no hash: with three names and two hashes, the third
  // name has place 2, which is past the end of `hashList`.
  if (name == data.hashListID.end() || place >= data.hashList.size()) return std::nullopt;
  return place;
}

void setHash(PostDSData& data, std::string_view table, const Bytes& hash) {
  if (const auto place = placeOfHash(data, table)) {
    data.hashList[*place] = hash;
  } else {
    data.hashListID.emplace_back(table);
    data.hashList.push_back(hash);
  }
}

}  // namespace

LCB PostDSManager::LoadDataReflective() {
  _PDSData = make<PostDSData>();
  loadProgress::report(loadProgress::postDataLoad, 0.001f);
  const LCB loaded = oneAFrame(this, fields().size(), [this](size_t i) {
    if (isTable(fields()[i])) LoadOneFeild(fields()[i]);
    loadProgress::report(loadProgress::postDataLoad, partDone(i));
  });
  // The hash over everything depends on how many tables came in, so it has to wait for the last
  // field.
  return loaded->SafeSetCB(this, [this]() -> LCB {
    loadProgress::report(loadProgress::postDataLoad, loadProgress::finished);
    updateBigHash();
    return LinkCallBack::DirectExec();
  });
}

// A table whose page or hash is missing stays empty and adds no hash, so `updateBigHash` then
// finds too few and leaves the big hash empty.
void PostDSManager::LoadOneFeild(const Field& field) {
  const Ptr<PostDSData> page = inPageSaver->getDataBlock(pageOf(std::string(field.name)));
  const auto hash = page ? placeOfHash(*page, field.name) : std::nullopt;
  if (!hash) return Debug::LogError("Load Post DS from File error,  remove big hash");
  copyTable(field, *page, *_PDSData);
  setHash(*_PDSData, field.name, page->hashList[*hash]);
}

// The server's hash over everything joins those of all tables. While one is missing here, an empty hash makes
// sure that the two differ.
void PostDSManager::updateBigHash() {
  std::string joined;
  // The order counts for the digest. After a load it is that of the fields, as each table appends
  // its hash in turn.
  for (const Bytes& hash : _PDSData->hashList) joined += hash;
  const auto tables = std::count_if(fields().begin(), fields().end(), isTable);
  const bool isComplete = _PDSData->hashList.size() == static_cast<size_t>(tables);
  _PDSData->BigHash = isComplete ? engine::md5(joined) : "";
}

void PostDSManager::UpdatePostDSData(const Ptr<PostDSData>& newData) {
  if (!newData) return;
  _PDSData->BigHash = newData->BigHash;
  loadProgress::report(loadProgress::postDataUpdate, 0.001f);
  // The lambda holds the pointer itself, which keeps the new data alive until the last step has
  // used it.
  oneAFrame(this, fields().size(), [this, newData](size_t i) {
    if (isTable(fields()[i])) UpdateOnePostDSData(*newData, fields()[i]);
    loadProgress::report(loadProgress::postDataUpdate, partDone(i + 1));
  })->SetCB_End([] { loadProgress::report(loadProgress::postDataUpdate, loadProgress::finished); });
}

void PostDSManager::UpdateOnePostDSData(const PostDSData& newData, const Field& field) {
  const auto place = placeOfHash(newData, field.name);
  if (!place) return;  // unchanged on the server
  const Bytes& hash = newData.hashList[*place];
  // A fresh record, so that the page carries this table and its hash alone.
  const Ptr<PostDSData> page = make<PostDSData>();
  copyTable(field, newData, *page);
  setHash(*page, field.name, hash);
  inPageSaver->addDataBlock(pageOf(std::string(field.name)), page, true);
  copyTable(field, newData, *_PDSData);
  setHash(*_PDSData, field.name, hash);
  Debug::LogWarning("Post ds update ", field.name);
}

void PostDSManager::Patch() {
  smallHashRequests = 0;
  beginPatch(NetworkManager::requestPostDSDataReplyEvent, &PostDSManager::OnRequestPostDataReply);
  request(PostDSCommon::BigHash);
}

void PostDSManager::OnRequestPostDataReply(int32_t diffFlag) {
  if (diffFlag == PostDSCommon::NO_DIFF || diffFlag == PostDSCommon::Diff_RESULT) {
    // The exchange is ended before the event fires, so listeners hear of it when it is already
    // closed.
    endPatch();
    PostDsDataCompletedEvent(diffFlag);
  } else if (++smallHashRequests <= mostSmallHashRequests) {
    request(PostDSCommon::SmallHash);
  } else {
    giveUp();
  }
}

void PostDSManager::request(PostDSCommon::Action action) {
  // The lambda captures `this` rather than the data, so it sends whatever record is held when it
  // runs.
  inquiry.ask([this, action] { NetworkManager::RequestPostDSData(_PDSData, action); });
}
