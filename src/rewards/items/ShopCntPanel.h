// Asks for a count before something is bought, sold or built.
//
//   ShopCntPanel::Create()->setMin(1)->setMax(owned)->setdefInput("1")->setOkdo([](int64_t count) {
//     return sell(count);  // it closes once this has fired; without a continuation at once
//   });
#pragma once

#include "core/async/LinkCallBack.h"
#include "ui/panels/BaseUIPanel.h"

#include <functional>

namespace engine {
class Button;
class Label;
}  // namespace engine
class DraggableCountSelectInnerPanel;

class ShopCntPanel : public BaseUIPanel<ShopCntPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/EventBoss/ShopCntPanel";
  using Self = Ref<ShopCntPanel>;

  Ref<engine::Button> BackButton, buttonComfirm;
  Ref<engine::Label> TitleCaption;
  Ref<DraggableCountSelectInnerPanel> DragCnt;

  Self setTitle(const std::string& text);
  Self setOkBtnText(const std::string& text);
  Self setMin(int64_t count);
  Self setMax(int64_t count);
  Self setdefInput(const std::string& text);
  Self setOkdo(std::function<LCB(int64_t count)> action);
  std::function<void()> onCanceldo;

  int64_t getValue() const;  // 0 for what is no number
  void setValue(int64_t count);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onOKClick();
  void onBackClick();

  std::function<LCB(int64_t)> onOKdo;
};
