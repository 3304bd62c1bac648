/*
 * Keeps the tour's text boxes by id and turns a position number into coordinates. Rows are shared
 * and constant, so whoever holds one keeps it even after Reset.
 */
#include "tutorial/TutorialData.h"

#include "core/Debug.h"

engine::Vec3 TutorialDataCSV::GetDesPos(int32_t pos) {
  constexpr engine::Vec3 places[] = {{260, 200, 0}, {260, 0, 0}, {260, -150, 0},
                                     {0, 200, 0},   {0, 0, 0},   {0, -150, 0}};
  // Counts from 1: 6 gives {0, -150, 0}, while 0 or 7 falls back to {260, 0, 0}.
  return pos >= 1 && pos <= 6 ? places[pos - 1] : places[1];
}

TutorialData::Row TutorialData::GetTutorialgCSV(uint32_t id) const {
  const auto found = m_TutorialDataMap.find(id);
  return found == m_TutorialDataMap.end() ? nullptr : found->second;
}

void TutorialData::RowHandle(const MyDataTable& table) {
  TutorialDataCSV row;
  table.Read("ID", row.id);
  table.Read("POS", row.Pos);
  table.Read("ICON", row.icon);
  table.Read("NAME", row.name);
  table.Read("DES", row.des);
  if (row.id == 0) return;  // a blank line
  const uint32_t id = row.id;
  // The first row with an id stays; a later one is dropped and logged.
  if (!m_TutorialDataMap.emplace(id, std::make_shared<const TutorialDataCSV>(std::move(row))).second)
    Debug::LogError("newbie_des has two rows for ", id);
}
