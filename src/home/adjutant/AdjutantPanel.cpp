/*
 * Shows the adjutant and lets her greet, answer a touch and break a long silence. With USEBONERIG
 * a model is loaded: PlayTalkData starts a row's animation and keeps the row, the animation's own
 * voice event leads to speak for sound and text, and its end closes the box. Without it a still
 * picture is shown and rows are voice only. setup must come before she speaks, as it sets whose
 * lines are picked. The idle time and the greeting count are shared by all panels.
 */
#include "home/adjutant/AdjutantPanel.h"

#include "assets/VoiceManager.h"
#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/IListExtend.h"
#include "core/async/Singleton.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/deviceTime.h"
#include "engine/text/format.h"
#include "engine/text/text.h"
#include "engine/ui/UiRoot.h"
#include "engine/view/Screen.h"
#include "rules/war/NationWarCommon.h"
#include "ui/effects/BonerigTools.h"
#include "ui/effects/HelpBonerig.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/AVGMessageShow.h"
#include "wire/player/mail.h"

#include <algorithm>

COMPONENT(AdjutantPanel, ButtonCV, MenuChar, MenuMoveChar, msgboxGo, msgLabel, USEBONERIG)

namespace {

constexpr engine::TimeSpan idlingTime{0, 15, 0};
constexpr int32_t greetsEvery = 3;  // returns of the menu

// Of all adjutants and the whole run.
engine::DateTime lastShowPanelTime;
int32_t voiceCount = 0;
void forgetRun() { voiceCount = 0; }

using Occasion = TalkData::FUNCTION_TYPE_2;

// Taken by value, so shuffling leaves the caller's list alone. Null for no lines, which
// PlayTalkData accepts.
TalkData::Row anyOf(TalkData::Lines lines) {
  if (lines.empty()) return nullptr;
  IListExtend::Shuffle(lines);
  return lines.front();
}

// All fitting occasions go into one pool, so those with more lines are heard more often: 2 mail
// lines beside 6 for the hour make it 1 in 4.
TalkData::Lines greetingsOf(int32_t adjutant) {
  TalkData& talk = *TalkData::Instance();
  TalkData::Lines lines;
  const auto add = [&](const TalkData::Lines& more) { lines.insert(lines.end(), more.begin(), more.end()); };
  if (NationWarCommon::NationSelectable()) add(talk.of(adjutant, TalkData::NATION_WAR_APPLICATION));
  if (NationWarCommon::getNowWorldWarStatus() == NationWarCommon::WorldWarStage::WarPeriod)
    add(talk.of(adjutant, TalkData::NATION_WAR_PROCESS));
  if (!DataManager::instance()->GetMailList().empty()) add(talk.of(adjutant, TalkData::GIFT_BOX));
  add(talk.GetOnTimeMsg(adjutant));
  add(talk.GetOnDateMsg(adjutant));
  return lines;
}

}  // namespace

Ref<AdjutantPanel> AdjutantPanel::Create(Object& parent, bool showDialog) {
  const auto made = GetOrAddComponent<AdjutantPanel>(
      *engine::Engine::get().templates.instantiate("prefabs/Main Menu/AdjutantPanel", &parent));
  made->m_showDialog = showDialog;
  return made;
}

void AdjutantPanel::onFirstActive() {
  singletons::atEngineEnd(&forgetRun);
  ButtonCV->clicked.add(this, &AdjutantPanel::onCVClick);
  fitScreen();
  engine::module<engine::Screen>().resized.add(this, [this] { fitScreen(); });
}

void AdjutantPanel::fitScreen() const {
  const engine::Vec2 screen = engine::UiRoot::sizeAbove(object());
  const float ratio = screen.x / screen.y;
  // The narrower the screen, the larger she is drawn: 16:9 is 1.78 and gives 1.2, 4:3 is 1.33 and
  // gives 1.4333333.
  const float scale = ratio >= 1.7    ? 1.2f
                      : ratio >= 1.5f ? 1.3296297f
                      : ratio >= 1.3  ? 1.4333333f
                                      : 1.7444445f;
  MenuChar->object().setLocalScale({scale, scale, 1});
}

void AdjutantPanel::setup(int32_t adID) {
  ADJID = adID;
  MenuChar->setEnabled(!USEBONERIG);
  if (!USEBONERIG) return;
  const std::string model = ConfigData::Instance()->Get(engine::formatText("[AdjutantID_{0:0000}]", adID));
  BonerigTools::LoadAdjutant(model, *MenuMoveChar)->SafeSetCB(this, [this](Ref<Object> loaded) {
    onModel(loaded);
  });
  // Emptied first, so that another adjutant does not inherit the idle animations of the one
  // before.
  NormalAnimationName.clear();
  for (const auto& idle : TalkData::Instance()->of(adID, Occasion::IDLE))
    NormalAnimationName.push_back(idle->Animation);
}

