// The box that asks a player something: a text and one to four buttons.
//
//   SimpleMessageBoxPanel::Create(question, SimpleMessageBoxPanel::OK_CANCEL)->setOKDo(this, &Shop::sell);
//
// It lies above all screens and waits until the boxes before it are answered. What is done for each answer is
// skipped once its owner is gone; `getOnXXDo` tells the answer as a key. Without an answer given, a button
// only closes the box.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/async/SelectiveLinkCallback.h"
#include "ui/panels/TopMessageBoxQueue.h"

#include <array>
#include <string>

namespace engine {
class Button;
class Label;
class Widget;
}  // namespace engine

class SimpleMessageBoxPanel : public Component, public TopMessageBoxQueue::TopMessageBox {
 public:
  enum MSGBOX_TYPE : int32_t { OK_ONLY, OK_CANCEL, THREE_BTN, FOUR_BTN };
  enum class Action_TYPE : int32_t { OK, CANCEL, THREE_BTN, FOUR_BTN };
  enum BUTTON_STYLE : int32_t { BLUE, RED };
  using Self = Ref<SimpleMessageBoxPanel>;

  Ref<engine::Button> ButtonOK, ButtonCancel, Button3, Button4;
  Ref<engine::Label> contentLabel;
  Maybe<engine::Widget> window;  // is made as large as text and buttons need
  static inline Self instance;   // the one being shown

  static Self Create(const std::string& content, MSGBOX_TYPE type);
  static Self Create(Object& parent, const std::string& content, MSGBOX_TYPE type);
  Self init(const std::string& content, MSGBOX_TYPE type);

  // What to do for an answer: an owner and what he does, as for an Event.
  template <class... Action>
  Self setOKDo(Action... action) {
    return setDo(Action_TYPE::OK, OwnedAction(std::move(action)...));
  }
  template <class... Action>
  Self setCancelDo(Action... action) {
    return setDo(Action_TYPE::CANCEL, OwnedAction(std::move(action)...));
  }
  template <class... Action>
  Self setbtn3Do(Action... action) {
    return setDo(Action_TYPE::THREE_BTN, OwnedAction(std::move(action)...));
  }
  template <class... Action>
  Self setbtnThreeDo(Action... action) {
    return setbtn3Do(std::move(action)...);
  }
  template <class... Action>
  Self setbtn4Do(Action... action) {
    return setDo(Action_TYPE::FOUR_BTN, OwnedAction(std::move(action)...));
  }
  template <class... Action>
  Self setbtnFourDo(Action... action) {
    return setbtn4Do(std::move(action)...);
  }

  Self setOKButtonText(const std::string& text) { return setText(ButtonOK, text); }
  Self setCancelButtonText(const std::string& text) { return setText(ButtonCancel, text); }
  Self setButton3Text(const std::string& text) { return setText(Button3, text); }
  Self setButton4Text(const std::string& text) { return setText(Button4, text); }

  Self setOKButtonStyle(BUTTON_STYLE style) { return setButtonSTYLE(style, ButtonOK), this; }
  Self setCancelButtonStyle(BUTTON_STYLE style) { return setButtonSTYLE(style, ButtonCancel), this; }
  Self setButton3ButtonStyle(BUTTON_STYLE style) { return setButtonSTYLE(style, Button3), this; }
  Self setButton4ButtonStyle(BUTTON_STYLE style) { return setButtonSTYLE(style, Button4), this; }
  static void setButtonSTYLE(BUTTON_STYLE sty, const Ref<engine::Button>& btn);

  SLCB<Action_TYPE> getOnXXDo() const { return onXXdo; }

  void SetActive(bool enDis) override;
  static void HidePanel();    // with its closing tweens
  static void DestroyThis();  // at once

  void onEnabled() override;
  void onFirstActive() override;
  void onStep() override;
  void onDestroyed() override;

 private:
  Self setDo(Action_TYPE answer, OwnedAction action);
  Self setText(const Ref<engine::Button>& button, const std::string& text);
  void press(Action_TYPE answer);
  void close();

  std::array<OwnedAction, 4> onDo;  // by Action_TYPE
  SLCB<Action_TYPE> onXXdo = SLCB<Action_TYPE>::make();
};
