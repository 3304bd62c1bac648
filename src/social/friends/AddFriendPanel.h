// Looks for a player by his friend id, and shows the player's own for others to look for.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

struct FriendDetails;

class AddFriendPanel : public BaseUIPanel<AddFriendPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/Add Friend Panel";

  Ref<engine::Label> titleLabel, yourIDLabel, ownIDLabel;
  Ref<engine::TextInput> yourIDInput, searchIDInput;
  Ref<engine::Button> ButtonSearch, ButtonClose, ButtonBack, ButtonCopy;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void showOwnID();
  void onSearchClick();
  void onSearched(const List<FriendDetails>& found);

  Asking asking;
};
