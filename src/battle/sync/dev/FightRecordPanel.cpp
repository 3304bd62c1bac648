/*
 * Turns a typed command into a request for a test battle, or into a replay. The text is tried as
 * "sb", then as "scb", and if neither fits, as a battle's number. The two kinds of start share one
 * pending request, so a second is ignored until the first is answered.
 */
#include "battle/sync/dev/FightRecordPanel.h"

#include "battle/flow/BattleRequests.h"
#include "battle/sync/ReplayMain.h"
#include "battle/sync/dev/testBattles.h"
#include "core/Debug.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "net/JSONPacketRouter.h"

#include <cctype>

COMPONENT(FightRecordPanel, TitleLabel, ButtonChange, ButtonClose, NmaeInput)
SCREEN(FightRecordPanel)

namespace {

// The numbers that follow a word, each behind one space. Those from `firstSigned` on may be negative. Empty
// unless all are there.
std::vector<std::string_view> numbersAfter(std::string_view text, std::string_view word, size_t count,
                                           size_t firstSigned) {
  // The cast matters because isdigit is undefined for negative char values, which text outside
  // ASCII can produce.
  const auto isDigit = [&](size_t at) {
    return at < text.size() && std::isdigit(static_cast<unsigned char>(text[at]));
  };
  // Each occurrence of the word is tried, since an earlier one may lack its numbers.
  for (size_t found = text.find(word); found != text.npos; found = text.find(word, found + 1)) {
    std::vector<std::string_view> numbers;
    for (size_t at = found + word.size(); at < text.size() && text[at] == ' ' && numbers.size() < count;) {
      // Steps over the one space. A second space is not a digit, so it ends the row of numbers.
      // The start is taken before the sign, which keeps a minus in the result.
      const size_t start = ++at;
      if (numbers.size() >= firstSigned && at < text.size() && text[at] == '-') ++at;
      if (!isDigit(at)) break;
      while (isDigit(at)) ++at;
      numbers.push_back(text.substr(start, at - start));
    }
    // Text after the last wanted number is ignored.
    if (numbers.size() == count) return numbers;
  }
  return {};
}

template <class T>
T numberFrom(std::string_view text) {
  // The text is already known to be digits with at most a minus before them, so a failure means
  // that the value does not fit the type.
  if (const auto number = engine::toNumber<T>(text)) return *number;
  throw std::out_of_range(std::string(text) + " is too large");
}

}  // namespace

void FightRecordPanel::OninitDo() {
  NmaeInput->text = "";
  caption(TitleLabel, "[00149]");
  caption(ButtonChange, "[20007]");
}

void FightRecordPanel::onFirstActive() {
  ButtonChange->clicked.add(this, &FightRecordPanel::onSettingClick);
  ButtonClose->clicked.add(this, &FightRecordPanel::removeThis);
  for (const char* answer : {"ResponseDStartSyncBattle", "ResponseDStartCopySyncBattle"})
    JSONPacketRouter::Instance()->RegisterHandler(answer, this, &FightRecordPanel::onStarted);
}

void FightRecordPanel::onSettingClick() {
  const std::string typed = *NmaeInput->text;
  // The view points into the string above, which must outlive it.
  const std::string_view command = engine::trim(typed);
  if (command.empty()) return;
  try {
    // The order of the two does not matter, as "scb" does not contain "sb".
    if (startTest(command) || startCopy(command)) return;
  } catch (const std::out_of_range& error) {
    // A number that is too large is logged, and the replay below then finds no battle number in
    // the text and does nothing.
    Debug::LogError(error.what(), "|", Debug::callStack);
  }
  replay(typed);
}

bool FightRecordPanel::startTest(std::string_view command) {
  // All six must be there and none may be negative.
  const auto numbers = numbersAfter(command, "sb", 6, 6);
  if (numbers.empty()) return false;
  const auto number = [&](size_t index) { return numberFrom<int32_t>(numbers[index]); };
  // The typed order differs from the record's: "sb 1 9001 0 0 0 100" is team 1, battle 9001,
  // helper 0, event 0, boss level 0 and 100 percent HP.
  start("DStartSyncBattle", ReqStartStepwiseBattle{.friendAcctID = numberFrom<int64_t>(numbers[2]),
                                                   .teamID = number(0),
                                                   .battleID = number(1),
                                                   .hpDiscount = static_cast<float>(number(5)),
                                                   .bigBosslevel = number(4),
                                                   .tarEventID = number(3)});
  return true;
}

bool FightRecordPanel::startCopy(std::string_view command) {
  // Only the last two, the turn and the step, may be negative: "scb 12 1 -1 -1" passes, "scb -12 1
  // 0 0" does not.
  const auto numbers = numbersAfter(command, "scb", 4, 2);
  if (numbers.empty()) return false;
  start("DStartCopySyncBattle", ReqDStartCopySyncBattle{.targetUID = numberFrom<int64_t>(numbers[0]),
                                                        .action = numberFrom<int32_t>(numbers[1]),
                                                        .startTurn = numberFrom<int32_t>(numbers[2]),
                                                        .startStep = numberFrom<int32_t>(numbers[3])});
  return true;
}

template <class Request>
void FightRecordPanel::start(const std::string& function, const Request& request) {
  if (starting.isWaiting()) return;
  BattleRequests::awaitSyncBattle();
  starting.send(JSONPacketRouter::getPacketJSON("Request" + function, request));
}

// Both answers come here and free the panel for the next start.
void FightRecordPanel::onStarted(const std::string&) { starting.answered(); }

void FightRecordPanel::replay(std::string_view command) {
  const size_t bar = command.find('|');
  // Without a bar the whole text is the number. "12|3" gives battle 12 and unit 3.
  const auto battle = engine::toNumber<int32_t>(command.substr(0, bar));
  if (!battle) return;
  if (bar != command.npos)
    if (const auto unit = engine::toNumber<int32_t>(command.substr(bar + 1)))
      ReplayMain::replayHPTrace = *unit;
  // The unit to follow is set even when no replay starts, so "0|3" changes only the trace. Without
  // a bar the unit set before stays.
  if (*battle >= 1) replays.watch(*battle);
}
