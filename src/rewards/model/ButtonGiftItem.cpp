/*
 * Fills a reward's icon and puts marks on it. SetIcon goes through GiftRelatedStaticFunc, which
 * finds the look of the reward and comes back to show; that wipes the icon with setNull, sets
 * frame, letters and marks, and then asks for the picture, which may come later. Marks therefore
 * have to be set after the icon is filled. The reward kept in gData is what a long press opens.
 */
#include "rewards/model/ButtonGiftItem.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rewards/model/rewardDetails.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/buttons/CheckBoxs.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/panels/screens.h"
#include "ui/widgets/marks.h"

COMPONENT(ButtonGiftItem, spricon, rankSprite, newSprite, loadingSprite, Dimer, BG1, PrintIcon, ReformIcon,
          GetIcon, DemoIconOn, DemoIconOff, ReinSprite, PilotTypeSprite, LvSprite, textureIcon, typeLabel,
          CountLabel, ExCountLabel, ExGo, GlowBg, DemoIcon)

namespace {

// Parts that a template leaves out are null and are passed over here, so callers need no test of
// their own. The overload below does the same for components, by way of their object.
void setActive(const Ref<Object>& part, bool isShown) {
  if (part) part->setActive(isShown);
}
template <class T>
void setActive(const Ref<T>& part, bool isShown) {
  if (part) part->object().setActive(isShown);
}

}  // namespace

Ref<ButtonGiftItem> ButtonGiftItem::create(Object& parent, float size) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  made->setLocalScale(engine::Vec3(size));
  made->setLocalPosition({0, 0, 0});
  return GetOrAddComponent<ButtonGiftItem>(*made);
}

void ButtonGiftItem::onFirstActive() {
  // The handlers look up onClickCB and onLongPressCB when they fire, so a screen may set or
  // replace them long after the icon was made. A template without a button or a long press just
  // gets no handler.
  if (const auto button = component<engine::Button>())
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this] {
      if (onClickCB) onClickCB();
    });
  if (const auto hold = component<LongPressDetection>())
    hold->OnLongPress.add(this, [this] {
      if (onLongPressCB) onLongPressCB();
    });
}

// --- content ---

std::string ButtonGiftItem::SetIcon(int64_t type, int64_t id, int64_t count, bool showcount, bool robotIcon) {
  return GiftRelatedStaticFunc::universial_setGiftIcon(type, id, count, this, showcount, showcount,
                                                       robotIcon);
}

void ButtonGiftItem::show(const RewardLook& look, const TICU& reward) {
  // Has to come first: it also resets gData and hides the marks, so whatever was set before it
  // would be lost.
  setNull();
  gData = reward;
  setBG1(look.frame);
  showSprite(rankSprite, look.letters);
  showSprite(PrintIcon, look.blueprintMark);
  setReformIcon(look.reform);
  showLoading(look.isKnown);  // a stand-in may have no picture
  if (!textureIcon) return;
  textureIcon->part = look.square;
  PictureSlot::of(textureIcon)->show([&](const PictureSlot::Answer& answer) {
    look.picture(
        [self = Ref<ButtonGiftItem>(this), answer, name = look.pictureName](engine::TexturePtr picture) {
          // The picture may come when the icon is already gone, hence the test of self. An
          // accepted answer without a picture leaves the loading sprite as it is, but onSetImgCB
          // still gets the name.
          if (!answer(picture) || !self) return;
          if (picture) self->showLoading(false);
          if (self->onSetImgCB) self->onSetImgCB(name);
        });
  });
}

void ButtonGiftItem::setNull() {
  // A picture still on its way is dropped before the rest is emptied, or it could land on the
  // cleared icon. The frame in BG1 is not reset here; show puts a new one over it.
  stopAsynNextUpdate();
  for (const auto& mark : {spricon, rankSprite}) showSprite(mark, "");
  for (const auto& mark :
       {Dimer, newSprite, PrintIcon, ReformIcon, GetIcon, ReinSprite, PilotTypeSprite, LvSprite})
    setActive(mark, false);
  for (const auto& part : {ExGo, GlowBg, DemoIcon}) setActive(part, false);
  for (const auto& label : {typeLabel, CountLabel, ExCountLabel})
    if (label) label->text = "";
  setActive(CountLabel, false);
  showLoading(false);
  gData.reset();
}

void ButtonGiftItem::stopAsynNextUpdate() {
  if (textureIcon) PictureSlot::of(textureIcon)->clear();
}

void ButtonGiftItem::showLoading(bool isLoading) { setActive(loadingSprite, isLoading); }

// --- marks ---

void ButtonGiftItem::setCount(int32_t cnt, int32_t type, bool force) {
  // Returning early leaves the label untouched, and only setNull hides an older count. For a type
  // below Cash, 1 shows nothing and 5 gives " x 5"; from Cash on, even 1 gives " x 1".
  if (!CountLabel || (cnt < 2 && type < GiftRelatedStaticFunc::Cash && !force)) return;
  CountLabel->text = " x " + std::to_string(cnt);
  CountLabel->object().setActive(true);
}

void ButtonGiftItem::setBG1(int32_t rare) {
  // Unlike the other marks, a rarity without a sprite does not hide the frame: the present one
  // stays.
  if (const std::string frame = spriteOf(Common::RareFrame, rare); !frame.empty()) setBG1(frame);
}

