/*
 * Turns the id lists of skill rows into vectors and keeps them by row id. The public getters
 * differ in the cache they pass, effects or statuses, whose member pointers tell the shared code
 * which two columns to read. A getter that has just an id looks up the row first. The first use by
 * row also subscribes cleanCache to the completion of new master data.
 */
#include "battle/combat/SkillCache.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "wire/master/skills.h"

#include <map>

namespace {

using Ids = std::vector<int32_t>;

// One kind of list: where a row has its first id, and the others.
struct CacheList {
  int32_t SkillDSData::*first;
  engine::Text SkillDSData::*others;
  const char *errName, *missing;
  std::map<int32_t, Ids> lists{};  // by the row's id
};
CacheList effects{&SkillDSData::EffectValue1, &SkillDSData::EffectValueList, "EffectValueList",
                  "EffectValue"};
CacheList statuses{&SkillDSData::CondStatus, &SkillDSData::CondStatusList, "CondStatusList", "CondStatus"};

// Puts the first id before the others and then drops zeros. A first id of 12 with the text
// "13|0|14" gives 12, 13, 14; duplicates stay.
Ids parsed(const SkillDSData& row, const CacheList& cache) {
  Ids ids{row.*cache.first};
  const std::string& others = row.*cache.others;
  if (!engine::trim(others).empty())
    for (const std::string& piece : engine::split(others, '|')) {
      const auto id = engine::toNumber<int32_t>(piece);
      if (!id)
        Debug::LogError("SkillCache:", cache.errName, " can not parse  val id:", piece, " in ", row.ID);
      // A piece that cannot be parsed is reported and becomes 0, which the erase below removes.
      ids.push_back(id.value_or(0));
    }
  std::erase(ids, 0);
  return ids;
}

const Ids& getSomeList(const SkillDSData& row, CacheList& cache) {
  // A static initialiser runs once, so the handler is added a single time; it empties both caches.
  static const bool follows = [] {
    MasterDataStore::dsDataCompletedEvent.add(+[](int64_t) { SkillCache::cleanCache(); });
    return true;
  }();
  const auto held = follows ? cache.lists.find(row.ID) : cache.lists.end();
  // References into a map survive later insertions, so a returned list stays valid until
  // cleanCache.
  return held != cache.lists.end() ? held->second : cache.lists[row.ID] = parsed(row, cache);
}

const Ids& getSomeList(int32_t skillID, CacheList& cache) {
  // Outlives the call, so an unknown skill can be answered with a reference to an empty list.
  static const Ids none;
  const auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID);
  if (!row) Debug::LogError("SkillCache:", cache.missing, " skill not found");
  return row ? getSomeList(*row, cache) : none;
}

}  // namespace

const Ids& SkillCache::getEffectValList(const SkillDSData& row) { return getSomeList(row, effects); }
const Ids& SkillCache::getEffectValList(int32_t skillID) { return getSomeList(skillID, effects); }
const Ids& SkillCache::getCondStatusList(const SkillDSData& row) { return getSomeList(row, statuses); }
const Ids& SkillCache::getCondStatusList(int32_t skillID) { return getSomeList(skillID, statuses); }

void SkillCache::cleanCache() {
  effects.lists.clear();
  statuses.lists.clear();
}
