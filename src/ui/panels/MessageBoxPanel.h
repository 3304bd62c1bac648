// The box for errors and confirmations: a title, a text, and one or two buttons. ScreenManager makes it, and
// shows one at a time; boxes of players' choices are SimpleMessageBoxPanels.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/prelude.h"

namespace engine {
class Button;
class Label;
class TweenScale;
class Widget;
}  // namespace engine

class MessageBoxPanel : public Component {
 public:
  Ref<engine::Label> titleLabel, contentLabel, confirmLabel, cancelLabel;
  Ref<engine::TweenScale> scaleTweener;  // in; backwards, it closes the box
  Ref<engine::Widget> spriteBG;
  Ref<engine::Button> ButtonConfirm, ButtonCancel;
  static inline Ref<MessageBoxPanel> instance;  // the one being shown

  static Ref<MessageBoxPanel> Create(Object& parent, const std::string& title, const std::string& content,
                                     const std::string& lblConfirm, OwnedAction confirmCB,
                                     const std::string& lblCancel, OwnedAction cancelCB);
  static Ref<MessageBoxPanel> Create(Object& parent, const std::string& title, const std::string& content,
                                     const std::string& lblConfirm, OwnedAction confirmCB);
  // With the usual captions.
  static Ref<MessageBoxPanel> Create(Object& parent, const std::string& title, const std::string& content,
                                     OwnedAction confirmCB, OwnedAction cancelCB);
  static Ref<MessageBoxPanel> Create(Object& parent, const std::string& title, const std::string& content,
                                     OwnedAction confirmCB);

  void showMessageBox();
  static void HidePanel();
  void OnExitClick() { close(); }

  void onEnabled() override;
  void onFirstActive() override;

 private:
  static constexpr int32_t BG_HEIGHT_OFFSET = 168;  // title and buttons

  void close();
  void onScaled();
};
