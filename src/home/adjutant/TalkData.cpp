/*
 * Keeps the adjutants' lines, sorted by adjutant and then by type, and picks those that suit the
 * moment. RowHandle takes one table row at a time and files it through GetMap; the query methods
 * start from the same GetMap and filter the list of one type. They return new lists of shared
 * rows, so a list that a caller holds outlives a Reset.
 */
#include "home/adjutant/TalkData.h"

#include "data/persist/CSVManager.h"
#include "data/store/ServerClock.h"
#include "engine/text/deviceTime.h"

#include <algorithm>
#include <iterator>

namespace {

template <class Condition>
TalkData::Lines those(const TalkData::Lines& lines, Condition condition) {
  TalkData::Lines chosen;
  std::copy_if(lines.begin(), lines.end(), std::back_inserter(chosen),
               [&](const TalkData::Row& line) { return condition(*line); });
  return chosen;
}

}  // namespace

void TalkData::follow() { CSVManager::Instance()->addReader<TalkData>("talk"); }

// Creates an adjutant's entry on first use, with an empty list for types 0 to 4, so a query for an
// unknown adjutant yields nothing instead of failing. The reference holds until Reset.
TalkData::ByType& TalkData::GetMap(int32_t AdjutantID) {
  const auto [lines, isNew] = m_DataMap.try_emplace(AdjutantID);
  if (isNew)
    for (int32_t type = NON_PLAY; type <= FUNCTION2; ++type) lines->second[type];
  return lines->second;
}

TalkData::Lines TalkData::GetOnTimeMsg(int32_t AdjutantID) {
  // The device's local time decides here, while GetOnDateMsg goes by the server's clock. Both
  // limits are exclusive: a line from 06:00 to 10:00 fits 06:01, but not 06:00 sharp.
  const engine::TimeSpan now = engine::localNow().timeOfDay();
  return those(GetMap(AdjutantID)[TIME], [=](const TalkDataCSV& line) {
    return line.TimeStart.timeOfDay() < now && now < line.TimeEnd.timeOfDay();
  });
}

TalkData::Lines TalkData::GetOnDateMsg(int32_t AdjutantID) {
  const engine::DateTime now = ServerClock::CurrentDateTime();
  return those(GetMap(AdjutantID)[DATE],
               [=](const TalkDataCSV& line) { return line.DayStart < now && now < line.DayEnd; });
}

TalkData::Lines TalkData::of(int32_t AdjutantID, FUNCTION_TYPE_1 occasion) {
  return those(GetMap(AdjutantID)[FUNCTION1],
               [=](const TalkDataCSV& line) { return line.FunctionType == occasion; });
}

TalkData::Lines TalkData::of(int32_t AdjutantID, FUNCTION_TYPE_2 occasion) {
  return those(GetMap(AdjutantID)[FUNCTION2],
               [=](const TalkDataCSV& line) { return line.FunctionType2 == static_cast<int32_t>(occasion); });
}

void TalkData::RowHandle(const MyDataTable& table) {
  TalkDataCSV line;
  table.Read("Name", line.Name);
  table.Read("AdjutantID", line.AdjutantID);
  table.Read("Type", line.Type);
  table.Read("DayStart", line.DayStart);
  table.Read("DayEnd", line.DayEnd);
  table.Read("TimeStart", line.TimeStart);
  table.Read("TimeEnd", line.TimeEnd);
  table.Read("FunctionType", line.FunctionType);
  table.Read("FunctionType2", line.FunctionType2);
  table.Read("TalkDes", line.TalkDes);
  table.Read("Animation", line.Animation);
  Lines& lines = GetMap(line.AdjutantID)[line.Type];
  lines.push_back(std::make_shared<const TalkDataCSV>(std::move(line)));
}
