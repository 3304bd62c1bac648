// A box with a line to type: for the names of teams and robots.
//
//   auto box = SimpleInputBox::Create();
//   box->setTitle(Localize::Get("[20700]"))->setName(team->name)->setOnChangeNameDo(this,
//   &TeamPanel::rename);
//
// It lies above all screens and waits its turn among the other boxes.
#pragma once

#include "ui/panels/BaseUIPanel.h"
#include "ui/panels/TopMessageBoxQueue.h"

namespace engine {
class Button;
class Label;
class TextInput;
}  // namespace engine

class SimpleInputBox : public BaseUIPanel<SimpleInputBox>, public TopMessageBoxQueue::TopMessageBox {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Simple InputBox Panel";
  using Self = Ref<SimpleInputBox>;

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonChange, ButtonClose;
  Ref<engine::TextInput> NmaeInput;

  static Self Create();
  Self setTitle(const std::string& text);
  Self setName(const std::string& text);         // what stands there at first
  Self setDisplayWord(const std::string& text);  // the hint while nothing does
  Self setButtonLabel(const std::string& text);
  // An owner and what he does with the text, as it was typed.
  template <class... Handler>
  Self setOnChangeNameDo(Handler... handler) {
    retCB.clear();
    retCB.add(std::move(handler)...);
    return this;
  }

  void SetActive(bool shown) override;

  void OninitDo() override;
  void onFirstActive() override;
  void onDestroyed() override;

 private:
  void close();

  Event<std::string> retCB;
};
