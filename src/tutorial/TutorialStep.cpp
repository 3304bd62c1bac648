/*
 * Runs the tour one step at a time: it loads a step's row, shows its words, lights one control and
 * turns a tap on it into that control's action. The next step is entered before the action runs,
 * and `arrive` shows the rest of it when a screen reports that it stands. `onLateStep` places
 * light, words and shades anew from whatever `control` finds. Requests are followed through
 * `answer`. A refusal, a throw or a control that is missing too long leads to `again`, which
 * restarts the chapter from the account's step or ends the tour.
 */
#include "tutorial/TutorialStep.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/ui/UiRoot.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "net/NetworkManager.h"
#include "tutorial/TutorialData.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/homeSteps.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/PanelLoading.h"
#include "ui/panels/PanelTipsLoading.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/player/account.h"

#include <algorithm>
#include <cmath>
#include <limits>

COMPONENT(TutorialStep, DesBox, DesBoxBG, Icon, DesLabel, nameLabel, ButtonNextStep, blocker, shades, light)

using engine::Rect, engine::Vec2, engine::Vec3;
using enum HomeStep::Shown;

namespace {

// A text 100 high gets a background of 174, and the name sits at 100 - 83 = 17.
constexpr float DesBox_offset_Y = 74, Name_offset_Y = -83;  // around the text

using TutStep = TutorialStep::TutStep;
constexpr std::pair<int32_t, TutStep> chapters[] = {  // by the account's steps
    {3, TutStep::production}, {4, TutStep::assembly}, {5, TutStep::draw},
    {6, TutStep::pilot},      {7, TutStep::Group},    {8, TutStep::Mission}};

// The chapter in which a step lies, with its own number in the account.
const std::pair<int32_t, TutStep>& chapterAt(uint32_t step) {
  // Modulo 100 puts a half step with the step it belongs to: 134 counts as 34, which is past 26
  // but not 35, so it lies in the pilot chapter with account step 6. The rows must stay in rising
  // order.
  size_t found = 0;
  while (found + 1 < std::size(chapters) && step % 100 >= chapters[found + 1].second) ++found;
  return chapters[found];
}

double now() { return engine::Engine::get().clock.realTime(); }

int32_t accountStep() { return DataManager::instance()->accountData()->newbieStep; }

bool isCovered() {
  const auto screen = ScreenManager::instance();
  return BlockerScripts::isBlocking() || screen->getLoading()->isActive() ||
         screen->getTipsLoading()->isActive();
}

}  // namespace

void TutorialStep::onCreated() {
  OnePerScene::onCreated();
  Lessons::screenStands.add(this, &TutorialStep::LateSetUp);
  ButtonAddSound::addNormalBtnSound(ButtonNextStep)->clicked.add(this, &TutorialStep::onNextClick);
  light->clicked.add(this, &TutorialStep::press);
  answer.whenRefused = [this](Inquiry&) {
    HelpDelayer::Instance()->SafeInstantCoroutine(
        this, [this] { again(); }, true);  // once the screen knows
  };
  answer.afterLogin = [this](Inquiry&) { again(); };
  answer.whenSilent = nullptr;  // he is let go when nothing more is to be seen
  // The requests of steps 8, 24 and 33 have events of their own, which end the wait whatever is
  // shown.
  const auto answered = [this](auto&&...) { answer.answered(); };
  NetworkManager::CreatePartsOrWeaponEvent.add(this, answered);
  NetworkManager::DrawPurchaseRequestReplyEvent.add(this, answered);
  NetworkManager::EnhancePilotEvent.add(this, answered);
  // For steps 17 and 39 a changed list is the answer. After 8, 24 and 33 the tour is `open`, and a
  // list that changes then must not end the wait for their result.
  const auto saved = [this](auto&&...) {
    if (!(shown_ & open)) answer.answered();
  };
  DataManager::robotListUpdatedEvent.add(this, saved);
  DataManager::teamSlotListUpdatedEvent.add(this, saved);
}

// --- from step to step ---

void TutorialStep::setup() {
  if (!std::exchange(isSetup, true)) begin();
}

