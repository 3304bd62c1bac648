/*
 * Plays one card for an enhancement or a built item and then hands the result to the workshop. A
 * factory makes the card and `setAni` stores the result, the earlier level and the outcome while
 * the first look is drawn. `setResult` swaps in the result, called by the clip or by a skip.
 * `EndAni` removes the card, fills the result page and passes control on, either to the
 * continuation of a production or to the workshop itself.
 */
#include "robots/workshop/PartAnimation.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "robots/workshop/PartsResultPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "ui/effects/AnimateCommon.h"
#include "ui/widgets/PictureSlot.h"
#include "wire/master/shop.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

COMPONENT(PartAnimation, SkipButton, FullScreenSkipButton, setResult, EndAni)

namespace {

constexpr const char* clip = "UI_energize";
constexpr float revealed = 0.9f;  // part of the clip

std::optional<Equipment> resultOf(const ResponseEnhacePartsOrWeapon& reply) {
  if (reply.resultWeapon) return equipment(*reply.resultWeapon);
  return reply.resultPart ? equipment(*reply.resultPart) : std::nullopt;
}

}  // namespace

Ref<PartAnimation> PartAnimation::make(Object& parent) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  return GetOrAddComponent<PartAnimation>(*made);
}

void PartAnimation::onFirstActive() {
  SoundManager::PlaySE("S14");
  ButtonAddSound::addNormalBtnSound(FullScreenSkipButton)->clicked.add(this, &PartAnimation::reveal);
  // Hidden before anything else, so it cannot be tapped again; `onSkipClick` fires once this card
  // shows its result.
  ButtonAddSound::addNormalBtnSound(SkipButton)->clicked.add(this, [this] {
    SkipButton->object().setActive(false);
    reveal();
    onSkipClick();
  });
}

void PartAnimation::reveal() {
  const auto animator = object().component<engine::Animator>();
  // Past this point the result is already out, and a jump would throw the clip back to 0.9.
  if (AnimateCommon::GetAniProcess(animator) >= revealed) return;
  // Called by hand because the jump may pass over the clip's own call. A second call merely draws
  // the same result again.
  setResult();
  AnimateCommon::PlayAni(animator, clip, revealed);
}

// --- an enhancement ---

Ref<PartAnimation> PartAnimation::Create(Object& parent, const ResponseEnhacePartsOrWeapon& reply,
                                         const Equipment& before) {
  const auto card = make(parent);
  card->SkipButton->object().setActive(false);
  card->setAni(reply, before);
  return card;
}

void PartAnimation::setAni(const ResponseEnhacePartsOrWeapon& reply, const Equipment& before) {
  show(before);
  // A failure reveals the item as it was. A success whose reply holds neither weapon nor part
  // leaves `result_` empty, which `EndAni` handles.
  result_ = reply.success ? resultOf(reply) : before;
  levelBefore_ = before.LV;
  outcome_ = reply.success;
}

// --- a production ---

LCB PartAnimation::CreateAndPlayANI(Object& parent, const ResponseCreatePartsOrWeapon& reply,
                                    const Equipment& made, bool isLast) {
  const auto card = make(parent);
  if (isLast) card->SkipButton->object().setActive(false);
  card->setAni(reply, made);
  return card->EndLCB = LCB::make();
}

void PartAnimation::setAni(const ResponseCreatePartsOrWeapon& reply, const Equipment& made) {
  result_ = made;
  levelBefore_ = made.LV;
  outcome_ = PartsResultPanel::production;
  show(made);
  // Must follow `show`, as it replaces the picture drawn there. Name and marks stay those of the
  // built item, and `setResult` later brings its picture back.
  showBlueprint(reply.usedResultItemInstance);
}

// The last one has left the store.
void PartAnimation::showBlueprint(Ptr<ItemInstance> blueprint) const {
  const auto store = DataManager::instance();
  // The reply's blueprint comes first; the store is asked by `targetItemUID` only without it. If
  // neither gives a row, the built item's picture stays.
  if (!blueprint)
    blueprint = store->GetItemInsList().first(&ItemInstance::UID, UpgradePartsPanel::instance->targetItemUID);
  const auto row = blueprint ? store->GetItemDataList().first(&ItemDSData::ID, blueprint->ItemID) : nullptr;
  if (!row) return;
  PictureSlot::of(Icon)->show([&](PictureSlot::Answer answer) {
    (ImageManager::Instance().get()->*ImageManager::requestFor(*row))(row->PINID, std::move(answer),
                                                                      ImageManager::Policy::NO_RETRY);
  });
}

// --- both ---

void PartAnimation::setResult() {
  if (result_) show(*result_);
}

void PartAnimation::EndAni() {
  object().destroy();
  const auto& workshop = UpgradePartsPanel::instance;
  if (!workshop) return;
  // The tables do not know what has become of it.
  if (!result_) return workshop->changePart(UpgradePartsPanel::nextPanel::targetPart, true);
  // The result page is filled before control passes on, so whoever continues finds it ready.
  workshop->m_resultPart->setDetail(*result_, levelBefore_, outcome_);
  // Only a production card has a continuation; an enhancement ends through the workshop.
  EndLCB ? static_cast<void>(EndLCB->Trigger()) : workshop->EndAni();
}
