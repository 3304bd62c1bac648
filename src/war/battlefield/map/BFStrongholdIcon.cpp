/*
 * Keeps a badge of the interface over one stronghold and redraws it as the battle goes on.
 * onCreated() subscribes to the events, and Setup() links the stronghold and draws the first
 * state; until then the handlers find no link and do nothing. Icon and slider follow the events,
 * while the place on the screen is worked out anew in each late step. The bursts run on tweens
 * whose ends hide them again.
 */
#include "war/battlefield/map/BFStrongholdIcon.h"

#include "engine/tween/Tweener.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "rules/war/NationWarCommon.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFTeamIcon.h"
#include "war/battlefield/map/made.h"

using engine::Vec3;
using Type = BFStronghold::Type;

COMPONENT(BFStrongholdIcon, spriteIcon, spriteGlow, sliderRed, lift, setSliderGO, setGlow, setEffectAttack,
          setEffectDefend, tweenAttack, tweenDefend, teamIcons)

namespace {

const Vec3 OFFSET_Y{0, 1.3f, 0};  // over the stronghold, seen from the side

constexpr float TOP_VIEW_LIFT = 58;  // there it would hide the stronghold

// The team's marks stand beside the badge, and that of a base is larger.
constexpr float NORMAL_X = 50, BASE_X = 70, TEAM_Y = 21;
// Slots 1 and 2 stand on the right, 3 and 4 on the left, the odd one above: at a normal stronghold
// index 0 lies at (50, 21) and index 3 at (-50, -21).
Vec3 placeOfTeam(size_t index, Type type) {
  const float x = type == Type::Base ? BASE_X : NORMAL_X;
  return {index < 2 ? x : -x, index % 2 == 0 ? TEAM_Y : -TEAM_Y, 0};
}

}  // namespace

void BFStrongholdIcon::onCreated() {
  BattlefieldMain::StrongholdOwnerChangedEvent.add(this, [this](int32_t areaID, int32_t newOwner) {
    if (linkedSH && areaID == linkedSH->GetID()) UpdateIcon(newOwner, linkedSH->GetType());
  });
  BattlefieldMain::StrongholdPointChangedEvent.add(this, [this](int32_t areaID, int32_t pkuPoint) {
    if (linkedSH && areaID == linkedSH->GetID()) UpdateSlider(pkuPoint);
  });
  BattlefieldMain::StrongholdInfoReadyEvent.add(this, &BFStrongholdIcon::takeAnew);
  // The attack burst stays for another moment after its tween, while the defend burst goes at
  // once.
  tweenAttack->finished.add(this, [this] { run(DelayAttackHide()); });
  tweenDefend->finished.add(this, [this] { setEffectDefend->setActive(false); });
  for (const auto& hidden : {setGlow, setEffectAttack, setEffectDefend}) hidden->setActive(false);
}

void BFStrongholdIcon::Setup(const Ref<BFStronghold>& sh) {
  linkedSH = sh;
  // Set here and nowhere else: the glow compares with the points at this moment, not with the
  // previous report.
  lastPKUPoint = sh->GetPKUPoint();
  for (size_t i = 0; i < teamIcons.size(); ++i) teamIcons[i]->Setup(static_cast<int32_t>(i) + 1, sh->GetID());
  UpdateIcon(sh->GetOwner(), sh->GetType());
  UpdateSlider(sh->GetPKUPoint());
}

// After the stronghold, which has heard of it first.
void BFStrongholdIcon::takeAnew() {
  // A stronghold without points has nothing to take over.
  if (!linkedSH || linkedSH->GetPKUPoint() == -1) return;
  UpdateIcon(linkedSH->GetOwner(), linkedSH->GetType());
  UpdateSlider(linkedSH->GetPKUPoint());
}

void BFStrongholdIcon::onLateStep() {
  if (!linkedSH) return;
  const bool isTopView = BFCameraControl::instance->topView();
  // From the side the badge is raised in the world, before the projection. From above, height
  // would hardly show on the screen, so `lift` moves it in the interface instead.
  const Vec3 over = linkedSH->object().position() + (isTopView ? Vec3(0) : OFFSET_Y);
  const Vec3 place = BattlefieldMain::instance->WorldPointToUIPoint(over);
  // Written only on a real move, so that a resting camera causes no needless changes.
  if (distance(place, object().position()) > 1e-5f) object().setPosition(place);
  if (const Vec3 high{0, isTopView ? TOP_VIEW_LIFT : 0, 0}; lift->localPosition() != high)
    lift->setLocalPosition(high);
}

void BFStrongholdIcon::UpdateIcon(int32_t owner, Type type) {
  const std::string side = owner == NationWarCommon::PKU   ? "Team_Red_"
                           : owner == NationWarCommon::USH ? "Team_Blue_"
                                                           : "Team_Grey_";
  spriteIcon->sprite = side + (type == Type::Base ? "Base01" : type == Type::Fortess ? "Base02" : "Base03");
  for (size_t i = 0; i < teamIcons.size(); ++i) teamIcons[i]->object().setLocalPosition(placeOfTeam(i, type));
}

// --- points ---

void BFStrongholdIcon::UpdateSlider(int32_t pkuPoint) {
  // The slider hides when the owner holds everything. With 1000 points in all, PKU's stronghold
  // hides it at 1000 and shows it at 990, and USH's hides it at 0. Without an owner it shows at
  // any known points.
  const int32_t owner = linkedSH->GetOwner();
  const int64_t whole = linkedSH->maxHP, won = owner == NationWarCommon::PKU ? whole : 0;
  setSliderGO->setActive(pkuPoint != -1 && (owner == 0 || pkuPoint != won));
  if (pkuPoint == -1) return;
  // Without a maximum there is nothing to divide by, and the bar stands in the middle.
  sliderRed->value = whole > 0 ? static_cast<float>(pkuPoint) / static_cast<float>(whole) : 0.5f;
  UpdateGlow(pkuPoint);
}

void BFStrongholdIcon::UpdateGlow(int32_t pkuPoint) {
  // Made at 500 points, the badge glows red at 520, still red at 510, blue at 480, and not at all
  // back at 500.
  setGlow->setActive(pkuPoint != lastPKUPoint);
  if (pkuPoint == lastPKUPoint) return;
  spriteGlow->sprite = pkuPoint < lastPKUPoint ? "small_bar_glow_blue" : "small_bar_glow_red";
  // The older timer must go, or it would put out the new glow before its ten seconds are over.
  glowing.stop();
  glowing = run(HideGlow());
}

Task BFStrongholdIcon::HideGlow() {
  co_await engine::seconds(10);
  setGlow->setActive(false);
}

// --- bursts ---

void BFStrongholdIcon::ShowAttack(OnEffectShown cb) {
  callback = std::move(cb);
  setEffectAttack->setActive(true);
  tweenAttack->playForward();
}

Task BFStrongholdIcon::DelayAttackHide() {
  co_await engine::seconds(0.5f);
  // Wound back for the next ShowAttack(), which just plays forward.
  tweenAttack->setFactor(0);
  setEffectAttack->setActive(false);
  if (callback) callback();
}

void BFStrongholdIcon::ShowDefend() {
  setEffectDefend->setActive(true);
  // Wound back at the start, so a burst that is still running begins again.
  tweenDefend->setFactor(0);
  tweenDefend->playForward();
}
