/*
 * Shows a guild building with the cost of its next level, and lets an officer raise it. setup
 * picks the building, and updateDetail redraws it from the guild's data, also whenever that data
 * changes. An upgrade runs from onUplvClick through the server's reply to onRequestReply, which
 * either shows an error or lets celebrate play the effect on the map. The save button opens the
 * guild's container in place of this panel, which is hidden and comes back when the container
 * closes.
 */
#include "social/guild/GuildBuildingDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "rules/TimeCommon.h"
#include "social/guild/GuildContainerPanel.h"
#include "social/guild/GuildMapPanel.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/master/places.h"
#include "wire/player/guild.h"

COMPONENT(GuildBuildingDetailPanel, TitleCaption, LvCaption, DetailLabel, UPLVCaption, UPLVDeatilLabel,
          resourceSLabel, resourceCLabel, resourceMLabel, cdTimeLabel, saveButton, uplvButton, ButtonClose)

namespace {

using Result = GuildCommon::GuildBuildingResult;

const char* textOf(Result result) {
  switch (result) {
    case Result::Enum_Success:
      return "[20449]";
    case Result::Invalid_Approver:
      return "[20451]";
    case Result::CD_Time:
      return "[20450]";
    case Result::Not_Enough_Resource:
      return "[20452]";
    case Result::Max_Level:
      return "[20452A]";
    case Result::Not_WorldWar_Stage:
      return "[20452B]";
    default:
      return nullptr;  // the requirement stands there in red already
  }
}

// A condition that is not met gets its text wrapped in the format of [20460]; otherwise the text
// passes unchanged.
std::string marked(const std::string& text, bool isMet) {
  return isMet ? text : Localize::Get("[20460]", text);
}

}  // namespace

void GuildBuildingDetailPanel::OninitDo() {
  levels = GetOrAddComponent<MultiLevelPanelRoot>(*this)->levels;
  caption(UPLVCaption, "[20392]");
  caption(saveButton, "[20391]");
  caption(uplvButton, "[20393]");
}

void GuildBuildingDetailPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(saveButton)->clicked.add(this, &GuildBuildingDetailPanel::onSaveClick);
  ButtonAddSound::addNormalBtnSound(uplvButton)->clicked.add(this, &GuildBuildingDetailPanel::onUplvClick);
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &GuildBuildingDetailPanel::removeThis);
  DataManager::GuildListUdatedEvent.add(this, &GuildBuildingDetailPanel::updateDetail);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildBuildingDetailPanel::onRequestReply);
}

void GuildBuildingDetailPanel::comeFrom(engine::Vec3 place) {
  const auto tweener = object().component<HelpTweener>();
  if (!tweener) return;
  // Each tween starts at the given place, converted into the space of its own parent. The starts
  // must be set before the tween plays. Without a tweener the panel simply appears.
  for (const auto& tween : tweener->pTweener) tween->from = tween->object().parent()->toLocal(place);
  tweener->PlayStartTween(true);
}

// Can be called when no panel is open. While an upgrade is unanswered the panel stays, because its
// own handler has to receive the reply.
void GuildBuildingDetailPanel::closeUnlessWaiting() {
  if (instance && !instance->upgrading.isWaiting()) RemovePanel();
}

// --- what is shown ---

void GuildBuildingDetailPanel::setup(int32_t building) {
  // Stored first, as updateDetail reads it now and again at each later change of the guild.
  buildID = building;
  updateDetail();
}

void GuildBuildingDetailPanel::updateDetail() {
  const auto guild = GuildCommon::getMyGuild();
  if (!guild) {
    for (const auto& cost : {resourceSLabel, resourceCLabel, resourceMLabel}) writeOn(cost, "");
    return;
  }
  const int32_t level = GuildCommon::getBuildingLvByID(guild, buildID);
  const auto row = GuildCommon::getBuilding(buildID, level);
  if (!row) return;
  writeOn(TitleCaption, row->name);
  // Levels count from 0 in the data and from 1 on the screen: level 0 reads as 1.
  caption(LvCaption, "[20344]", level + 1);
  writeOn(DetailLabel, row->Description);
  saveButton->object().setActive(row->EffectType == GuildCommon::RESOURCE_UP);
  showNextLevel(guild, GuildCommon::getBuilding(buildID, level + 1));
}

