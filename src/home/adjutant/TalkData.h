// What the adjutants say, and when: the table "talk".
#pragma once

#include "data/persist/CSVHandlerBase.h"
#include "engine/text/DateTime.h"

#include <map>
#include <memory>
#include <vector>

struct TalkDataCSV {
  std::string Name;  // of the voice
  int32_t AdjutantID = 0, Type = 0;
  engine::DateTime DayStart, DayEnd;
  engine::DateTime TimeStart, TimeEnd;  // only the time of day counts
  int32_t FunctionType = 0, FunctionType2 = 0;
  std::string TalkDes;  // for the speech box
  std::string Des;
  std::string Animation;
};

class TalkData : public CSVHandlerBase<TalkData> {
 public:
  enum TYPE : int32_t { NON_PLAY, DATE, TIME, FUNCTION1, FUNCTION2 };
  enum FUNCTION_TYPE_1 : int32_t {
    NONE,
    EVENT,
    EXPEDITION,
    GIFT_BOX,
    MESSAGE,
    NATION_WAR_APPLICATION,
    NATION_WAR_PROCESS,
    NATION_WAR_WINING,
    NATION_WAR_LOSEING
  };
  enum class FUNCTION_TYPE_2 : int32_t { NONE, TOUCH, IDLE30, IDLE };

  using Row = std::shared_ptr<const TalkDataCSV>;
  using Lines = std::vector<Row>;
  using ByType = std::map<int32_t, Lines>;

  static void follow();  // the table, whenever it is read

  ByType& GetMap(int32_t AdjutantID);      // one without lines gets empty lists
  Lines GetOnTimeMsg(int32_t AdjutantID);  // for this time of day
  Lines GetOnDateMsg(int32_t AdjutantID);  // for these days
  Lines of(int32_t AdjutantID, FUNCTION_TYPE_1 occasion);
  Lines of(int32_t AdjutantID, FUNCTION_TYPE_2 occasion);
  void Reset() { m_DataMap.clear(); }

 protected:
  void RowHandle(const MyDataTable& table) override;

 private:
  std::map<int32_t, ByType> m_DataMap;
};
