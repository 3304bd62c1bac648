/*
 * Slides the home scene's status bar and menu away or back, and marks a prize as received with a
 * sound and a short tween.
 */
#include "rewards/giftbox/prizes.h"

#include "assets/SoundManager.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/tween/Tweener.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "rewards/model/ButtonGiftItem.h"

void prizes::hideHome() {
  HomeStatus::slide(false);
  if (HomeMenu::instance) HomeMenu::instance->object().setActive(false);
}

void prizes::showHome() {
  HomeStatus::slide(true);
  HomeMenu::ShowPanel();
}

void prizes::stamp(const Ref<ButtonGiftItem>& prize) {
  if (!prize || !prize->GetIcon) return;
  prize->setGet(true);
  SoundManager::PlaySE("S05");
  const auto fall = GetOrAddComponent<engine::TweenScale>(*prize->GetIcon);
  // The mark shrinks from 100 times its size to its own in 0.15 seconds, like a stamp coming down.
  fall->from = engine::Vec3(100);
  fall->to = engine::Vec3(1);
  fall->duration = 0.15f;
  fall->restart(true);
}
