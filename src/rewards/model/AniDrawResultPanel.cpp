/*
 * Plays the results of a draw card by card, then the talks of the new pilots, and at the end, if
 * wanted, the list of all that was received. The setters have to be called before startGettingAni,
 * which runs showAll as the task in showing. On the way newCheck gathers in newItems what the
 * talks and the list need. exposingIdx tells onSkipClick whether cards or talks are running: it is
 * below the number of results during the cards and equal to it during the talks. Both ways end in
 * showResultPanel and finish.
 */
#include "rewards/model/AniDrawResultPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "core/Debug.h"
#include "core/async/YieldCallbackWaiter.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/DrawHanashiiPanel.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "rewards/model/RewardLook.h"
#include "ui/effects/AnimateCommon.h"
#include "ui/effects/ParticleControl.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/mail.h"
#include "wire/player/teams.h"

#include <algorithm>
#include <array>

COMPONENT(AniDrawResultPanel, Pilots, resultStar, resultStar_gold, mainShowPilotsAni, faceTexture, itemPlace,
          rankTexture, rankGlowTexture, rankBar1Texture, rankBar2Texture, rankStampLTexture,
          rankStampRTexture, newSprite, newPartical, expPartical, expPartical_gold, fullscreenBtn, skipBtn,
          subContentObj)

namespace {

using Gift = GiftRelatedStaticFunc;

// What tells the grades apart, from D to SS.
struct GradeLook {
  std::string stone, rank, bar;
  std::string stamp;  // beside the badge, on either side; empty for none
  const char* sound;
};
// The index is the grade, 0 for D to 5 for SS, so the order must not change.
const std::array<GradeLook, 6> grades{
    {{"Draw_N", "Draw_rank_D", "Draw_rankBar_D", "", "S32A"},
     {"Draw_N", "Draw_rank_C", "Draw_rankBar_C", "", "S32A"},
     {"Draw_N", "Draw_rank_B", "Draw_rankBar_B", "", "S32B"},
     {"Draw_S", "Draw_rank_A", "Draw_rankBar_A", "Draw_rank_A_stamp", "S32B"},
     {"Draw_SS", "Draw_rank_S", "Draw_rankBar_S", "Draw_rank_S_stamp", "S32C"},
     {"Draw_SS", "Draw_rank_SS", "Draw_rankBar_SS", "Draw_rank_SS_stamp", "S32C"}}};
// Null for a number outside 0 to 5. setOneStone then takes the stone of the lowest grade, and
// showGrade hides badge, bars and stamps.
const GradeLook* gradeOf(int32_t rare) {
  return rare >= 0 && rare < static_cast<int32_t>(grades.size()) ? &grades[static_cast<size_t>(rare)]
                                                                 : nullptr;
}

// The animations, and where in them something happens, in parts of their length.
constexpr const char *stoneState = "UI_Pilot1", *cardState = "UI_Draw_Result";
constexpr float onlyStoneBegins = 0.8f, stoneBursts = 0.85f, cardRests = 0.85f;

const engine::Vec3 defOffset{0, -60, 0};  // of a pilot, from where his row places him
constexpr float itemSize = 3;

}  // namespace

// --- before it begins ---

void AniDrawResultPanel::OninitDo() {
  for (const auto& part : {&skipBtn->object(), &fullscreenBtn->object(), &mainShowPilotsAni->object(),
                           resultStar.get(), resultStar_gold.get()})
    part->setActive(false);
  hideContent();
  caption(skipBtn, "[20679]");
}

void AniDrawResultPanel::hideContent() {
  for (const auto& part : subContentObj) part->setActive(false);
  hideStones();
  ParticleControl::stopALLparticleEff(object());
}

void AniDrawResultPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(fullscreenBtn)->clicked.add(this, [this] { isTapped = true; });
  ButtonAddSound::addNormalBtnSound(skipBtn)->clicked.add(this, &AniDrawResultPanel::onSkipClick);
}

// newCheck compares the results with storedCL, so this has to be the collection as it was before
// the draw.
Ref<AniDrawResultPanel> AniDrawResultPanel::setDatas(const List<GiftData>& data, List<Collection> storedCL) {
  datas = Gift::referencesOf(data);
  storedCollectionList = std::move(storedCL);
  return this;
}
Ref<AniDrawResultPanel> AniDrawResultPanel::setShowGotItemPanel(bool shows) {
  showGotItemPanel = shows;
  return this;
}
Ref<AniDrawResultPanel> AniDrawResultPanel::setShowStone(bool shows) {
  showStone = shows;
  return this;
}

void AniDrawResultPanel::onAniStepChange(int32_t step) {
  constexpr int32_t results = 4;
  if (step == results) startGettingAni();
}

void AniDrawResultPanel::startGettingAni() {
  object().setActive(true);
  fullscreenBtn->object().setActive(true);
  // With one result there are no further cards to jump over, so it gets no skip button.
  skipBtn->object().setActive(datas.size() > 1);
  // Every stone is in place before the first one bursts.
  for (size_t position = 0; showStone && position < datas.size(); ++position) setOneStone(position);
  showing = run(showAll());
}

