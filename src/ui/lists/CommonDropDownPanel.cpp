/*
 * Builds a drop-down list against a button, sizes it to its rows and reports the row chosen.
 * Create makes the object and init ties it to the button; then come the setters, and setup last,
 * because it places the window by the cell size held at that moment and fills the table. A choice,
 * a click on the button and a touch elsewhere end in RemovePanel, which leaves onExitCB alone;
 * ExitRemovePanel raises it first.
 */
#include "ui/lists/CommonDropDownPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/core/ActiveList.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Panel.h"
#include "ui/effects/PointerEffect.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/OneCommonDropDown.h"
#include "ui/panels/PanelExit.h"

#include <algorithm>

COMPONENT(CommonDropDownPanel, battleRecordSCRView, scrollBG)

using Self = CommonDropDownPanel::Self;

Self CommonDropDownPanel::Create(Object& parent, const Ref<engine::Button>& initBtn, float nHeight,
                                 RowMaker createCB) {
  // The test goes by button, so a list open for another button does not stop this one.
  const auto isOpen = [&](const Self& list) { return list->sinitBtn == initBtn; };
  if (std::ranges::any_of(engine::Engine::get().world.findComponents<CommonDropDownPanel>(true), isOpen))
    return nullptr;
  const auto object =
      engine::Engine::get().templates.instantiate("prefabs/NationalWar/CommonDropDownList", &parent);
  const auto list = GetOrAddComponent<CommonDropDownPanel>(*object);
  list->init(initBtn, nHeight, std::move(createCB));
  return list;
}

void CommonDropDownPanel::init(const Ref<engine::Button>& initBtn, float nHeight, RowMaker createCB) {
  if (!createCB)
    createCB = [](Object& parent) { return Ref<Object>(&OneCommonDropDown::Create(parent)->object()); };
  sinitBtn = initBtn;
  sNHeight = nHeight;
  const auto face = initBtn->componentInChildren<engine::Sprite>();
  sNWidth = static_cast<float>(*face->width);
  // Rows start out as tall as the button's sprite plus cellPadding: 40 gives a pitch of 42.
  setCellSize(face->height);
  object().setLocalPosition(initBtn->object().localPosition());
  battleRecordSCRView->CreateItemCB = [this, createCB] {
    return createCB(battleRecordSCRView->table->object());
  };
  battleRecordSCRView->InitItemCB = [this](std::any& entry, Object& row) {
    const auto choice = row.component<OneCommonDropDown>();
    choice->setup(payloadAs<CommonDropDownPanelItem>(entry), AutoAdjustWidth ? sNWidth : 0,
                  battleRecordSCRView->cellHeightOrWidth);
    // Switched both on and off at each filling, so that a row used again for another entry does
    // not keep the mark.
    if (choice->coverSprite)
      choice->coverSprite->object().setActive(row.component<InfiniteItemBehavior>()->realDataIndex == chosen);
    choice->onClickCB = [this](const CommonDropDownPanelItem& item) {
      // Listeners hear of the choice before the list is told to close.
      onSelectCB(item.data.value);
      RemovePanel();
    };
  };
}

Self CommonDropDownPanel::setCellSize(int32_t size) {
  battleRecordSCRView->cellHeightOrWidth = static_cast<float>(size) + cellPadding;
  return this;
}
Self CommonDropDownPanel::setAutoAdjustWidth(bool onOff) {
  AutoAdjustWidth = onOff;
  return this;
}
Self CommonDropDownPanel::setBG(const std::string& altas, const std::string& spriteName) {
  scrollBG->atlas = engine::Atlas::load(altas);
  scrollBG->sprite = spriteName;
  return this;
}

void CommonDropDownPanel::setup(std::vector<CommonDropDownPanelItem> data, int32_t defItem,
                                ShowPosition spPos) {
  m_ShowPos = spPos;
  chosen = defItem;
  count = static_cast<int32_t>(data.size());
  // Reads m_ShowPos, count and the cell height, so it must follow the lines above.
  place();
  battleRecordSCRView->InitTableView(data, 0, false);  // it always opens at its beginning
}

// The window hangs down from the first row's upper edge. Above the button its lower edge meets the button's
// upper one.
void CommonDropDownPanel::place() {
  const float pitch = battleRecordSCRView->cellHeightOrWidth;
  const float height = std::min(pitch * static_cast<float>(count), sNHeight);
  const engine::Vec3 button = sinitBtn->object().localPosition();
  const auto half = static_cast<float>(sinitBtn->componentInChildren<engine::Sprite>()->height / 2);
  // With the button at y 100, half 20 and three rows of pitch 42, height is 126 and the upper edge
  // lies at 80 for DOWN, at 246 otherwise, SelfUP included. The object goes half a pitch lower, to
  // 59 or 225, the middle of the first row.
  const float top = m_ShowPos == DOWN ? button.y - half : button.y + half + height;
  object().setLocalPosition({button.x, top - pitch / 2, object().localPosition().z});
  scrollBG->resize(static_cast<int>(sNWidth), static_cast<int>(height));
  scrollBG->object().setLocalPosition({scrollBG->object().localPosition().x, pitch / 2, 0});
  engine::Panel& window = *battleRecordSCRView->panel();
  window.region.height = height;
  // The window's middle, seen from the object: 21 - 63 = -42 in that example, which puts its upper
  // edge at 21, half a pitch up.
  window.region.y = pitch / 2 - height / 2;
}

void CommonDropDownPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(sinitBtn)->clicked.add(this, &CommonDropDownPanel::RemovePanel);
  PointerEffect::Instance();
  PointerEffect::OnTouchOrClick.add(this, &CommonDropDownPanel::onTouch);
}

void CommonDropDownPanel::onTouch(engine::Vec2 position) {
  auto& input = engine::module<engine::Input>();
  const Ref<Object> touched = input.objectAt(position);
  const bool isButton = touched && sinitBtn && touched->isWithin(sinitBtn->object());  // its click closes it
  // A touch that hits nothing counts as outside and closes the list.
  if (isButton || (touched && touched->isWithin(object()))) return;
  input.touch(input.currentId)->pressed = nullptr;  // what lies there was not meant
  RemovePanel();
}

void CommonDropDownPanel::RemovePanel() {
  PanelExit::close(object(), [] {});
}

void CommonDropDownPanel::ExitRemovePanel() {
  onExitCB();
  RemovePanel();
}
