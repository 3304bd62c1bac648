// The battlefield's question box: what a command costs, and with what it may be paid.
//
//   box->Show(text, "Repair", [](int32_t button) { ... }, "Cancel", nullptr);
//   box->ShowIcon(type, id, count, "Repair kit");  // more for the box that is shown
//   box->ShowButton3("Use item");
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <string>

namespace engine {
class Button;
class Grid;
class Label;
}  // namespace engine
class ButtonGiftItem;

class BFMessagePanel : public OnePerScene<BFMessagePanel> {
 public:
  Ref<engine::Label> labelContent, labelConfirm, labelCancel, IconLabel;
  Ref<engine::Button> buttonConfirm, buttonCancel, button3;
  Ref<engine::Grid> BtnsPar;
  Ref<Object> IconPar, IconGridPart;  // the icon's place, and all that comes with it

  void Show(const std::string& content, const std::string& lblConfirm,
            std::function<void(int32_t)> confirmCB,  // 0, or 1 for the third button
            const std::string& lblCancel, std::function<void()> cancelCB);
  void ShowIcon(int64_t type, int64_t id, int64_t count, const std::string& iconTitle);
  void ShowButton3(const std::string& Caption);

  void SetActive(bool b) { object().setActive(b); }

  void onCreated() override;

 private:
  void confirm(int32_t button);
  void showDetail();

  std::function<void(int32_t)> onConfirm;
  std::function<void()> onCancel;
  Ref<ButtonGiftItem> GIcon;
};
