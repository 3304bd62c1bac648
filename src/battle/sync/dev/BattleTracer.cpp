#include "battle/sync/dev/BattleTracer.h"

void BattleTracer::addAILog(const UnitAI*, const Unit*, const Unit*, const std::string&) {}
void BattleTracer::Clear() {}