void TutorialStep::begin() {
  // An account step without a chapter leaves End. `setStep` then exits if the table has fewer than
  // 53 rows; otherwise 53, which has no HomeStep, shows nothing.
  TutStep first = End;
  for (const auto& [step, chapter] : chapters)
    if (step == accountStep()) first = chapter;
  setStep(first);
}

void TutorialStep::setStep(uint32_t step) {
  // No HomeStep has these numbers. The draw chapter is listed as 20 and so begins at 21.
  if (step == 15 || step == 18 || step == 20) ++step;
  const size_t count = TutorialData::Instance()->GetTutorialDataMap().size();
  Debug::Log("setStep:", step, "count:", count);
  if (step > count) return TutorialManager::Instance()->ExitTutorial();
  enter(step);
}

void TutorialStep::enter(uint32_t step) {
  constexpr float secondTap = 0.3f;
  TutID = step;
  step_ = findHomeStep(step);
  missing = 0;
  pressable = now() + secondTap;
  fillText();
  if (!step_) return show(nothing);
  light->object().rename(step_->button);
  // Step 28 opens with its pictures. Steps 4, 12 and 36 have no `onSet`: they stay covered here
  // and show their pictures from `arrive`.
  step_->picturesFirst && step_->onSet ? showAfterPictures(step_->onSet) : show(step_->onSet);
}

void TutorialStep::fillText() {
  const auto row = TutorialData::Instance()->GetTutorialgCSV(TutID);
  // A step without a row keeps the words and place of the one before.
  if (!row) return;
  DesLabel->text = row->des;
  nameLabel->text = row->name;
  Icon->sprite = row->icon;
  // This also brings back a picture that `placeWords` hid in an earlier step.
  Icon->object().setActive(!row->icon.empty());  // on some screens she stands there in person
  wordsPlace = TutorialDataCSV::GetDesPos(row->Pos);
  DesBox->setLocalPosition(wordsPlace);
  const auto height = static_cast<float>(*DesLabel->height);
  DesBoxBG->height = static_cast<int>(height + DesBox_offset_Y);
  nameLabel->object().setLocalPosition({-300, height + Name_offset_Y, 0});
}

void TutorialStep::onNextClick() {
  Debug::Log("onNextClick");
  if (now() >= pressable) setStep(TutID + 1);
}

// The next step stands before the screen acts, which may say at once that it is ready.
void TutorialStep::press() {
  if (now() < pressable || !step_) return;
  if (shown_ & next) return onNextClick();  // it only points there
  // Row and control are taken now, because entering the next step replaces `step_`, from which
  // `control` reads.
  const HomeStep& step = *step_;
  const Ref<Object> pressed = control();
  const uint32_t then = step.then ? step.then : step.id + 1;
  // `setStep` measures a number against the table's row count and could take a half step for the
  // end, so those go straight to `enter`: 33 leads to 134, and 134 goes by `setStep` to 34.
  then > End ? enter(then) : setStep(then);
  // The words and light of the next step wait for its screen. Only `open` is kept: after 8 the
  // result can be touched, after 3 everything is covered.
  if (step.leaves) show(shown_ & open);
  // This comes before the action, so that an answer given at once still finds the wait begun.
  step.ends ? answer.await() : answer.answered();
  const bool isDone = engine::guarded("the tour", [&] {
    if (step.press) return step.press();
    const auto button = pressed->component<engine::Button>();
    if (!button->isActive()) throw std::runtime_error("a button is switched off");
    button->click();
  });
  if (!isDone) return again();
  // Reckoned from the row that was pressed, as `TutID` has moved on: 8 reports account step 3, and
  // 17 reports 4.
  if (step.ends) TutorialManager::Instance()->StepFinished(chapterAt(step.id).first);
}

// --- when a screen stands ---

void TutorialStep::LateSetUp() {
  const auto& tutorial = TutorialManager::instance;
  if (instance && instance->isSetup && tutorial && !tutorial->isFinished) instance->arrive();
}

