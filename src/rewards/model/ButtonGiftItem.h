// The icon of a reward: a framed picture with the letters of its grade, a count and marks. Screens place it
// everywhere.
//
//   const auto icon = ButtonGiftItem::create(*place, 0.75f);
//   icon->SetIcon(GiftRelatedStaticFunc::StackItem, quest->KeyItemID, 1, false, false);
//
// Filling it forgets what it showed before, marks included. A template may leave out any of its parts.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rules/TICU.h"

#include <functional>
#include <optional>

struct RewardLook;

class ButtonGiftItem : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Gift/Button Item";

  Ref<engine::Sprite> spricon, rankSprite, newSprite, loadingSprite, Dimer, BG1, PrintIcon, ReformIcon,
      GetIcon;
  Ref<engine::Sprite> DemoIconOn, DemoIconOff, ReinSprite, PilotTypeSprite, LvSprite;
  Ref<engine::Picture> textureIcon;
  Ref<engine::Label> typeLabel, CountLabel, ExCountLabel;
  Ref<Object> ExGo, GlowBg, DemoIcon;

  std::function<void()> onClickCB, onLongPressCB;
  std::function<void(const std::string& name)> onSetImgCB;  // the answer for a picture has come

  static Ref<ButtonGiftItem> create(Object& parent, float size);

  // Content. What is shown now stands in `gData`.
  std::string SetIcon(int64_t type, int64_t id, int64_t count, bool showcount,
                      bool robotIcon);  // returns the name
  void show(const RewardLook& look, const TICU& reward);
  void setNull();
  void setGdata(int64_t type, int64_t id, int64_t count, int64_t uid = 0) {
    gData = TICU(type, id, count, uid);
  }
  std::optional<TICU> gData;

  // Marks. Numbers without a sprite hide them.
  void setCount(int32_t cnt, int32_t type, bool force);  // of one thing only with `force`; currencies always
  void setBG1(int32_t rare);
  void setBG1(const std::string& sprName);
  void setRankSprite(int32_t rare);
  void setReformIcon(int32_t reform);
  void setRein(int32_t rein);
  void setPilotType(int32_t pType);
  Ref<ButtonGiftItem> setLv(int32_t lv, int32_t lvMax);
  void setExLabel(int64_t val, int64_t max);  // how many of how many
  Ref<ButtonGiftItem> setGlow(bool onoff);
  Ref<ButtonGiftItem> setDemoIcon(const std::string& onSpr, const std::string& offSpr, bool show);
  Ref<ButtonGiftItem> setDemoIconEnable(bool endis);
  Ref<ButtonGiftItem> setCheckable(bool cable);
  void setCheckStatus(bool onoff);
  bool getCheckStatus() const;
  void setGet(bool onOff);
  void FixFixScale();  // letters keep their size on an icon that is scaled

  // Covers what is shown with a flash, and reveals it 1.2 s later.
  void PlayGetAnimation();

  // What a hold is for: all about the reward, in the screen for its kind, below that parent. `onBegin` runs
  // once that is there, `onEnd` when it has closed, and `OnChangePanel` when it leads the player elsewhere,
  // which `noChangePanel` forbids. Currencies have no such screen.
  void CommonLongPressAction(Object& parent, const std::function<void()>& onBegin,
                             std::function<void()> onEnd, std::function<void()> OnChangePanel,
                             bool noChangePanel);

  void stopAsynNextUpdate();  // whatever picture is still on its way

  void onFirstActive() override;

 private:
  void showLoading(bool isLoading);
};
