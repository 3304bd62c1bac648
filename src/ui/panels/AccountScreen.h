// The base of the account's small screens: each closes for good.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/captions.h"

template <class T>
class AccountScreen : public BaseUIPanel<T> {
 public:
  static void HidePanel() { BaseUIPanel<T>::RemovePanel(); }
};
