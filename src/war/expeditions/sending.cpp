// How a team is sent on an expedition, and called back.
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/foresee.h"
#include "quests/ButtonMissionTeam.h"
#include "quests/GoATKPart.h"
#include "quests/MissionExpeditionInfo.h"
#include "quests/MissionPanel.h"
#include "quests/NorExpeditionInfo.h"
#include "quests/borrowSortie.h"
#include "rules/GiftKinds.h"
#include "rules/shop/payment.h"
#include "rules/teams/GroupCommon.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "teams/ATKUnitDetail.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/ExpedNorDetail.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/ExpeditionPanel.h"
#include "war/nation/tellResult.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/war.h"
#include "wire/master/expeditions.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

using Rules = NationWarCommon;
using Reply = CBHandleWorldWarFunctionResult::ReplyType;
using Response = ExpeditionCommon::ResponseStartExpedition;

namespace {

// A reply without a result counts as -1, which onStarted and onStopped pass over in silence.
int32_t resultOf(const std::string& json) { return CJSONConvet::ObjectParse(json).get("result", -1); }

// The expedition field carries the id that the action works on: the ID of the row for a cost query
// or a start, but the UID of the running record for a recall, which leaves the team at 0.
Ptr<RequestWorldWarAction> order(Rules::Action_type action, int64_t expedition, int32_t team = 0) {
  return make<RequestWorldWarAction>(
      {.action = static_cast<int32_t>(action), .teamslot = team, .expeditionID = expedition});
}

// What a war expedition costs this team, and whether the player has that.
bool canPay(const GoATKPart& page) {
  const auto& costs = ExpeditionPanel::cachedCost;
  // Teams count from 1 and the costs from 0, so team 2 reads costs[1]. Team 0 wraps to a huge
  // index, falls outside the list and gets cost 0, as does a team without an entry.
  const auto team = static_cast<size_t>(page.curTeam - 1);
  const int32_t cost = team < costs.size() ? costs[team] : 0;
  bool isShort = false;
  // The same cost is asked of both resources. With a cost of 50 and 30 in hand the label turns red
  // and the team is short; a cost of 0 or less shows question marks and does not count as short.
  // The shortage is gathered with |= so that enough of the second resource cannot hide a lack of
  // the first.
  const auto show = [&](const Ref<engine::Label>& label, int32_t resource) {
    const bool isMissing = cost > 0 && ChargeShopCommon::GetAllCount(resource, 0) < cost;
    label->text = cost <= 0 ? "??" : isMissing ? Localize::Get("[RED_LABEL]", cost) : std::to_string(cost);
    isShort |= isMissing;
  };
  show(page.m_MEI->CLabel, GiftKinds::ResourceC);
  show(page.m_MEI->SLabel, GiftKinds::ResourceS);
  return !isShort;
}

// The number becomes part of the text key, padded to four digits: LeaderNotMatchLV is 13 and gives
// [M21083RES0013].
std::string reasonOf(Response response) {
  return Localize::Get(engine::formatText("[M21083RES{0:0000}]", static_cast<int32_t>(response)));
}

std::string whyUnfit(const TeamSlot& place) {
  // A unit that is found is named with its reason; otherwise only its place can be named, counted
  // from 1, so index 0 reads as 1.
  const auto robot = DataManager::instance()->GetRobotInsList().first(&RobotInstance::UID, place.robotID);
  return robot
             ? Localize::Get("[UNFIT_UNIT]", robot->GroupName, GroupCommon::whyUnfit(robot, place.teamNumber))
             : Localize::Get("[UNFIT_PLACE]", place.teamIndex + 1);
}

// A team that nobody leads fails all that is asked for, even where that is nothing: then this is the reason.
std::string lackOf(Response response, int32_t team) {
  // Relies on the order of the enum, where the four requirements stand together from 13 to 16.
  // getReqStr already marks those on their own lines, so they give no text here.
  const bool isOnLines = response >= Response::LeaderNotMatchLV && response <= Response::Cond2NoEnough;
  if (response == Response::Success || isOnLines) return {};
  if (response != Response::NoCanBattleUnit) return reasonOf(response);
  const auto unfit = GroupCommon::getIncompleteTS(team);
  // If no slot is incomplete although nobody can fight, the team is reported as empty; otherwise
  // each incomplete slot adds a line of its own.
  std::string text = reasonOf(unfit.empty() ? Response::EmptyTeam : response);
  for (const auto& place : unfit) text += "\n" + whyUnfit(*place);
  return text;
}

// What a normal expedition asks of this team, and whether that holds.
bool isFit(const GoATKPart& page, const ExpeditionDS& row) {
  int32_t reasons = 0;
  // Must run before getReqStr, because it fills the reasons by which the failed lines turn red.
  const auto response = ExpeditionCommon::isExpeditionVaildToStart(row.ID, page.curTeam, reasons);
  page.m_NMEI->Request1Cation->text = ExpedNorDetail::getReqStr(reasons, row);
  const std::string lack = lackOf(response, page.curTeam);
  page.m_NMEI->Missing->setActive(!lack.empty());
  page.m_NMEI->MissingLabel->text = lack;
  return response == Response::Success;
}

// The first team stays at home.
void arrange(GoATKPart& page, const Expedition& chosen) {
  constexpr float whenOpen = 0.1f;
  constexpr int32_t firstToGo = 2;
  page.MissionPart->setActive(false);
  page.ExpeditionPart->setActive(true);
  page.m_MEI->object().setActive(chosen.Key != nullptr);
  page.m_NMEI->object().setActive(chosen.Value != nullptr);
  page.m_NMEI->setup(chosen.Value);
  // The hook both answers and rewrites the labels, for the team that is current when it is called.
  // It therefore copies the chosen pair, which must outlive this call, but reaches the page by
  // reference.
  page.mayGoHook = [&page, chosen] { return chosen.Value ? isFit(page, *chosen.Value) : canPay(page); };
  page.friendUnit->object().setActive(false);
  page.ButtonFirend->object().setActive(false);
  caption(page.m_MEI->titleCation, "[20509A]");
  caption(page.ButtonConfirm2, "[20510]");
  const std::string name =
      chosen.Key ? Rules::getExpeditionName(chosen.Key) : std::string(chosen.Value->Name);
  // The title, the buttons and the first choice of team are set 0.1 seconds later. Team 2 is
  // picked because the front button, that of team 1, is switched off.
  HelpDelayer::Instance()->SafeDelayDo(&page, whenOpen, [&page, name] {
    writeOn(MissionPanel::instance->TitleLabel, name);
    page.ButtonTeam->setEnabled(false);
    page.m_ButtonTeam.front()->component<engine::Button>()->setEnabled(false);
    page.OnTeamNumClick(firstToGo);
  });
}

// A code for which tellResult returns false is still shown to the player, as a bare number.
void tell(int32_t code, std::span<const char* const> keys) {
  if (!tellResult(code, keys))
    ScreenManager::instance()->ShowMessage("unknown error:" + std::to_string(code));
}

}  // namespace

