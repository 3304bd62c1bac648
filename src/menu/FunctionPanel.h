// The menu behind the main menu's function button: the ways that are less often gone.
//
// Which there are depends on the edition, and on whether the server is of the client's version.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"

#include <array>

class FunctionPanel : public Component {
 public:
  static inline Ref<FunctionPanel> instance;

  // Named after what they once held; the entries fill them in this order.
  Ref<engine::Button> ButtonCollection, ButtonFriend, ButtonItem, ButtonMail, ButtonGPS, ButtonBattle;
  Ref<engine::Button> ButtonAchievement, ButtonEntrust, ButtonSetting, ButtonNovel, ButtonLogout, ButtonEmail;
  Ref<engine::Tweener> PositionTweener;
  Ref<engine::Label> MenuLabel;
  Ref<engine::Button> ButtonClose;

  // For developers: templates bind the operations below to them.
  Maybe<engine::Button> ButtonCheat, ButtonBGM;
  Maybe<engine::TextInput> BGMLabel;  // the music's name
  void onCheatClick();
  void onBGMClick();
  static Task GoToNovelScene();

  static Ref<FunctionPanel> Create(Object& parent);  // the open one, if there is one
  static void HidePanel();

  void onFirstActive() override;
  void onDestroyed() override;

 private:
  struct FunctionButton {
    const char* sprName;
    const char* ShowName;
    void (*HandleFn)();
    bool enable = true;
  };
  static const std::array<FunctionButton, 12> NormalBtnList;
  static bool isThere(size_t entry);

  std::array<Ref<engine::Button>, 12> btnList() const;
  void Init();
  void fill(engine::Button& button, const FunctionButton& entry);
};
