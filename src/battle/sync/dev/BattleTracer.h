// Where the battle's AI tells developers what it weighs.
#pragma once

#include "core/async/Singleton.h"

#include <string>

class Unit;
class UnitAI;

class BattleTracer : public Singleton<BattleTracer> {
 public:
  void addAILog(const UnitAI* aisrc, const Unit* src, const Unit* tar, const std::string& msg);
  void Clear();
};
