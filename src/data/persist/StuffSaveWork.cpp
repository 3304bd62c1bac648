/*
 * Writes the fields of a DSStuff as separate files and reads them back. A save picks the fields
 * that differ from the remembered comparison or are marked in `unsaved`, turns them into texts at
 * once and leaves the writing to side work. Its result is taken in later by finishSaving, which
 * clears the marks of what reached the disk. Saving, loading and removing begin with finishSaving,
 * as the side work points into `files`.
 */
#include "data/persist/StuffSaveWork.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/loadProgress.h"
#include "data/persist/SaveKeys.h"
#include "data/store/DataManager.h"
#include "engine/crypto/encoding.h"
#include "engine/fields/RecordType.h"
#include "engine/fields/compare.h"
#include "wire/master/DSStuff.h"
#include "wire/player/account.h"

#include <algorithm>

using engine::Field;

namespace {

constexpr float loadStep = 0.01f;
constexpr std::string_view timeStamp = "updateTime", forcedNames = "forceUpdatedList";

std::span<const Field> fieldsOfStuff() { return engine::recordType<DSStuff>().fields; }

// In the order of their names, but the time stamp last: it may only vouch for what is on the disk.
std::vector<const Field*> inSavingOrder() {
  std::vector<const Field*> fields;
  for (const Field& field : fieldsOfStuff()) fields.push_back(&field);
  std::sort(fields.begin(), fields.end(), [](const Field* a, const Field* b) {
    return std::pair(a->name == timeStamp, a->name) < std::pair(b->name == timeStamp, b->name);
  });
  return fields;
}

// An empty table is left out of the comparison, so its first row later finds nothing to compare
// with and gets written.
bool isAbsent(const Field& field, const DSStuff& stuff) {
  return field.isList && field.in<engine::Handles>(&stuff).empty();
}

// 0 for an empty table, -1 when the rows do not say when they changed.
int64_t mostUpdateTime(const Field& table, const DSStuff& stuff) {
  const auto& rows = table.in<engine::Handles>(&stuff);
  const Field* time = table.record().field("update_time");
  if (!time) return rows.empty() ? 0 : -1;
  int64_t newest = 0;
  for (size_t i = 0; i < rows.size(); ++i)
    if (const void* row = rows.row(i).address()) newest = std::max(newest, time->in<int64_t>(row));
  return newest;
}

// What the next save compares.
int64_t stateOf(const Field& field, const DSStuff& stuff) {
  // A field that is no list must hold an int64 or an int32; forceUpdatedList is filtered out
  // before this is reached.
  if (field.isList) return mostUpdateTime(field, stuff);
  return field.kind == engine::Kind::int64 ? field.in<int64_t>(&stuff) : field.in<int32_t>(&stuff);
}

bool isForced(const Field& field, const DSStuff& stuff) {
  const auto& names = stuff.forceUpdatedList;
  return std::find(names.begin(), names.end(), field.name) != names.end();
}

}  // namespace

StuffSaveWork::~StuffSaveWork() {
  engine::guarded("the last save", [this] { finishSaving(); });
}

std::string StuffSaveWork::GetFilePath(const std::string& partition) const {
  const std::string folder = Common::GetSaveDataPath("stuff" + std::to_string(Common::serverID) + "N");
  return partition.empty() ? folder : folder + "/" + partition + ".dat";
}

std::string StuffSaveWork::encryptDsName(std::string_view name) {
  // The pad doubles until it covers the name, from 8 to 16 to 32 bytes for a name of 20, so it
  // must not be empty. The hex form keeps slashes and zero bytes out of the file name.
  std::string pad = SaveKeys::get().TABLE_NAME_PAD;
  while (pad.size() < name.size()) pad += pad;
  std::string scrambled(name);
  for (size_t i = 0; i < name.size(); ++i) scrambled[i] ^= pad[i];
  return engine::toUpperHex(scrambled);
}

bool StuffSaveWork::isEqual(const engine::RecordType& type, const void* self, const void* to) {
  const Field* field = engine::firstDifference(type, self, to);
  if (!field) return true;
  const auto valueIn = [&](const void* record) {
    return field->isSecret ? "" : engine::toJson(*field, record, engine::JsonStyle::shown);
  };
  Debug::Log("diff find:", field->name, " ", valueIn(self), " ", valueIn(to));
  return false;
}

std::string StuffSaveWork::pathOf(const Field& field) const {
  return GetFilePath(_debugNotEncrypt ? std::string(field.name) : encryptDsName(field.name));
}

engine::Aes StuffSaveWork::NewCrypt() const {
  const SaveKeys& keys = SaveKeys::get();
  // Without an account a fixed key stands in, so what is written then does not match the cipher of
  // an account.
  const Ptr<AccountData> account = DataManager::instance()->accountData();
  const std::string owner = account ? Common::GetMd5Hash(std::to_string(account->UID)) : keys.NO_ACCOUNT_KEY;
  return CreateCrypt(Common::GetMd5Hash(keys.DATA_PRE_CRYPT_KEY + owner), keys.SAVE_DATA_CRYPT_KEY);
}

void StuffSaveWork::calcCompare(const Ptr<DSStuff>& saveData) {
  _cacheCompare.clear();
  if (!saveData) return;
  for (const Field& field : fieldsOfStuff())
    if (field.name != forcedNames && !isAbsent(field, *saveData))
      _cacheCompare[field.name] = stateOf(field, *saveData);
}