void TutorialStep::arrive() {
  Debug::Log("LateSetUp");
  if (isReturning) {
    // On the way back only the menu counts; other screens that report meanwhile are passed over.
    if (MenuPanel::isShown()) {
      isReturning = false;
      begin();
    }
    return;
  }
  if (!step_) return;
  // The player is in the menu while the step is played elsewhere, so its control will not turn up.
  if (MenuPanel::isShown() && !step_->inMenu) return again();
  if (!step_->onLate) return;
  if (answer.isDue() && (shown_ & open)) return again();  // there is no result to speak of
  answer.answered();
  // The whole value is compared, so `text | light` does not match. Among the rows only step 5
  // does, and 6 follows at once.
  if (step_->onLate == text) return setStep(TutID + 1);  // there is nothing to press
  step_->picturesFirst ? showAfterPictures(step_->onLate) : show(step_->onLate);
}

// --- when something goes wrong ---

// The second time in a chapter he is let go.
void TutorialStep::again() {
  answer.answered();
  if (isReturning || TutorialManager::Instance()->isFinished) return;
  const TutStep chapter = chapterAt(TutID).second;
  // `failedIn` starts as End, which `chapterAt` never returns, so a first failure leads back to
  // the menu. A failure in another chapter replaces the value.
  if (std::exchange(failedIn, chapter) == chapter) return TutorialManager::Instance()->ExitTutorial();
  show(open);
  isReturning = true;
  BlockerScripts::hideBlocker();
  // A menu that already stands may not report again, so `arrive` is called directly.
  MenuPanel::isShown() ? arrive() : HomeStatus::CallMenuEvent();
}

// Nothing to press in sight: it is not there, or the screen has not come. An answer may take longer, but not
// for ever. While the server has not heard of the last chapter, what this one takes is still on its way.
void TutorialStep::watch(bool isMissing) {
  const float patience = answer.isDue() ? 10 : 4;
  const bool isStuck = isMissing && GameManager::CurrentScene() == GameManager::Scenes::Home &&
                       !isCovered() && !TutorialManager::Instance()->isReporting();
  // Only an unbroken stretch counts: a cover, or the control coming back, sets it to zero.
  missing = isStuck ? missing + engine::Engine::get().clock.realDelta() : 0;
  if (missing > patience) again();
}

// --- what is seen ---

void TutorialStep::showAfterPictures(int parts) {
  show(open);  // the viewer takes all touches
  TutorialManager::Instance()->ShowBattleTutorial([self = Ref<TutorialStep>(this), parts, step = TutID] {
    // The pictures may be closed after the step has changed or a return has begun, and then these
    // parts no longer apply.
    if (self && self->TutID == step && !self->isReturning) self->show(parts);
  });
}

void TutorialStep::show(int parts) {
  shown_ = parts;
  DesBox->setActive(parts & text);
  ButtonNextStep->object().setActive(parts & next);
  // Even a step that shows nothing covers the screen; only `open` lets touches through.
  showblocker(!(parts & open) && step_);
  // The light is only put out here. `onLateStep` turns it on once the control has a place.
  if (!(parts & HomeStep::light)) light->object().setActive(false);
}

Ref<Object> TutorialStep::control() const {
  if (!step_ || !step_->control) return nullptr;
  try {
    const Ref<Object> found = step_->control();
    return found && found->isActive() ? found : nullptr;
  } catch (const std::exception&) {
    return nullptr;  // its screen is not there
  }
}

// Screens shift at other shapes, and rows move.
void TutorialStep::onLateStep() {
  const bool isLit = shown_ & HomeStep::light;
  const Ref<Object> lit = isLit ? control() : nullptr;
  // A control is missed only where the player depends on it: not beside the next button, and on an
  // open screen only while an answer is due.
  watch(step_ && !lit && !(shown_ & next) && (answer.isDue() || !(shown_ & open)));
  const auto widget = lit ? lit->component<engine::Widget>() : nullptr;
  std::optional<Rect> place;
  if (lit) place = widget ? placeOf(*widget, object()) : boundsOf(*lit, object());
  light->object().setActive(place.has_value());
  cover(place.value_or(Rect{}));
  if (place && (shown_ & text)) placeWords(*place);
  darken(shown_ & (text | HomeStep::light));
}