void AniDrawResultPanel::HidePanel() {
  if (!instance) return;
  ImageManager::Instance()->Reset_PilotImage();
  // instance is emptied before the object goes, so a second call returns at the top.
  std::exchange(instance, nullptr)->object().destroy();
}

// --- stones ---

Ref<engine::Animator> AniDrawResultPanel::stoneOf(size_t position) const {
  // Null when stones are switched off or when there are more results than stones; such a result
  // shows its card alone.
  return showStone && position < Pilots.size() ? Pilots[position] : nullptr;
}

void AniDrawResultPanel::hideStones() const {
  for (const auto& stone : Pilots) stone->object().setActive(false);
}

// They stand in a circle, the first one on top.
void AniDrawResultPanel::setOneStone(size_t position) {
  const auto stone = stoneOf(position);
  if (!stone) return;
  const int32_t rare = RewardLook::of(datas[position].type, datas[position].id).rare;
  const auto picture = stone->componentInChildren<engine::Sprite>(true);
  const GradeLook* grade = gradeOf(rare);
  picture->sprite = (grade ? *grade : grades[0]).stone;
  (rare >= GOLDEXP_LIMIT ? resultStar_gold : resultStar)->clone(&picture->object())->setActive(true);
  // The stone turns about the centre of the circle and its picture turns back by the same angle.
  // Of ten results, the one at position 3 stands at 360 * 3 / 10 = 108 degrees.
  const float turn = 360 * static_cast<float>(position) / static_cast<float>(datas.size());
  stone->object().setLocalAngles({0, 0, -turn});
  picture->object().setLocalAngles({0, 0, turn});  // upright
  stone->object().setActive(true);
  // Played and stopped at once, which leaves the stone in the first pose until breakStone plays it
  // in earnest.
  AnimateCommon::PlayAni(stone, stoneState, 0);
  AnimateCommon::Stop(stone);
}

// --- one result after the other ---

Task AniDrawResultPanel::showAll() {
  for (exposingIdx = 0; exposingIdx < datas.size(); ++exposingIdx) {
    // Ends the effects of the card before, which would otherwise run on into this one.
    ParticleControl::stopALLparticleEff(object());
    const auto stone = stoneOf(exposingIdx);
    if (stone) co_await breakStone(stone);
    co_await showPilotResult(datas[exposingIdx]);
    if (stone) stone->object().setActive(false);
  }
  co_await showAVG();
}

// It comes to the middle and bursts, while its card opens. Nobody hurries the only one: it is there already.
Task AniDrawResultPanel::breakStone(Ref<engine::Animator> stone) {
  const bool isOnly = datas.size() == 1;
  // One among several plays from 0 to 0.85 of its length, a lone one only from 0.8, the last
  // twentieth before the burst.
  AnimateCommon::PlayAni(stone, stoneState, isOnly ? onlyStoneBegins : 0);
  co_await passes(stone, stoneBursts, !isOnly);
}

// Until an animation has come to that part of its length. A tap brings it there at once, if it may.
Task AniDrawResultPanel::passes(Ref<engine::Animator> ani, float part, bool canHurry) {
  // Forgets a tap made earlier, which was not meant for this animation.
  isTapped = false;
  const auto hasPassed = [=, this] {
    return (canHurry && isTapped) || AnimateCommon::GetAniProcess(ani) >= part;
  };
  co_await engine::until(hasPassed);
  // Only a tap ends the wait too early. The jump makes the next step start from the same point
  // either way.
  if (AnimateCommon::GetAniProcess(ani) < part) AnimateCommon::SetTime(ani, part);
}

Task AniDrawResultPanel::showPilotResult(TICU got) {
  // Checked before anything can end the method, so a pilot whose card is left out below is still
  // noted as new.
  const bool isNew = newCheck(got), isPilot = got.type == Gift::Pilot;
  const auto card = mainShowPilotsAni;
  card->object().setActive(true);
  AnimateCommon::Stop(card);
  faceTexture->object().setActive(isPilot);
  itemPlace->setActive(!isPilot);
  if (isPilot) {
    const auto pilot = DataManager::instance()->GetPilotDataList().first(
        [&](const PilotDSData& row) { return row.ID == got.id; });
    // Without a row or the name of a picture there is nothing to show; showAll goes on to the next
    // result.
    if (!pilot || pilot->PinName.empty()) {
      Debug::Log("no pilot data:", got.id);
      co_return card->object().setActive(false);
    }
    co_await showFace(pilot);
  } else {
    // Made for the first result that is no pilot and used again for the later ones.
    if (!icon) icon = ButtonGiftItem::create(*itemPlace, itemSize);
    Gift::universial_setGiftIcon(got.type, got.id, got.count, icon, true, true, false);
  }
  const int32_t rare = RewardLook::of(got.type, got.id).rare;
  // A reward without a grade has a negative one here and is shown as 1, which is C.
  showGrade(rare < 0 ? 1 : rare);
  newSprite->setActive(isNew);
  if (isNew) ParticleControl::startALLparticleEff(*newPartical);

  // The card opens up to 0.85 of its animation, stands still for the wait, and then plays the rest
  // to close. A tap shortens the opening and the wait but not the closing.
  AnimateCommon::PlayAni(card, cardState, 0);
  co_await passes(card, cardRests, true);
  card->speed = 0;
  co_await tapOrSeconds(WAIT_CLICK_NEXT_SECOND);
  AnimateCommon::PlayAni(card, cardState, cardRests);
  co_await passes(card, 1, false);
  card->object().setActive(false);
}