void AdjutantPanel::onModel(const Ref<Object>& model) {
  if (!model) return;
  AdjutantObj = model;
  HelpBonerigObj = GetOrAddComponent<HelpBonerig>(*model);
  HelpBonerigObj->AniEventEvent.add(this, [this](int32_t, const engine::Clip::TimedCall& call) {
    if (engine::equalIgnoringCase(call.operation, "voice")) speak();
  });
  HelpBonerigObj->AniCompleteEvent.add(this, [this](int32_t) {
    GetOrAddComponent<HelpTweener>(*msgboxGo)->PlayFinishTween()->SetCB([box = msgboxGo](bool isInterrupted) {
      if (box && !isInterrupted) box->setActive(false);  // she may speak again already
    });
  });
  PlayNomalAnimation(false);
  // Pays the greeting that PlayShowCV could not give while the model was loading. It comes after
  // the idle animation, which would otherwise replace it.
  if (std::exchange(owesGreeting, false)) PlayTalkData(anyOf(greetingsOf(ADJID)), false);
}

// --- speaking ---

void AdjutantPanel::PlayNomalAnimation(bool addOnly) {
  // With addOnly the idle animation is queued behind what plays, otherwise it takes its place; it
  // loops in both cases.
  if (!HelpBonerigObj || NormalAnimationName.empty()) return;
  IListExtend::Shuffle(NormalAnimationName);
  if (addOnly)
    HelpBonerigObj->AddAni(NormalAnimationName.front(), true, 0);
  else
    HelpBonerigObj->PlayAni(NormalAnimationName.front(), true);
}

void AdjutantPanel::PlayTalkData(const TalkData::Row& row, bool loop) {
  if (!row) return;
  if (row->Animation.empty() || !USEBONERIG) return VoiceManager::PlayVoice(row->Name, false);
  // Set before PlayAni, because the voice event reads it. While the model is missing the row is
  // only kept.
  lastTalkData = row;
  if (!HelpBonerigObj) return;
  HelpBonerigObj->PlayAni(row->Animation, loop);
  if (!loop) PlayNomalAnimation(true);
}

// Her animation says when.
void AdjutantPanel::speak() {
  if (!lastTalkData) return;
  Debug::Log("play voice:", lastTalkData->Name);
  VoiceManager::PlayVoice(lastTalkData->Name, false);
  if (!m_showDialog) return;
  msgboxGo->setActive(true);
  GetOrAddComponent<HelpTweener>(*msgboxGo)->PlayStartTween(true);
  msgLabel->setText(lastTalkData->TalkDes);
}

void AdjutantPanel::PlayShowCV() {
  PlayNomalAnimation(false);
  // She speaks on the first, fourth and seventh return and so on, counted even when there is
  // nothing to say.
  if (voiceCount++ % greetsEvery != 0) return;
  if (USEBONERIG && !HelpBonerigObj)
    owesGreeting = true;
  else
    PlayTalkData(anyOf(greetingsOf(ADJID)), false);
}

void AdjutantPanel::onCVClick() {
  const auto line = anyOf(TalkData::Instance()->of(ADJID, Occasion::TOUCH));
  if (!line || VoiceManager::Instance()->isVoicePlaying()) return;
  if (USEBONERIG && AdjutantObj) {  // she is not interrupted
    const std::string now = BonerigTools::currentAnimationName(AdjutantObj, 1);
    // An animation outside the idle list means that she is busy with a row, so the touch is
    // dropped.
    if (std::find(NormalAnimationName.begin(), NormalAnimationName.end(), now) == NormalAnimationName.end())
      return;
  }
  PlayTalkData(line, false);
}

// --- time ---

void AdjutantPanel::onEnabled() {
  lastShowPanelTime = engine::localNow();
  PlayNomalAnimation(false);
}

void AdjutantPanel::onDisabled() {
  lastShowPanelTime = engine::localNow();
  if (msgboxGo) msgboxGo->setActive(false);
}

void AdjutantPanel::onStep() {
  // Only showing, hiding and the idle line itself restart this time, so the line comes back once
  // per idlingTime while she is shown; a touch or a greeting does not put it off.
  if (engine::localNow() - lastShowPanelTime <= idlingTime) return;
  lastShowPanelTime = engine::localNow();
  PlayTalkData(anyOf(TalkData::Instance()->of(ADJID, Occasion::IDLE30)), false);
}
