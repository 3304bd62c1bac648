/*
 * Holds the ground effects of one stronghold, all made hidden by Create() and then switched on and
 * off. The ring and the burst are picked by owner, the fight effect is the same for everyone. The
 * ring lasts until it is hidden, the burst is ended by a task, and the fight by a countdown in
 * onStep().
 */
#include "war/battlefield/map/BFStrongholdEffect.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "war/battlefield/map/made.h"

COMPONENT(BFStrongholdEffect)

namespace {

// By owner.
constexpr const char* effFrontline[] = {"white_circle", "red_circle", "blue_circle"};
constexpr const char* effBase[] = {"white_hexagon", "red_hexagon", "blue_hexagon"};
constexpr const char* effPopup[] = {"Nwar_explosion_effect", "Nwar_ChangeRed_effect",
                                    "Nwar_ChangeBlue_effect"};
constexpr const char* effFight = "battle_effect";

}  // namespace

Ref<BFStrongholdEffect> BFStrongholdEffect::Create(BFStronghold::Type sType, Object& parent) {
  const auto effect = Object::make("Effect", &parent)->add<BFStrongholdEffect>();
  // A base has hexagons; the other types, a fortress too, share the circles. The lists are filled
  // in the order of the names, so that the owner serves as index.
  for (const char* name : sType == BFStronghold::Type::Base ? effBase : effFrontline)
    effect->effStrongholdGO.push_back(effect->CreateEffect(name));
  for (const char* name : effPopup) effect->effPopupGO.push_back(effect->CreateEffect(name));
  effect->effFightGO = effect->CreateEffect(effFight);
  return effect;
}

Ref<Object> BFStrongholdEffect::CreateEffect(const std::string& n) {
  const auto made = engine::Engine::get().templates.instantiate("BFEffect/contents/" + n, &object());
  made->setLocalPosition({0, 0.01f, 0});
  made->setActive(false);
  return made;
}

void BFStrongholdEffect::ShowStrongholdEffect() {
  // The ring now showing may be that of an earlier owner, so it goes before the current one is
  // picked.
  HideStrongholdEffect();
  curStrongholdEffect = entryOf(effStrongholdGO, owner);
  if (curStrongholdEffect) curStrongholdEffect->setActive(true);
}

void BFStrongholdEffect::HideStrongholdEffect() {
  if (curStrongholdEffect) curStrongholdEffect->setActive(false);
  curStrongholdEffect = nullptr;
}

void BFStrongholdEffect::UpdateOwner(int32_t sOwner) {
  owner = sOwner;
  // A ring that is set means the stronghold is marked: it is swapped for the new owner's colour.
  // An unmarked one just remembers the owner.
  if (curStrongholdEffect) ShowStrongholdEffect();
}

void BFStrongholdEffect::ShowPopupEffect(int32_t newOwner) {
  Debug::Log("newOwner = ", newOwner);
  UpdateOwner(newOwner);
  const auto popup = entryOf(effPopupGO, newOwner);
  if (!popup) return;
  popup->setActive(true);
  run(DelayPopupHide(popup));
}

Task BFStrongholdEffect::DelayPopupHide(Ref<Object> popup) {
  co_await engine::seconds(2);
  popup->setActive(false);
}

void BFStrongholdEffect::ShowFightEffect() {
  // Each call starts the time anew: with changes at 0 and 10 seconds the fight shows until 25.
  updateTime = duration;
  effFightGO->setActive(true);
}

void BFStrongholdEffect::onStep() {
  // Once the time has run out nothing more is done, so the effect is switched off a single time.
  if (updateTime <= 0) return;
  updateTime -= engine::Engine::get().clock.delta();
  if (updateTime <= 0) effFightGO->setActive(false);
}
