// The base of the account's small screens: each closes for good.
#pragma once

#include "core/texts/Localize.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/BaseUIPanel.h"

template <class T>
class AccountScreen : public BaseUIPanel<T> {
 public:
  static void HidePanel() { BaseUIPanel<T>::RemovePanel(); }

 protected:
  static void caption(const Ref<engine::Label>& label, const char* key) { label->text = Localize::Get(key); }
  static void caption(const Ref<engine::Button>& button, const char* key) {
    caption(button->componentInChildren<engine::Label>(true), key);
  }
  static void caption(const Ref<engine::TextInput>& input, const char* key) {  // while it is empty
    input->hint = Localize::Get(key);
    input->text = std::string(*input->text);  // shows it
  }
};
