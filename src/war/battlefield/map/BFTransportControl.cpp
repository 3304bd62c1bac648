/*
 * Runs the traffic from stronghold a to stronghold b. UpdateTransports() compares the reported use
 * of the route with the arrows and shipping lines at hand, drops what is no longer used and adds
 * what is new. The arrows then keep themselves going, as the end of one pass starts the next
 * through ShowNext(). Ships are sent from the fixed step, each line at its own interval.
 */
#include "war/battlefield/map/BFTransportControl.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/BFTransportShip.h"
#include "war/battlefield/map/Battlefield.h"

#include <algorithm>

COMPONENT(BFTransportControl)

Ref<BFTransportControl> BFTransportControl::Create(Object& parent, Ref<BFStronghold> a, Ref<BFStronghold> b) {
  const std::string name =
      "Transport Controller " + std::to_string(a->GetID()) + "-" + std::to_string(b->GetID());
  const auto control = Object::make(name, &parent)->add<BFTransportControl>();
  control->aSH = a;
  control->bSH = b;
  return control;
}

// The direction matters: a control from 1 to 2 does not lead from 2 to 1.
bool BFTransportControl::leads(int32_t startID, int32_t goalID) const {
  return aSH->GetID() == startID && bSH->GetID() == goalID;
}

void BFTransportControl::UpdateTransports() {
  std::vector<BFTransportLineInfo> used;
  for (const BFTransportLineInfo& info : BattlefieldMain::instance->transportLineInfos())
    if (leads(info.startID, info.goalID) && info.usage > 0) used.push_back(info);
  const auto isUsedBy = [&](int32_t country) {
    return std::ranges::count(used, country, &BFTransportLineInfo::user) > 0;
  };

  // The arrow on its way ends its pass first.
  for (const auto& indicator : std::vector(indicators)) {
    // The loop goes over a copy, because remove() erases from `indicators` itself.
    if (isUsedBy(indicator->side)) continue;
    indicator->isRemoved = true;
    if (indicator != curIndicator) remove(indicator);
  }
  for (ShippingLine& line : shippingLines)
    if (!isUsedBy(line.country)) line.Reset();
  for (const BFTransportLineInfo& info : used) {
    // Called for known lines too, since the usage may have changed; an arrow is made just for a
    // country that has none yet.
    lineOf(info.user).UpdateSpwanInterval(info.usage);
    if (std::ranges::count(indicators, info.user, [](const auto& each) { return each->side; }) == 0)
      indicators.push_back(BFTransportIndicator::Create(object(), *aSH, *bSH, info.user, false,
                                                        [this] { OnIndicateFinished(); }));
  }
  // Removals shift the list: if the second arrow is on its way and the first goes, its index falls
  // from 1 to 0. With an arrow under way ShowNext() is left to its end, or two would glide at
  // once.
  if (curIndicator)
    curIndex = static_cast<int32_t>(std::ranges::find(indicators, curIndicator) - indicators.begin());
  else
    ShowNext();
}

ShippingLine& BFTransportControl::lineOf(int32_t country) {
  const auto found = std::ranges::find(shippingLines, country, &ShippingLine::country);
  // Adding a line may move the others in memory, so the reference should not be kept past the next
  // call.
  return found != shippingLines.end() ? *found : shippingLines.emplace_back(ShippingLine{.country = country});
}

// --- arrows ---

void BFTransportControl::remove(const Ref<BFTransportIndicator>& indicator) {
  indicator->object().destroy();
  // Erases by a copy, as the argument could be an element of this very list and would change while
  // the others move up.
  std::erase(indicators, Ref(indicator));
}

void BFTransportControl::OnIndicateFinished() { ShowNext(); }

void BFTransportControl::ShowNext() {
  const auto last = std::exchange(curIndicator, nullptr);
  // An arrow that lost its country during the pass was merely flagged, and goes now.
  if (last && last->isRemoved) remove(last);
  if (indicators.empty()) {
    curIndex = -1;
    return;
  }
  // Two arrows take turns as 0, 1, 0; a single one stays at 0 and plays again. After an empty
  // list, -1 leads to 0.
  curIndex = curIndex + 1 < std::ssize(indicators) ? curIndex + 1 : 0;
  curIndicator = indicators[static_cast<size_t>(curIndex)];
  curIndicator->Play();
}

// --- ships ---

void BFTransportControl::onFixedStep() { UpdateShippingLineDisplay(); }

void BFTransportControl::UpdateShippingLineDisplay() {
  const double now = engine::Engine::get().clock.time();
  for (ShippingLine& line : shippingLines) {
    if (line.usage <= 0 || now <= line.nextSpwanTime) continue;
    // Counted from now and not from the missed time, so a long pause is not followed by a crowd of
    // ships.
    line.nextSpwanTime = now + line.interval;
    Debug::Log(name(), " spwan ship");
    // The pause between ships runs on game time, but a ship's voyage is given in UTC seconds.
    const int64_t startTime = DataManager::GetUTCNow();
    Battlefield::instance->SpwanShip()->Setup(line.country, false, aSH->object().position(),
                                              bSH->object().position(), startTime,
                                              startTime + SHIPPING_DURATION);
  }
}
