/*
 * Files trace entries by id in four logs and tells listeners of each one. Local calls and server
 * lines both end in addLog, which is where unread entries are dropped. A server line's time is
 * moved to the device's clock and gets the last three digits of its UID as milliseconds, so UID
 * 12345 adds 0.345 seconds.
 */
#include "battle/sync/dev/BattleTracer.h"

#include "battle/units/Unit.h"
#include "battle/units/UnitAI.h"
#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "net/NetworkManager.h"
#include "wire/battle/replays.h"
#include "wire/master/enemies.h"

BattleTracer::logins::logins(int32_t pid, int32_t uid, std::string pmsg)
    : id(pid), unitID(uid), msg(std::move(pmsg)), logTime(engine::localNow()) {}

// Its number tells lines of the same second apart.
BattleTracer::logins::logins(const LogBattleD& line)
    : isServer(true),
      id(static_cast<int32_t>(line.ID)),
      unitID(line.unitID),
      msg(std::to_string(line.target) + "|" + line.msg),
      logTime(DataManager::getServerTime(line.create_time) +
              engine::TimeSpan::fromSeconds(static_cast<double>(line.UID % 1000) / 1000)) {}

void BattleTracer::onCreated() { NetworkManager::battleLogEvent.add(this, &BattleTracer::addServerLog); }

void BattleTracer::Clear() {
  for (Log* log : {&SkillLog, &StatusLog, &SkillGetTargetLog}) log->clear();
  // Null makes readers fetch everything again, as the entries they show may be gone.
  OnLogUpdate(nullptr);
}

void BattleTracer::addSkillLog(int32_t id, int32_t unitid, const std::string& msg) {
  addLog(std::make_shared<logins>(id, unitid, msg), SkillLog);
}
void BattleTracer::addSkillGetTargetLog(int32_t id, int32_t unitid, const std::string& msg) {
  addLog(std::make_shared<logins>(id, unitid, msg), SkillGetTargetLog);
}
void BattleTracer::addStatusLog(int32_t id, int32_t unitid, const std::string& msg) {
  addLog(std::make_shared<logins>(id, unitid, msg), StatusLog);
}
void BattleTracer::addAILog(int32_t id, int32_t unitid, const std::string& msg) {
  addLog(std::make_shared<logins>(id, unitid, msg), AILog);
}
void BattleTracer::addAILog(const UnitAI* aisrc, const Unit* src, const Unit* tar, const std::string& msg) {
  // A missing AI or source unit is filed as 0. A target goes in front of the text: unit 7 gives
  // "7|" and then the message.
  addAILog(aisrc && aisrc->DsData() ? aisrc->DsData()->ID : 0, src ? src->uid : 0,
           tar ? std::to_string(tar->uid) + "|" + msg : msg);
}

void BattleTracer::addLog(const Entry& entry, Log& log) {
  if (!isRead()) return;
  // The first entry of an id creates its list. The entry is filed before the event fires, so a
  // listener that reads the log finds it there.
  log[entry->id].push_back(entry);
  OnLogUpdate(entry);
}

void BattleTracer::addServerLog(Ptr<ResponseBattleDLog> reply) {
  if (!reply) return;
  // Server lines all go to the skill log, with their group as the id.
  for (const auto& line : reply->addList) addLog(std::make_shared<logins>(*line), SkillLog);
}
