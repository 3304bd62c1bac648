// What the guide says at home: the table "newbie_des", a text box for each step of the tour.
#pragma once

#include "data/persist/CSVHandlerBase.h"
#include "engine/math/vector.h"

#include <map>
#include <memory>

struct TutorialDataCSV {
  uint32_t id = 0;
  int32_t Pos = 0;
  std::string icon;  // the speaker's portrait
  std::string name, des;

  static engine::Vec3 GetDesPos(int32_t pos);  // where the text box stands
};

class TutorialData : public CSVHandlerBase<TutorialData> {
 public:
  using Row = std::shared_ptr<const TutorialDataCSV>;
  using ById = std::map<uint32_t, Row>;

  Row GetTutorialgCSV(uint32_t id) const;  // null when there is none
  const ById& GetTutorialDataMap() const { return m_TutorialDataMap; }
  void Reset() { m_TutorialDataMap.clear(); }

 protected:
  void RowHandle(const MyDataTable& table) override;

 private:
  ById m_TutorialDataMap;
};
