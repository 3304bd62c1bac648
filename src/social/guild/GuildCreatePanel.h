// The form on which a player founds a guild.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class GuildCreatePanel : public BaseUIPanel<GuildCreatePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/Create Guild Panel";

  Ref<engine::Label> TitleCaption, TitleCaption2, DescCaption;
  Ref<engine::TextInput> nameInput, descInput;
  Ref<engine::Button> PublicButton, PermissionButton, ConfirmButton, BackButton;

  bool isPublic = true, isPermission = false;  // everybody finds it; applicants need approval

  std::vector<std::string> vaildInfo()
      const;  // what is wrong, as a text's key and its values; or an empty one

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void showSwitches();
  void confirm();
  void onRequestReply(int64_t kind, int64_t result, int64_t account);

  Asking founding;
};
