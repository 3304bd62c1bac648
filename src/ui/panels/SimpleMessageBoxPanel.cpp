/*
 * Shows a question with up to four buttons and runs the action stored for the one pressed. Create
 * enters the box into TopMessageBoxQueue before init fills it, so a box that has to wait is
 * already inactive by then. A press closes the box, runs its entry in onDo and then triggers
 * onXXdo with the same answer. The static instance is the box that HidePanel and DestroyThis act
 * on; onDestroyed gives it up and lets the queue go on.
 */
#include "ui/panels/SimpleMessageBoxPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/PanelExit.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"

COMPONENT(SimpleMessageBoxPanel, ButtonOK, ButtonCancel, Button3, Button4, contentLabel, window)

SimpleMessageBoxPanel::Self SimpleMessageBoxPanel::Create(const std::string& content, MSGBOX_TYPE type) {
  return Create(*ScreenManager::instance()->getTopUI(), content, type);
}

SimpleMessageBoxPanel::Self SimpleMessageBoxPanel::Create(Object& parent, const std::string& content,
                                                          MSGBOX_TYPE type) {
  const Ref<Object> object =
      engine::Engine::get().templates.instantiate("prefabs/Gift/Simple Message Panel", &parent);
  object->setLocalScale({1, 1, 1});
  object->setLocalPosition({0, 0, 0});
  const Self box = GetOrAddComponent<SimpleMessageBoxPanel>(*object);
  TopMessageBoxQueue::Instance()->Qin(*box);
  return box->init(content, type);
}

SimpleMessageBoxPanel::Self SimpleMessageBoxPanel::init(const std::string& content, MSGBOX_TYPE type) {
  constexpr float hidden = std::numeric_limits<float>::infinity();
  // Where OK, cancel, the third and the fourth button stand.
  constexpr float btn_x_DEF[][4] = {{0, hidden, hidden, hidden},
                                    {139, -142, hidden, hidden},
                                    {200, -200, 0, hidden},
                                    {300, -300, 100, -100}};
  // A box the queue has just hidden fails the isActiveSelf test and takes instance later, in
  // SetActive.
  if (!instance && object().isActiveSelf() && !MessageBoxPanel::instance) instance = this;
  setText(ButtonOK, Localize::Get("[20007]"));
  setText(ButtonCancel, Localize::Get("[20008]"));
  showText(*contentLabel, content);
  // The texts are set for an unknown type too, but buttons and window then keep the layout they
  // have. The check also guards both tables, which are indexed by type.
  if (type < OK_ONLY || type > FOUR_BTN) return this;
  // One row for each type, one column for each button. THREE_BTN gives 200, -200, 0 and hidden: OK
  // at 200, cancel at -200, the third in the middle, the fourth off.
  const float* x = btn_x_DEF[type];
  for (const auto& button : {ButtonOK, ButtonCancel, Button3, Button4}) {
    Object& object = button->object();
    object.setActive(*x != hidden);
    if (*x != hidden) object.setLocalPosition({*x, object.localPosition().y, object.localPosition().z});
    object.setLocalScale({1, 1, 1});
    ++x;
  }
  // The height follows the label, so the content has to be written first. A label 100 high with
  // FOUR_BTN gives a window of 850 by 244.
  constexpr int widths[] = {532, 532, 650, 850};
  if (window) window->resize(widths[type], contentLabel->height + 144);
  return this;
}

// There is one action for each answer; a later call replaces the earlier one.
SimpleMessageBoxPanel::Self SimpleMessageBoxPanel::setDo(Action_TYPE answer, OwnedAction action) {
  onDo[static_cast<size_t>(answer)] = std::move(action);
  return this;
}

SimpleMessageBoxPanel::Self SimpleMessageBoxPanel::setText(const Ref<engine::Button>& button,
                                                           const std::string& text) {
  writeOn(button, text);
  return this;
}

void SimpleMessageBoxPanel::setButtonSTYLE(BUTTON_STYLE sty, const Ref<engine::Button>& btn) {
  if (sty != BLUE && sty != RED) return;
  // The picture belongs to tweenTarget where the button has one, else to the button's own object.
  const auto sprite = (btn->tweenTarget ? *btn->tweenTarget : btn->object()).component<engine::Sprite>();
  btn->normalSprite = sty == BLUE ? "friend_box_confirm" : "friend_box_cancel";
  sprite->atlas = engine::Atlas::load("panels");
  sprite->sprite = btn->normalSprite;
  for (const char* part : {"Caption", "Icon"})
    if (const auto drawn = btn->object().find(part))
      drawn->component<engine::Widget>()->color = engine::Color{0.93f, 0.95f, 0.98f, 1};
  sprite->flip = sty == BLUE ? engine::Sprite::Flip::none : engine::Sprite::Flip::horizontally;
}

void SimpleMessageBoxPanel::SetActive(bool enDis) {
  object().setActive(enDis);
  if (enDis && !instance) instance = this;
}

void SimpleMessageBoxPanel::onEnabled() { closeAnnouncement(); }
void SimpleMessageBoxPanel::onStep() { closeAnnouncement(); }

void SimpleMessageBoxPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonOK);
  ButtonAddSound::addCancelBtnSound(ButtonCancel);
  ButtonAddSound::addNormalBtnSound(Button3);
  ButtonAddSound::addNormalBtnSound(Button4);
  // The buttons stand in the order of Action_TYPE, so counting up from OK pairs Button3 with
  // THREE_BTN. Each handler captures its own value.
  auto answer = Action_TYPE::OK;
  for (const auto& button : {ButtonOK, ButtonCancel, Button3, Button4}) {
    button->clicked.add(this, [this, answer] { press(answer); });
    answer = static_cast<Action_TYPE>(static_cast<int32_t>(answer) + 1);
  }
}

void SimpleMessageBoxPanel::press(Action_TYPE answer) {
  // Closing comes first: it turns the buttons off, so no second answer can come in while the
  // action runs.
  close();
  onDo[static_cast<size_t>(answer)]();
  onXXdo->Trigger(answer);
}

void SimpleMessageBoxPanel::close() {
  setTouchable({ButtonOK, ButtonCancel, Button3, Button4}, false);
  PanelExit::close(object(), [] {});
}

void SimpleMessageBoxPanel::HidePanel() {
  if (instance) instance->close();
}
void SimpleMessageBoxPanel::DestroyThis() {
  if (instance) instance->object().destroy();
}

// instance has to be cleared before popQ, which may activate the next box at once: SetActive takes
// instance only while it is empty. A waiting box that is destroyed leaves the shown one's instance
// alone.
void SimpleMessageBoxPanel::onDestroyed() {
  if (instance == this) instance = nullptr;
  if (const auto& queue = TopMessageBoxQueue::Instance()) queue->popQ(this);
}