void ExpeditionPanel::closeWar() {
  leaveScreens({"ExpeditionPanel", "AreaSelectedPanel", "NationalMapPanel"});
}

// Does nothing while an answer is outstanding, so a second click cannot send a second order. A
// running expedition is called back. Otherwise a war expedition asks for its costs first, since
// canPay needs them on the team page, while a normal one goes to that page directly. A normal one
// without a record does nothing.
void ExpeditionPanel::onStartClick() {
  if (asking.isWaiting()) return;
  const Expedition chosen = getNowSelecetedExpedition();
  const auto& [war, normal] = chosen;
  if (war) return Rules::getRuninngExpeditionData(*war) ? callBack(chosen) : askForCosts(chosen);
  const auto record = normal ? ExpeditionCommon::getNormalExpeditionDataById(normal->ID) : nullptr;
  if (record) ExpeditionCommon::isRunning(*record) ? callBack(chosen) : goToATKPannel(chosen);
}

// --- out ---

void ExpeditionPanel::askForCosts(const Expedition& chosen) {
  constexpr int32_t teams = 4;
  // Answers are appended, so costs left from an earlier query would keep the first places and be
  // read for the wrong teams.
  cachedCost.clear();
  // Kept for the last answer, which opens the team page for this expedition even if the selection
  // in the list has changed meanwhile.
  costly = chosen;
  // The answers name no team, so the order of these queries, 1 to 4, is what ties the first cost
  // to team 1.
  for (int32_t team = 1; team <= teams; ++team)
    asking.send(order(Rules::Action_type::ExpeditionCostQuery, chosen.Key->ID, team));
}

void ExpeditionPanel::goToATKPannel(const Expedition& chosen) {
  borrowSortie(*object().parent(), {.helperPage = false,
                                    .arrange = [chosen](GoATKPart& page) { ::arrange(page, chosen); },
                                    .hide = &HidePanel,
                                    .show = &ShowPanel,
                                    .leave = &closeWar,
                                    .confirmed =
                                        [self = Ref<ExpeditionPanel>(this), chosen](int32_t team, int64_t) {
                                          // The page may confirm long after this call, so the
                                          // panel is tested again before it is used.
                                          if (self) self->onExpeditionStart(chosen, team);
                                        }});
}

