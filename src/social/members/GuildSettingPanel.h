// The page on which officers change the guild's texts and whom it takes, all at once. What differs from the
// guild is sent one after the other, each when the one before has been answered.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"

#include <deque>

struct RequestGuildAction;

class GuildSettingPanel : public Component {
 public:
  static inline Ref<GuildSettingPanel> instance;

  Ref<engine::Label> AnnonucementCaption, DescriptionCaption;
  Ref<engine::TextInput> AnnonucementInput, descInput;
  Ref<engine::Button> PublicButton, PermissionButton;  // with a lamp each
  Ref<engine::Button> ConfirmButton;

  void init();        // shows the guild as it is
  bool triggerApi();  // sends the next change; false when none is left

  void onEnabled() override { init(); }
  void onFirstActive() override;

 private:
  void showLights() const;
  void confirm();
  void onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t acctID);

  bool isPublic = true, isPermission = false;  // as the player wants it; the latter: officers approve
  std::string errmsg;                          // what was refused
  std::deque<std::function<Ptr<RequestGuildAction>()>> pending_ActionList;
  Asking asking;
};