Task AniDrawResultPanel::showFace(Ptr<PilotDSData> pilot) {
  const YieldCallbackWaiter shown;
  const std::function<void()> ask = [=, this] {
    // The callback holds its own copy of shown, as the picture may arrive after a skip has stopped
    // this task.
    PreDownloadCacheMgr::getPilotImage_texIns(pilot->ID, pilot->PinName, faceTexture,
                                              [shown] { shown.setDone(); });
  };
  co_await shown.yieldWaitCallback(ask);
  Object& face = faceTexture->object();
  // Has to come after the wait, since loading the picture is what places the face. A pilot placed
  // at (10, 20, 0) ends up at (10, -40, 0).
  face.setLocalPosition(face.localPosition() + defOffset);
}

Task AniDrawResultPanel::tapOrSeconds(float seconds) {
  // The tap that hurried the opening must not end this wait as well.
  isTapped = false;
  for (; seconds > 0 && !isTapped; seconds -= engine::Engine::get().clock.delta())
    co_await engine::nextFrame();
}

void AniDrawResultPanel::showGrade(int32_t rare) const {
  // The sound of the card before may still be playing.
  SoundManager::StopSEAll();
  const GradeLook* grade = gradeOf(rare);
  const std::string none, &rank = grade ? grade->rank : none, &stamp = grade ? grade->stamp : none;
  // An empty name hides the widget, which is how D to B go without stamps. The suffix picks a
  // variant: "Draw_rank_A" with "_glow" becomes "Draw_rank_A_glow".
  const auto show = [](const Ref<engine::Sprite>& widget, const std::string& name, const char* suffix = "") {
    widget->object().setActive(!name.empty());
    if (!name.empty()) widget->sprite = name + suffix;
  };
  show(rankTexture, rank);
  show(rankGlowTexture, rank, "_glow");
  for (const auto& bar : {rankBar1Texture, rankBar2Texture}) show(bar, grade ? grade->bar : none);
  show(rankStampLTexture, stamp, "L");
  show(rankStampRTexture, stamp, "R");
  ParticleControl::startALLparticleEff(rare >= GOLDEXP_LIMIT ? *expPartical_gold : *expPartical);
  if (grade) SoundManager::PlaySE(grade->sound);
}

// Whether the player has never had it. What comes twice is new twice, and noted once.
bool AniDrawResultPanel::newCheck(const TICU& got) {
  if (!Gift::isSomeWhatNew(storedCollectionList, got.type, got.id)) return false;
  // Only type and id are kept, so the same thing drawn in another count is recognised.
  const TICU kind(got.type, got.id, 0, 0);
  if (std::ranges::find(newItems, kind) == newItems.end()) newItems.push_back(kind);
  return true;
}

// --- the end ---

Task AniDrawResultPanel::showAVG() {
  // After a skip the index still stands at some card; moving it to the end makes the next tap on
  // skip end the talks.
  exposingIdx = datas.size();
  fullscreenBtn->object().setActive(false);
  for (const TICU& one : newItems) {
    if (one.type != Gift::Pilot) continue;
    const YieldCallbackWaiter over;
    const std::function<void()> talk = [=, this] {
      // The loop waits for onAllFinish, so the talks come one at a time.
      DrawHanashiiPanel::Create(*object().parent())->setup(one.id)->onAllFinish = [over] { over.setDone(); };
    };
    co_await over.yieldWaitCallback(talk);
  }
  showResultPanel();
}

// Jumps over the cards to the talks, and then over these.
void AniDrawResultPanel::onSkipClick() {
  // Stopped first in either case, or the old task would go on beside what is started next.
  showing.stop();
  if (exposingIdx >= datas.size()) {
    DrawHanashiiPanel::HidePanel();
    return showResultPanel();
  }
  mainShowPilotsAni->object().setActive(false);
  hideContent();
  // Covers the results whose cards were never reached. Those already noted are found in newItems
  // and not added again.
  for (const TICU& got : datas) newCheck(got);
  showing = run(showAVG());
}

void AniDrawResultPanel::showResultPanel() {
  skipBtn->object().setActive(false);
  if (!showGotItemPanel) return finish();
  const auto received = ItemGotPanel::Create(*object().parent());
  received->setupList(datas, newItems);
  // The list may be closed after this panel has gone, so self is tested.
  received->returnAction = [self = Ref<AniDrawResultPanel>(this)] {
    if (self) self->finish();
  };
}

void AniDrawResultPanel::finish() {
  // Taken out first, because HidePanel destroys this object and no member may be used after it.
  const auto then = std::move(onAllFinish);
  HidePanel();
  if (then) then();
}
