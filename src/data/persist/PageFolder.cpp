#include "data/persist/PageFolder.h"

#include "core/Debug.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/text/deviceTime.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <set>

namespace fs = std::filesystem;
using engine::DateTime;
using engine::Json;
using engine::TimeSpan;

namespace {

constexpr std::string_view metaFileName = "Metaa.meta";
constexpr std::string_view localForm = "yyyy'-'MM'-'dd'T'HH':'mm':'ss.FFFFFFF";

// The device's reading with its offset, such as 2024-03-31T02:30:00.5+01:00.
std::string toIsoText(DateTime utc) {
  const DateTime local = engine::toLocal(utc);
  const TimeSpan offset = local - utc;
  const TimeSpan size = offset < TimeSpan() ? -offset : offset;
  return local.toText(localForm) + (offset < TimeSpan() ? "-" : "+") +
         engine::formatText("{0:00}:{1:00}", size.hours(), size.minutes());
}

DateTime fromIsoText(std::string_view text) {
  const size_t sign = text.find_last_of("+-");
  const auto local = DateTime::parse(text.substr(0, sign));
  const auto offset = sign == text.npos ? std::nullopt : engine::parseClockTime(text.substr(sign + 1));
  if (!local || !offset) throw engine::JsonError("no time with an offset: " + std::string(text));
  return text[sign] == '-' ? *local + *offset : *local - *offset;
}

// Anything else in the meta file would lead out of the folder, or to the meta file itself.
bool isPageName(const std::string& name) {
  return engine::isSafePath(name) && name.find('/') == name.npos && name != "." && name != metaFileName &&
         !name.ends_with(engine::unfinishedSuffix);
}

DateTime writtenAt(const fs::directory_entry& file) {
  const auto time = std::chrono::file_clock::to_sys(file.last_write_time());
  const auto sinceEpoch = std::chrono::duration_cast<std::chrono::nanoseconds>(time.time_since_epoch());
  return DateTime(DateTime::unixEpochTicks + sinceEpoch.count() / 100);
}

}  // namespace

PageFolder::PageFolder(std::string savePath, int32_t maxSavedInstance)
    : savePath(std::move(savePath)), maxSavedInstance(maxSavedInstance) {
  LoadMeta();
}

std::string PageFolder::GetFilePath(const std::string& key) const {
  if (!isPageName(key)) throw std::invalid_argument("no name for a page file: " + key);
  return savePath + "/" + key;
}

std::vector<std::string> PageFolder::keys() const {
  std::vector<std::string> names;
  for (const onePageFileRecord& record : allRec) names.push_back(record.keyName);
  return names;
}

onePageFileRecord* PageFolder::find(const std::string& key) {
  const auto record = std::find_if(allRec.begin(), allRec.end(), [&](auto& r) { return r.keyName == key; });
  return record == allRec.end() ? nullptr : &*record;
}

// Later than all others: the device's clock may have gone back, and the oldest pages go first.
DateTime PageFolder::now() const {
  DateTime time = engine::utcNow();
  for (const onePageFileRecord& record : allRec) time = std::max(time, record.lastAccessTime + TimeSpan(1));
  return time;
}

void PageFolder::touch(const std::string& key) {
  onePageFileRecord* record = find(key);
  if (!record) return;
  record->lastAccessTime = now();
  SaveMeta();
}

std::optional<std::string> PageFolder::read(const std::string& key) {
  Debug::Log(savePath, "|loading Page File:", key);
  const std::string file = GetFilePath(key);
  std::error_code failure;
  if (!fs::exists(file, failure)) return std::nullopt;
  std::string error;
  std::optional<std::string> json = LoadText(error, file);
  if (!json) discard(key);
  return json;
}

void PageFolder::discard(const std::string& key) {
  Debug::Log(savePath, "|loading Page File fail:", key);
  RemoveFile(GetFilePath(key));
}

void PageFolder::write(const std::string& key, std::string_view json) {
  if (maxSavedInstance == 0) return;
  SaveText(json, GetFilePath(key));
  const DateTime time = now();
  if (onePageFileRecord* record = find(key))
    record->createTime = time;
  else
    allRec.push_back({key, time, time});
  SaveMeta();
}

void PageFolder::trim() {
  if (maxSavedInstance < 0 || allRec.size() <= static_cast<size_t>(maxSavedInstance)) return;
  std::stable_sort(allRec.begin(), allRec.end(),
                   [](auto& a, auto& b) { return a.lastAccessTime < b.lastAccessTime; });
  const auto firstKept = allRec.end() - maxSavedInstance;
  for (auto record = allRec.begin(); record != firstKept; ++record) {
    RemoveFile(GetFilePath(record->keyName));
    Debug::Log("remover page file:", record->keyName);
  }
  allRec.erase(allRec.begin(), firstKept);
  SaveMeta();
}

void PageFolder::remove(const std::string& key) {
  if (find(key)) RemoveFile(GetFilePath(key));
  std::erase_if(allRec, [&](auto& record) { return record.keyName == key; });
  SaveMeta();
}

void PageFolder::removeAll() {
  for (const onePageFileRecord& record : allRec) RemoveFile(GetFilePath(record.keyName));
  allRec.clear();
  SaveMeta();
}

void PageFolder::LoadMeta() {
  const std::string file = metaFile();
  std::error_code failure;
  if (fs::exists(file, failure)) {
    const bool readable = engine::guarded(file, [&] {
      const Json meta = Json::parse(engine::readFile(file).value());
      for (const Json& record : meta["allRec"].items())
        allRec.push_back({record["keyName"].asText(), fromIsoText(record["createTime"].asText()),
                          fromIsoText(record["lastAccessTime"].asText())});
    });
    if (!readable) allRec.clear();
  }
  std::erase_if(allRec, [](auto& record) { return !isPageName(record.keyName); });
  if (fs::exists(savePath, failure)) engine::guarded(savePath, [&] { addUnlisted(); });
}

void PageFolder::addUnlisted() {
  std::set<std::string> listed;
  for (const onePageFileRecord& record : allRec) listed.insert(record.keyName);
  std::vector<onePageFileRecord> unlisted;
  for (const fs::directory_entry& file : fs::directory_iterator(savePath)) {
    const std::string name = file.path().filename();
    if (file.is_regular_file() && isPageName(name) && !listed.contains(name))
      unlisted.push_back({name, writtenAt(file), writtenAt(file)});
  }
  std::stable_sort(unlisted.begin(), unlisted.end(),
                   [](auto& a, auto& b) { return a.createTime < b.createTime; });
  std::move(unlisted.begin(), unlisted.end(), std::back_inserter(allRec));
}

void PageFolder::SaveMeta() {
  Json records = Json::array();
  for (const onePageFileRecord& record : allRec)
    records.push(Json::object({{"keyName", record.keyName},
                               {"createTime", toIsoText(record.createTime)},
                               {"lastAccessTime", toIsoText(record.lastAccessTime)}}));
  const std::string file = metaFile();
  const std::string list = Json::object({{"allRec", records}}).writePretty();
  const auto failure = engine::writeFile(file, list, 0600, engine::Flush::later);
  if (failure)
    engine::logError("The list of a page folder could not be written: " + file + ": " + failure.message());
}
