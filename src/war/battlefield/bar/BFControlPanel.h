// The control bar: the player's four teams, and the buttons for the camera, the chat, his battles, the help
// pages and the way out. Whoever only looks at a war has no teams there and nobody to talk to.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

namespace engine {
class Button;
class Label;
class Sprite;
class TweenPosition;
}  // namespace engine
class BFTeamControlButton;

class BFControlPanel : public OnePerScene<BFControlPanel> {
 public:
  static inline Event<int32_t> teamSelectedEvent;  // slot, or -1 when none is selected any more

  Ref<engine::Sprite> spriteBarBG;
  Ref<engine::Button> buttonSwitchView, buttonRotateView, buttonZoom, buttonBack, buttonChatRoom,
      buttonReport, buttonHelp;
  Ref<engine::Label> labelUnReadedNum;
  Ref<engine::Sprite> spriteChatIcon;
  Ref<engine::TweenPosition> tweenTeamControl, tweenMainControl, tweenChatControl;  // in; reversed, out
  Ref<Object> setTeamContorl, setMainControl, setChatControl;
  std::vector<Ref<BFTeamControlButton>> teamButtons;  // that of slot N at N − 1

  void Init(bool preview);
  void SelectTeam(int32_t tIndex);
  void CancelTeamControl();  // no team is selected
  void ShowControlOption() { slide(true); }
  void HideControlOption() { slide(false); }  // while a stronghold's panel is open

  void onCreated() override;

 private:
  void slide(bool in) const;
  void OnTeamControlButtonClick(int32_t tIndex);
  void selectFirst();
  void UpdateChatLabel();
  void OnChatRoomClick();
  void OnChatRoomClosed();

  int32_t selectedIndex = -1;
};
