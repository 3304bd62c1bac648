/*
 * Shows help pictures as a row of pages that the player turns by arrows or by dragging. Show
 * empties the viewer, fills the grid and settles on the first page; after that, the current page
 * is worked out from how far the drag object has moved. Arrows and drags both end in centreOn,
 * which starts a spring, and only when that has finished do the arrows and the page bar change.
 */
#include "tutorial/PanelBattleTutorial.h"

#include "assets/SoundManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PanelSpring.h"
#include "tutorial/OneNewbieImage.h"
#include "ui/widgets/DotProgressBar.h"

#include <algorithm>
#include <cmath>

COMPONENT(PanelBattleTutorial, gridImage, drag, colliderBlocker, buttonLeft, buttonRight, buttonExit, pageBar)

using engine::PanelSpring, engine::Vec3;

Ref<PanelBattleTutorial> PanelBattleTutorial::Create(Object& parent) {
  return engine::Engine::get()
      .templates.instantiate("prefabs/Tutorial/Battle Tutorial Panel", &parent)
      ->component<PanelBattleTutorial>();
}

void PanelBattleTutorial::onCreated() {
  buttonLeft->clicked.add(this, [this] { turn(-1); });
  buttonRight->clicked.add(this, [this] { turn(1); });
  buttonExit->clicked.add(this, &PanelBattleTutorial::exit);
  drag->dragFinished.add(this, &PanelBattleTutorial::onDragged);
  // Taken before anything moves, since all page positions are counted from here.
  origDragPos = drag->object().localPosition();
  Reset();
}

void PanelBattleTutorial::Reset() {
  PanelSpring::stop(drag->object());
  // No page has this index, so the check at the end of fill sees a change even for page 0 and sets
  // up the arrows.
  lastIndex = -1;
  for (const auto& page : std::exchange(images, {})) page->object().destroyNow();
  drag->object().setLocalPosition(origDragPos);
  drag->panel()->offset = engine::Vec2{0, 0};
  colliderBlocker->setActive(false);
  object().setActive(false);
}

void PanelBattleTutorial::Show(const std::vector<std::string>& names, std::function<void()> atEnd) {
  fill(names, std::move(atEnd));
}
void PanelBattleTutorial::Show(const std::vector<engine::TexturePtr>& pictures, std::function<void()> atEnd) {
  fill(pictures, std::move(atEnd));
}

template <class Entry>
void PanelBattleTutorial::fill(const std::vector<Entry>& entries, std::function<void()> atEnd) {
  Reset();
  // Reset leaves the old callback alone; one that has not run yet is replaced here and never runs.
  callback = std::move(atEnd);
  for (const Entry& entry : entries) {
    images.push_back(OneNewbieImage::Create(gridImage->object()));
    images.back()->Init(entry);
  }
  object().setActive(true);
  gridImage->place();
  pageBar->Init(0, maxIndex() + 1);
  CheckSelectionChange();
}

// --- turning the pages ---

float PanelBattleTutorial::pagesMoved() const {
  // The row slides left as the pages advance: with cells 900 wide, a row that stands 450 left of
  // its origin has moved 0.5 pages.
  return (origDragPos.x - drag->object().localPosition().x) / gridImage->cellWidth;
}

int32_t PanelBattleTutorial::GetSelectedIndex() const {
  // Rounds to the nearest page, halves upwards: 1.4 gives 1 and 1.5 gives 2. An empty viewer gives
  // 0.
  const auto nearest = static_cast<int32_t>(std::floor(pagesMoved() + 0.5f));
  return std::clamp(nearest, 0, std::max(0, maxIndex()));
}

void PanelBattleTutorial::turn(int32_t pages) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  const int32_t page = lastIndex + pages;
  if (page >= 0 && page <= maxIndex()) centreOn(page);
}

// A short drag turns the page, too.
void PanelBattleTutorial::onDragged() {
  constexpr float enough = 0.15f;
  const float way = pagesMoved() - static_cast<float>(lastIndex);
  // Up to 0.15 of a page springs back. Beyond that each page begun counts: 0.4 gives ceil(0.25) =
  // 1, and -1.3 gives two pages back.
  const float pages = std::copysign(std::ceil(std::max(0.0f, std::abs(way) - enough)), way);
  centreOn(std::clamp(lastIndex + static_cast<int32_t>(pages), 0, maxIndex()));
}

void PanelBattleTutorial::centreOn(int32_t page) {
  constexpr float strength = 13;
  colliderBlocker->setActive(true);
  const Vec3 way{static_cast<float>(page) * gridImage->cellWidth, 0, 0};
  PanelSpring& spring = PanelSpring::start(drag->object(), origDragPos - way, strength);
  // Keeps the handler from being there twice, should start hand back the spring of an earlier
  // turn.
  spring.finished.removeAll(this);
  spring.finished.add(this, &PanelBattleTutorial::OnCenterFinished);
}

void PanelBattleTutorial::OnCenterFinished() {
  colliderBlocker->setActive(false);
  CheckSelectionChange();
}

void PanelBattleTutorial::CheckSelectionChange() {
  const int32_t page = GetSelectedIndex();
  if (page == lastIndex) return;
  lastIndex = page;
  pageBar->setIdx(page);
  buttonLeft->object().setActive(page > 0);
  buttonRight->object().setActive(page < maxIndex());
}

void PanelBattleTutorial::exit() {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  object().setActive(false);
  // Emptied before it runs, so that the callback may open the viewer again with a new callback,
  // which then stays.
  if (const auto atEnd = std::exchange(callback, nullptr)) atEnd();
}
