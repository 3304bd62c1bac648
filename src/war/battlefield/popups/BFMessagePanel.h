// The battlefield's question box: what a command costs, and with what it may be paid.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <string>

class ButtonGiftItem;
class FadingPanel;
namespace engine {
class Button;
class Grid;
class Label;
class Sprite;
}  // namespace engine

class BFMessagePanel : public OnePerScene<BFMessagePanel> {
 public:
  // With two buttons, in place of what it asked before.
  void Show(const std::string& content, const std::string& lblConfirm,
            std::function<void(int32_t)> confirmCB,  // 0, or 1 for the third button
            const std::string& lblCancel, std::function<void()> cancelCB);
  // More for the box that is shown.
  void ShowIcon(int64_t type, int64_t id, int64_t count, const std::string& iconTitle);
  void ShowButton3(const std::string& Caption);

  Ref<engine::Label> labelContent, IconLabel;
  Ref<engine::Button> buttonConfirm, buttonCancel, button3;
  Ref<engine::Grid> BtnsPar;
  Ref<engine::Sprite> window;
  Ref<Object> IconGridPart, IconPar;
  Ref<FadingPanel> fading;

  void onCreated() override;

 private:
  void answer(int32_t button);
  void cancel();

  std::function<void(int32_t)> onConfirm;
  std::function<void()> onCancel;
  Ref<ButtonGiftItem> GIcon;  // made when first shown
};
