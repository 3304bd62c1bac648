// Where developers see what battles decide: the AI reports what it weighs, the server sends lines of its log.
//
// Entries are filed only while somebody reads them, or a long evening would fill the memory.
#pragma once

#include "core/async/Singleton.h"
#include "engine/core/OrderedMap.h"
#include "engine/text/DateTime.h"

#include <memory>
#include <string>
#include <vector>

class Unit;
class UnitAI;
struct LogBattleD;
struct ResponseBattleDLog;

class BattleTracer : public Singleton<BattleTracer> {
 public:
  struct logins {
    logins(int32_t pid, int32_t uid, std::string pmsg);
    explicit logins(const LogBattleD& line);

    bool isServer = false;
    int32_t id;      // of the skill, the status or the AI; of a server's line its group
    int32_t unitID;  // 0: none
    std::string msg;
    engine::DateTime logTime;  // on this device's clock
  };
  using Entry = std::shared_ptr<const logins>;
  using Log = engine::OrderedMap<int32_t, std::vector<Entry>>;  // by id
  Log SkillLog, SkillGetTargetLog, StatusLog, AILog;
  Event<Entry> OnLogUpdate;  // null: all has changed

  void Clear();  // the AI's stays
  void addSkillLog(int32_t id, int32_t unitid, const std::string& msg);
  void addSkillGetTargetLog(int32_t id, int32_t unitid, const std::string& msg);
  void addStatusLog(int32_t id, int32_t unitid, const std::string& msg);
  void addAILog(int32_t id, int32_t unitid, const std::string& msg);
  void addAILog(const UnitAI* aisrc, const Unit* src, const Unit* tar, const std::string& msg);
  void addServerLog(Ptr<ResponseBattleDLog> reply);
  void addLog(const Entry& entry, Log& log);
  bool isRead() const { return !OnLogUpdate.empty(); }

  void onCreated() override;
};
