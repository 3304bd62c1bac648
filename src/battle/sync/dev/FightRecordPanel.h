// For developers: a typed command starts a battle on the server, or shows a stored one again.
//
//   sb 1 9001 0 0 0 100   a team against a battle of the master data, whose enemies have so many percent of
//                         their HP; the others are a helper's account, an event and the level of its boss
//   scb 12 1 -1 -1        a copy of a battle, up to a turn and a step
//   12                    the replay of a battle
//   12|3                  with the HP of unit 3 in the log
#pragma once

#include "battle/sync/ReplayCall.h"
#include "ui/panels/AccountScreen.h"

#include <string_view>

class FightRecordPanel : public AccountScreen<FightRecordPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Main Menu/Fight Record Panel";

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonChange, ButtonClose;
  Ref<engine::TextInput> NmaeInput;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onSettingClick();
  bool startTest(std::string_view command);
  bool startCopy(std::string_view command);
  void replay(std::string_view command);
  template <class Request>
  void start(const std::string& function, const Request& request);
  void onStarted(const std::string&);

  Asking starting;
  ReplayCall replays{[] {}};
};