void ButtonGiftItem::setBG1(const std::string& sprName) {
  if (BG1) BG1->sprite = sprName;
  // The button keeps a sprite of its own for its normal state, so it is given the same one to
  // agree with BG1.
  if (const auto button = component<engine::Button>()) button->normalSprite = sprName;
}

void ButtonGiftItem::setRankSprite(int32_t rare) { showSprite(rankSprite, spriteOf(Common::RareText, rare)); }
void ButtonGiftItem::setReformIcon(int32_t reform) {
  showSprite(ReformIcon, spriteOf(Common::Reform, reform));
}
void ButtonGiftItem::setRein(int32_t rein) { showSprite(ReinSprite, spriteOf(Common::ReinNum, rein)); }
void ButtonGiftItem::setPilotType(int32_t pType) {
  showSprite(PilotTypeSprite, spriteOf(Common::GrowIcon, pType));
}

Ref<ButtonGiftItem> ButtonGiftItem::setLv(int32_t lv, int32_t lvMax) {
  // The first step has no mark, and this is tested before the maximum, so 1 of 1 shows nothing.
  // With a maximum of 10, 5 gives "UI_Plus4" and 10 gives "UI_Max".
  showSprite(LvSprite, lv <= 1 ? "" : lv >= lvMax ? "UI_Max" : "UI_Plus" + std::to_string(lv - 1));
  return this;
}

void ButtonGiftItem::setExLabel(int64_t val, int64_t max) {
  setActive(ExGo, true);
  if (ExCountLabel)
    ExCountLabel->text = Localize::Get(val < 1 || val < max ? "[20638]" : "[20637]", val, max);
}

Ref<ButtonGiftItem> ButtonGiftItem::setGlow(bool onoff) {
  setActive(GlowBg, onoff);
  return this;
}

Ref<ButtonGiftItem> ButtonGiftItem::setDemoIcon(const std::string& onSpr, const std::string& offSpr,
                                                bool show) {
  // Needs all three parts; if one is missing, nothing changes, not even whether the icon is shown.
  if (!DemoIcon || !DemoIconOn || !DemoIconOff) return this;
  DemoIconOn->sprite = onSpr;
  DemoIconOff->sprite = offSpr;
  DemoIcon->setActive(show);
  return this;
}

Ref<ButtonGiftItem> ButtonGiftItem::setDemoIconEnable(bool endis) {
  if (DemoIcon) GetOrAddComponent<ButtonEnDisable>(*DemoIcon)->setEnable(endis);
  return this;
}

Ref<ButtonGiftItem> ButtonGiftItem::setCheckable(bool cable) {
  // Looked up before one may be added, so switching off removes only a box that was there already.
  // The status itself lives in ButtonEnDisable and outlasts the box.
  const auto held = component<CheckBoxs>();
  if (cable) GetOrAddComponent<CheckBoxs>(*this)->displayOnly = true;
  if (!cable && held) held->destroy();
  return this;
}

void ButtonGiftItem::setCheckStatus(bool onoff) {
  GetOrAddComponent<ButtonEnDisable>(*this)->setEnable(onoff);
}

bool ButtonGiftItem::getCheckStatus() const {
  const auto look = component<ButtonEnDisable>();
  // An icon whose status was never set has no such component and counts as checked.
  return !look || look->lastEnableSetting;
}

void ButtonGiftItem::setGet(bool onOff) { setActive(GetIcon, onOff); }

void ButtonGiftItem::FixFixScale() {
  // Undoes the icon's own scale: at 0.5 the letters get 2, and the product is 1 again. The scale
  // must not be 0.
  if (rankSprite) rankSprite->object().setLocalScale(1.0f / object().localScale());
}

// --- showing off ---

void ButtonGiftItem::PlayGetAnimation() {
  // Remembers only the children that are active now, so that the reveal does not switch on marks
  // that were hidden. The flash is made after this, or it would be hidden along with them.
  std::vector<Ref<Object>> hidden;
  for (size_t i = 0; i < object().childCount(); ++i)
    if (object().child(i).isActiveSelf()) hidden.emplace_back(&object().child(i));
  for (const auto& part : hidden) part->setActive(false);
  const Ref<Object> flash =
      engine::Engine::get().templates.instantiate("prefabs/SmallCover/ButtonAppearEffect", &object());
  HelpDelayer::Instance()->SafeDelayDo(flash, 1.2f, [flash, hidden] {
    for (const auto& part : hidden) setActive(part, true);
    flash->destroy();
  });
}

void ButtonGiftItem::CommonLongPressAction(Object& parent, const std::function<void()>& onBegin,
                                           std::function<void()> onEnd, std::function<void()> OnChangePanel,
                                           bool noChangePanel) {
  // An empty icon has nothing to explain. Here, as when no detail screen opens, none of the
  // callbacks is run.
  if (!gData) return;
  const auto detail = openRewardDetail(parent, *gData, std::move(OnChangePanel), noChangePanel);
  if (!detail) return;
  // The way back is registered before onBegin runs, so onEnd is in place whatever onBegin does.
  screens::returnTo(detail, std::move(onEnd));
  if (onBegin) onBegin();
}
