/*
 * Shows the helper of the last battle on a card and sends him a friend request if the player wants
 * it. Setup copies the helper's data and remembers his ID, Show plays the opening, and the buttons
 * work once the scaling has ended. The answer does not return to the click handler but arrives
 * through NetworkManager's event, where OnRequestCallback either closes the panel or shows a
 * message.
 */
#include "battle/sync/result/ResultAddFriendPanel.h"

#include "assets/SoundManager.h"
#include "battle/sync/BattleRecord.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgetTweens.h"
#include "net/NetworkManager.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/friends.h"

#include <array>

COMPONENT(ResultAddFriendPanel, labelName, labelPilotLv, labelATK, spriteRareBG, spriteRareText, spriteGrow,
          spriteRein, spriteUnitType, spriteLandform, texturePilotIcon, buttonRequest, buttonCancel,
          scaleTweener, alphaTweener)

namespace {

constexpr int64_t requestReply = 0;  // what the reply to a request says

// The index is the kind itself, and entry 0 only fills the place: kind 2 gives "ms_type_medium",
// while 0 and 4 hide the sprite.
constexpr std::array unitTypes{"", "ms_type_light", "ms_type_medium", "ms_type_heavy"};
constexpr std::array landforms{"", "ms_type_army", "ms_type_airforce", "ms_type_navy"};

// Numbers that have no sprite hide it.
template <size_t count>
void showKind(engine::Sprite& sprite, const std::array<const char*, count>& names, int32_t kind) {
  const bool isKnown = kind > 0 && static_cast<size_t>(kind) < count;
  sprite.object().setActive(isKnown);
  if (isKnown) sprite.sprite = names[static_cast<size_t>(kind)];
}

}  // namespace

void ResultAddFriendPanel::onCreated() {
  OnePerScene::onCreated();
  buttonRequest->clicked.add(this, &ResultAddFriendPanel::OnRequestClick);
  buttonCancel->clicked.add(this, &ResultAddFriendPanel::OnCancelClick);
  // Until the scaling has ended neither button takes a click.
  scaleTweener->finished.add(this, [this] { setButtons(true); });
  NetworkManager::FriendRequestReplyEvent.add(this, &ResultAddFriendPanel::OnRequestCallback);
  setButtons(false);
  object().setActive(false);
}

void ResultAddFriendPanel::setButtons(bool on) {
  buttonRequest->setEnabled(on);
  buttonCancel->setEnabled(on);
}

// Returns early when the battle had no helper or the remembered one is somebody else. helperID
// then stays 0, isFilled() is false and ResultPanel does not open this panel.
void ResultAddFriendPanel::Setup(const BattleResultInfo& result) {
  const auto helper = Common::helper;
  if (result.helperID == 0 || !helper || helper->helperID != result.helperID) return;
  helperID = helper->helperID;
  labelName->text = helper->helperName;
  labelPilotLv->text = Localize::Get("[00011]") + std::to_string(helper->pilotLV);
  labelATK->text = std::to_string(helper->robotCP);
  showKind(*spriteUnitType, unitTypes, helper->robotType);
  showKind(*spriteLandform, landforms, helper->robotLandform);
  const auto pilots = DataManager::instance()->GetPilotDataList();
  // When the pilot is not in the master list, the portrait and its marks are left as they are;
  // name, level and the rest are already filled in.
  if (const auto pilot = pilots.first(&PilotDSData::ID, helper->pilotID))
    showPilot(*pilot, helper->pilotGrown, helper->pilotRein,
              {texturePilotIcon, spriteRareText, spriteRareBG, spriteGrow, spriteRein});
}

void ResultAddFriendPanel::Show() {
  object().setActive(true);
  scaleTweener->restart(true);
  alphaTweener->restart(true);
}

void ResultAddFriendPanel::OnRequestClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  asking.send(make<RequestFriendAction>(
                  {.action = FriendRelatedStaticFunc::FriendSendRequest, .targetFriendAcctID = helperID}),
              Asking::Cover::full);
}

void ResultAddFriendPanel::OnRequestCallback(int64_t reqAction, int64_t reqResult) {
  // The event also brings replies to other friend actions. The action is compared first, so
  // answered() is not asked about those.
  if (reqAction != requestReply || !asking.answered()) return;
  const char* text = FriendRelatedStaticFunc::requestMessage(reqAction, reqResult);
  // A result without a message simply closes the panel. With one, the panel stays open beneath the
  // message.
  if (!text) return object().setActive(false);
  ScreenManager::instance()->ShowMessage(Localize::Get("[20001]"), Localize::Get(text), OwnedAction(),
                                         OwnedAction());
}

void ResultAddFriendPanel::OnCancelClick() {
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  object().setActive(false);
}
