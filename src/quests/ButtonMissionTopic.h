// A chapter in the quest hub: its picture, how long it is still open, and the campaign that runs on it. Raids
// have chapters, too, and a screen of their own.
#pragma once

#include "engine/text/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "rules/MissionCommon.h"
#include "ui/panels/BaseCreatable.h"

struct EventChapterDS;

class ButtonMissionTopic : public BaseCreatable<ButtonMissionTopic> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/Button Mission Topic";

  Ref<engine::Label> TilteLabel, TimeLabel, eventName;
  Ref<engine::Picture> Icon;
  Ref<Object> eventObj, eventUP;

  Ptr<QuestChapterDSData> m_data;  // it shows one of them
  Ptr<EventChapterDS> m_data_event;

  void init(const Ptr<QuestChapterDSData>& data);
  void init(const Ptr<EventChapterDS>& data);
  void OnClick() const;

  void onFirstActive() override;
  void onFixedStep() override;

 private:
  void setdetail(const std::string& title, const std::string& picture);
  void setAsTime(MissionCommon::TimeType TimeType, int64_t endtime);
  void showTime() const;

  engine::DateTime endTime;  // the device's local time
  bool isWeekly = false;
};