// Off what they explain, the shortest way that stays on the screen. Where there is little room, she does not
// show herself.
void TutorialStep::placeWords(const Rect& lit) {
  constexpr float gap = 14;
  const auto now = boundsOf(*DesBox, object());
  if (!now) return;
  // Taken back to the table's place, so that each pass starts from there and the box does not
  // creep away.
  const Vec3 moved = DesBox->localPosition() - wordsPlace;
  const Rect box{now->x - moved.x, now->y - moved.y, now->width, now->height};
  const Rect free{lit.x - gap, lit.y - gap, lit.width + 2 * gap, lit.height + 2 * gap};
  Vec2 way{0};
  if (box.x < free.right() && box.right() > free.x && box.y < free.top() && box.top() > free.y) {
    const Vec2 half = engine::UiRoot::sizeAbove(object()) / 2.0f;
    float shortest = std::numeric_limits<float>::infinity();
    // Up, down, right, left. If the box reaches from 20 to 120 in height and the widened light
    // from -14 to 54, up takes 34 and down 134. Up wins over down as long as the new top, 154, is
    // still on the screen.
    for (const Vec2& by : {Vec2(0, free.top() - box.y), Vec2(0, free.y - box.top()),
                           Vec2(free.right() - box.x, 0), Vec2(free.x - box.right(), 0)}) {
      const bool fits = box.x + by.x >= -half.x && box.right() + by.x <= half.x && box.y + by.y >= -half.y &&
                        box.top() + by.y <= half.y;
      if (fits && glm::length(by) < shortest) shortest = glm::length(by), way = by;
    }
    // The second call cannot come in here again, since the picture is off by then. If nothing fits
    // even so, the words stay at the table's place.
    if (std::isinf(shortest) && Icon->isActive()) {
      Icon->object().setActive(false);
      return placeWords(lit);
    }
  }
  const Vec3 place = wordsPlace + Vec3(way, 0);
  if (DesBox->localPosition() != place) DesBox->setLocalPosition(place);
}

void TutorialStep::darken(bool isDark) {
  constexpr float clear = 0.01f, speed = 4;  // each second
  const float dark = step_ && step_->isBright ? 0.25f : 0.6f;
  const float way = engine::Engine::get().clock.realDelta() * speed;
  // The alpha moves by at most 4 a second, so going from 0.01 to 0.6 takes about 0.15 seconds. The
  // first shade speaks for all.
  const float alpha =
      std::clamp(isDark ? dark : clear, shades.at(0)->alpha() - way, shades.at(0)->alpha() + way);
  for (const auto& shade : shades) shade->setAlpha(alpha);
}

// Edges lie on whole units, or the shades would show their seams.
void TutorialStep::cover(const Rect& hole) {
  constexpr float around = 6;
  const auto put = [](engine::Widget& widget, float left, float bottom, float right, float top) {
    widget.object().setLocalPosition({(left + right) / 2, (bottom + top) / 2, 0});
    widget.resize(static_cast<int>(right - left), static_cast<int>(top - bottom));
  };
  // One unit beyond each edge: a screen of 1280 by 720 gives 641 and 361.
  const Vec2 half = glm::ceil(engine::UiRoot::sizeAbove(object()) / 2.0f) + Vec2(1);
  float left = half.x, bottom = -half.y, right = half.x, top = half.y;  // nothing is lit
  if (hole.width > 0) {
    left = std::round(hole.x) - around;
    bottom = std::round(hole.y) - around;
    right = std::round(hole.right()) + around;
    top = std::round(hole.top()) + around;
  }
  put(*light->component<engine::Widget>(), left, bottom, right, top);
  // Left and right take the full height, above and below only the width of the hole, so that no
  // two overlap and look darker. With half at 641, a hole from 94 to 186 leaves 735 units on the
  // left and 455 on the right. Without a hole, `left` is half.x and this first shade covers
  // everything.
  put(*shades.at(0), -half.x, -half.y, left, half.y);
  put(*shades.at(1), right, -half.y, half.x, half.y);
  put(*shades.at(2), left, top, right, half.y);
  put(*shades.at(3), left, -half.y, right, bottom);
}