void ExpeditionPanel::onExpeditionStart(const Expedition& chosen, int32_t team) {
  engine::foresee("templates", ExpeditionEndEffect::prefabPath);  // which comes with the answer
  // War orders and normal ones are built differently, but both go through asking, which blocks
  // further clicks until the answer is there.
  if (chosen.Key) return asking.send(order(Rules::Action_type::StartExpedition, chosen.Key->ID, team));
  asking.send(JSONPacketRouter::getPacketJSON(
      "RequestStartExpedition",
      engine::Json::object({{"expeditionID", chosen.Value->ID}, {"TeamID", team}})));
}

// Zero shows the banner. A positive result is read as a ResponseStartExpedition, so 3 gives the
// text [M21083RES0003]. A negative one shows nothing.
void ExpeditionPanel::onStarted(const std::string& json) {
  if (!asking.answered()) return;
  const int32_t result = resultOf(json);
  if (result == 0) return showStartExpedtionEffect();
  if (result > 0)
    ScreenManager::instance()->ShowError(Localize::Get("[M21083Title]"),
                                         reasonOf(static_cast<Response>(result)));
}

void ExpeditionPanel::showStartExpedtionEffect() const {
  constexpr float seen = 2;  // seconds
  const auto banner = ExpeditionEndEffect::Create(*object().parent());
  banner->ShowEffect(true, true, &ExpeditionEndEffect::RemovePanel);
  // Closes the banner after two seconds. The banner is given as the owner of the delay, while the
  // closure holds only a plain pointer and does not keep it alive.
  HelpDelayer::Instance()->SafeDelayDo(banner, seen, [banner = banner.get()] { banner->OnQuitClick(); });
}

// --- and back ---

void ExpeditionPanel::callBack(const Expedition& running) {
  // Expects a running expedition, as onStartClick has just established; the normal record is used
  // without another test. The UID is taken before the question is asked, so the recall concerns
  // this expedition even if the selection changes while the box is open.
  const auto war = running.Key ? Rules::getRuninngExpeditionData(*running.Key) : nullptr;
  const int64_t uid = war ? war->UID : ExpeditionCommon::getNormalExpeditionDataById(running.Value->ID)->UID;
  SimpleMessageBoxPanel::Create(Localize::Get(war ? "[M21034]" : "[M21034A]"),
                                SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, uid, isWar = war != nullptr] {
        if (isWar) return asking.send(order(Rules::Action_type::RetreiveUnit, uid));
        cancelNorExpedtion(uid);
      });
}

void ExpeditionPanel::cancelNorExpedtion(int64_t uid) {
  asking.send(JSONPacketRouter::getPacketJSON("RequestStopExpedition", engine::Json::object({{"uid", uid}})));
}

void ExpeditionPanel::onStopped(const std::string& json) {
  if (!asking.answered()) return;
  const int32_t result = resultOf(json);
  if (result < 0) return;
  // Unlike a start, success has a text too: 0 gives [M21082RES0000] in a plain box, and a higher
  // number goes to the error display.
  const std::string text = Localize::Get(engine::formatText("[M21082RES{0:0000}]", result));
  if (result == 0)
    SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY);
  else
    ScreenManager::instance()->ShowError(Localize::Get("[M21082Title]"), text);
}

// --- what the war answers ---

void ExpeditionPanel::onWarActionRespond(Reply kind, int32_t code) {
  static constexpr const char* msg_Request[]{"[M21010]",  "[M21011]",  "[M21012]", "[M21013]",
                                             "[M21014]",  "[M21015]",  "[M21016]", "[M21016A]",
                                             "[M21016B]", "[M21016C]", "[M21016D]"};
  static constexpr const char* retrive_msg_Request[]{"[M21032]", "[M21033]"};
  // The kind is tested before answered() is called, so a reply to some other war action does not
  // touch what asking keeps track of.
  const bool isOurs = kind == Reply::ExpeditionCostQuery || kind == Reply::StartExpedition ||
                      kind == Reply::RetreiveExpeditionResult;
  if (!isOurs || !asking.answered()) return;
  if (kind == Reply::RetreiveExpeditionResult) return tell(code, retrive_msg_Request);
  if (kind == Reply::StartExpedition) return code == 0 ? showStartExpedtionEffect() : tell(code, msg_Request);
  // For a cost query the code is the cost itself. The team page opens only when no query is
  // outstanding any more, so that canPay finds the costs of all four teams.
  cachedCost.push_back(code);
  if (!asking.isWaiting()) goToATKPannel(costly);
}