void StuffSaveWork::Save(const Ptr<DSStuff>& saveData, const std::set<std::string_view>& changed) {
  finishSaving();
  loadProgress::report(loadProgress::masterDataSave, 0.001f);
  // The set outlives this call, so it keeps the record type's own name instead of the caller's
  // view; a name that is no field is ignored.
  for (std::string_view name : changed)
    if (const Field* field = engine::recordType<DSStuff>().field(name)) unsaved.insert(field->name);
  // Until the tables are written, the disk holds less than the old time stamp says.
  if (saveData->updateTime < savedTime) {
    // With 90 on the disk and 70 to save, the files are the stamp of an empty container, the
    // tables, and then 70; the mark makes sure of that last one.
    files.push_back(fileOf(*engine::recordType<DSStuff>().field(timeStamp), DSStuff()));
    unsaved.insert(timeStamp);
  }
  for (const Field* field : inSavingOrder()) {
    if (field->name == forcedNames || !needsSaving(*field, *saveData)) continue;
    unsaved.insert(field->name);
    files.push_back(fileOf(*field, *saveData));
  }
  // Only after the loop, which needs the old comparison. A table whose writing fails still comes
  // again, through its mark in `unsaved`.
  calcCompare(saveData);
  saving = engine::SideWork([this] { return writeAll(files); });
  loadProgress::report(loadProgress::masterDataSave, loadProgress::finished);
}

StuffSaveWork::File StuffSaveWork::fileOf(const Field& field, const DSStuff& saveData) {
  // The text is made here, so saveData may change while the file is being written.
  return {field.name, saveData.updateTime, SavingText(engine::toJson(field, &saveData), pathOf(field))};
}

// Runs beside the game.
StuffSaveWork::Written StuffSaveWork::writeAll(const std::vector<File>& files) {
  Written written;
  for (const File& file : files) {
    // The count of written files equals this file's index only if none before it failed: with
    // tables at 0 and 1 and the stamp at 2, one failure leaves the count at 1, and the stamp is
    // withheld. A lowered stamp at index 0 passes.
    const bool isStamp = file.field == timeStamp, isComplete = &file == &files[written.size()];
    if (isStamp && !isComplete) break;
    if (file.write())
      written.push_back(&file);
    else if (isStamp)  // one that is too new still stands there
      break;
  }
  return written;
}

bool StuffSaveWork::isSaving() {
  if (saving && !saving.isDone()) return true;
  // Taking the result in here lets isSaved read marks that are up to date.
  finishSaving();
  return false;
}

void StuffSaveWork::finishSaving() {
  if (!saving) return;
  for (const File* file : saving.take()) {
    if (file->field == timeStamp) savedTime = file->time;
    // A lowered stamp at the front does not clear the mark, because the real one may have been
    // withheld.
    if (file->field != timeStamp || file == &files.back()) unsaved.erase(file->field);
    Debug::Log("******************saved stuff:", file->field);
  }
  files.clear();
}

bool StuffSaveWork::needsSaving(const Field& field, const DSStuff& saveData) const {
  // Marks and forced names come first, so that a table that has become empty can be written too.
  if (unsaved.count(field.name) || isForced(field, saveData)) return true;
  if (isAbsent(field, saveData)) return false;
  const auto before = _cacheCompare.find(field.name);
  if (before == _cacheCompare.end()) return true;
  const int64_t now = stateOf(field, saveData);
  // A table remembered at 50 is written at 51 but not at 50; -1 means that its rows carry no time,
  // so it is written whenever it has rows.
  return field.isList ? now > before->second || now < 0 : now != before->second;
}

// What a load needs until its last table.
struct StuffSaveWork::Loading {
  Ptr<DSStuff> stuff;
  LCB finished = LCB::make();
  size_t read = 0;
  bool isDamaged = false;
};

LCB StuffSaveWork::Load(Ptr<DSStuff>& outDS) {
  auto loading = std::make_shared<Loading>();
  loading->stuff = outDS = make<DSStuff>();
  finishSaving();
  savedTime = 0;
  loadProgress::report(loadProgress::masterDataLoad, 0.01f, true);
  loadNext(loading);
  return loading->finished;
}

void StuffSaveWork::loadNext(std::shared_ptr<Loading> loading) {
  HelpDelayer::Instance()->SafeDelayDo(this, loadStep, [this, loading] {
    const auto fields = fieldsOfStuff();
    loading->isDamaged |= LoadOnePropOfDS(fields[loading->read], *loading->stuff);
    const float part = static_cast<float>(++loading->read) / static_cast<float>(fields.size());
    loadProgress::report(loadProgress::masterDataLoad, part);
    if (loading->read < fields.size()) return loadNext(loading);
    loadProgress::report(loadProgress::masterDataLoad, loadProgress::finished);
    if (loading->isDamaged) loading->stuff->updateTime = 0;
    loading->finished->Trigger();
  });
}

bool StuffSaveWork::LoadOnePropOfDS(const Field& field, DSStuff& dsstuff) {
  Debug::Log("******************load stuff:", field.name);
  std::string error;
  const bool isRead = engine::guarded(field.name, [&] {
    if (const auto json = LoadText(error, pathOf(field))) engine::fromJson(*json, field, &dsstuff);
  });
  // Taken before the damage handling, and left alone when loadNext sets updateTime to 0: the disk
  // still holds this stamp, and a save with an older one must lower it first.
  if (field.name == timeStamp) savedTime = dsstuff.updateTime;
  if (isRead && error.empty()) return false;
  Debug::Log("corruptedSave");
  field.visit(&dsstuff, []<class T>(T& value) { value = T(); });  // half a table is none
  unsaved.insert(field.name);  // or the file stays damaged for as long as the table does not change
  return true;
}

void StuffSaveWork::Remove() {
  finishSaving();
  savedTime = 0;
  _cacheCompare.clear();
  unsaved.clear();
  SaveWorkBase::Remove();
}