// next is null when there is no row for the level above. The button then disappears and dashes
// replace the costs and the time.
void GuildBuildingDetailPanel::showNextLevel(const Ptr<GuildData>& guild, const Ptr<BuildingDS>& next) {
  uplvButton->object().setActive(next != nullptr);
  if (!next) {
    for (const auto& value : {resourceSLabel, resourceCLabel, resourceMLabel, cdTimeLabel})
      writeOn(value, "-");
    return caption(UPLVDeatilLabel, "[20461]");
  }
  const auto showCost = [](const Ref<engine::Label>& label, int32_t cost, int64_t stock) {
    // A stock equal to the cost is enough: with a cost of 500, a stock of 500 leaves the number
    // plain and 300 marks it.
    writeOn(label, marked(std::to_string(cost), stock >= cost));
  };
  showCost(resourceSLabel, next->ResourceS, guild->resourceS);
  showCost(resourceCLabel, next->ResourceC, guild->resourceC);
  showCost(resourceMLabel, next->money, guild->money);
  // A KeyBuildingID of 0 means that no other building is required. The required level is also
  // shown one higher than it is stored, so 2 reads as 3.
  writeOn(UPLVDeatilLabel, next->KeyBuildingID == 0
                               ? "-"
                               : marked(Localize::Get("[20448]", next->KeyBuildingLV + 1,
                                                      GuildCommon::getBuildingName(next->KeyBuildingID)),
                                        GuildCommon::hasRequiredBuilding(guild, *next)));
  writeOn(cdTimeLabel, next->CDTime < 1 ? "-"
                                        : TimeCommon::GetTimeStr(engine::TimeSpan(0, next->CDTime, 0), false,
                                                                 true, "", false));
  // The button stays visible but disabled unless the guild meets the conditions and the player is
  // an officer.
  GetOrAddComponent<ButtonEnDisable>(*uplvButton)
      ->setEnable(GuildCommon::isBuildCanUpgradeTo(guild, next) && GuildCommon::isOfficer(), false);
}

// --- raising it ---

void GuildBuildingDetailPanel::onUplvClick() {
  // A second click before the reply would send the upgrade twice.
  if (upgrading.isWaiting()) return;
  // The building's ID travels in the version field.
  upgrading.send(make<RequestGuildAction>({.actionType = GuildCommon::BuildingUpgrade, .version = buildID}));
}

void GuildBuildingDetailPanel::onRequestReply(int64_t kind, int64_t result, int64_t /*account*/) {
  // The kind is tested before answered() is called, so a reply to some other guild request does
  // not end the wait for this one.
  if (kind != static_cast<int64_t>(CBHandleGuildDataSync::RequestType::UpgradeBuilding)) return;
  if (!upgrading.answered()) return;
  if (result == 0) return celebrate();
  // A result without a text, such as an unmet building requirement, opens no message.
  if (const char* text = textOf(static_cast<Result>(result)))
    ScreenManager::instance()->ShowError("", Localize::Get(text));
}

void GuildBuildingDetailPanel::celebrate() {
  const auto guild = GuildCommon::getMyGuild();
  const auto map = GuildMapPanel::instance;
  if (!guild || !map) return;
  // Read before the effect starts and copied into its callback, so the ending depends on the state
  // at the time of the reply.
  const bool isBuilding = guild->buildingCDTime > DataManager::GetUTCNow();
  // The effect has two endings. If the building time still runs, the effect is finished and this
  // panel closes at once. Otherwise a success message comes first, the effect is finished on its
  // OK, and the panel stays open.
  map->showUplvEff(buildID)->SafeSetCB(map, [map, isBuilding] {
    if (isBuilding) {
      map->FinishShowUplvEff();
      return RemovePanel();
    }
    SimpleMessageBoxPanel::Create(Localize::Get(textOf(Result::Enum_Success)), SimpleMessageBoxPanel::OK_ONLY)
        ->setOKDo(map.get(), [map] { map->FinishShowUplvEff(); });
  });
}

// --- the guild's stock ---

void GuildBuildingDetailPanel::onSaveClick() {
  const auto map = GuildMapPanel::instance;
  if (!map) return;
  object().setActive(false);
  // Counts the container as a further open level; the childSub in returnAction takes it back, so
  // the two must stay paired.
  levels->childAdd();
  const auto container = GuildContainerPanel::Create(*object().parent());
  // The back button can now close the container before anything beneath it. The number lets
  // returnAction withdraw the entry if the container closes by other means; if back itself closed
  // it, the entry is already gone and removing it does nothing.
  const int number = map->BackAction.push(&GuildContainerPanel::RemovePanel);
  // The level counter is captured apart from the panel, so childSub runs even if this panel is
  // gone. The panel is shown again only if it is still the current instance.
  container->returnAction = [map, number, detail = Ref<GuildBuildingDetailPanel>(this), open = levels] {
    if (map) map->BackAction.remove(number);
    if (detail && detail == instance) detail->object().setActive(true);
    open->childSub();
  };
}
