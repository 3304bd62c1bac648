/*
 * Settles battles one at a time by a child process, to which each question and from which each
 * answer goes with its length in 4 bytes before it. `goOn` and `playOut` make a case and `ask`
 * appends it to the queue. `poll` puts the first case before the program, looks for its ruling,
 * writes that into the battle and tells whoever asked, then turns to the next. So somebody has to
 * keep polling, unless `isAwaited` is set: then `ask` polls until its own case is closed.
 */
#include "devserver/Referee.h"

#include "devserver/SyncBattle.h"
#include "devserver/World.h"
#include "engine/core/log.h"
#include "engine/system/ChildProcess.h"
#include "net/Framing.h"

#include <chrono>

namespace devserver {
namespace {

using Clock = std::chrono::steady_clock;

const Refusal noReferee{103, "The referee is not there. Please try again later."};  // its text is shown

}  // namespace

struct Referee::Program {
  explicit Program(std::string file) : path(std::move(file)), process({path}) {}

  const std::string path;
  engine::ChildProcess process;
  int64_t tables = 0;  // the world's revision that it knows
  std::string unsent{}, heard{};
  Clock::time_point asked{};

  // Does not block: it sends what the process will take, adds what has come, and returns nothing
  // until the answer is whole. One of 10 bytes is whole when 14 have been heard.
  std::optional<std::string> answer() {
    unsent.erase(0, process.write(unsent));
    heard += process.read();
    constexpr size_t head = 4;
    if (heard.size() < head) return {};
    const auto length = static_cast<size_t>(Framing::BytesToInt(heard, 0));
    if (heard.size() < head + length) return {};
    return std::exchange(heard, {}).substr(head);
  }
  bool hasFailed(std::chrono::seconds patience) const {
    return process.hasEnded() || Clock::now() > asked + patience;
  }
};

std::unique_ptr<Referee::Program> Referee::spare;

Referee::Referee(const World& world, engine::Random& luck, std::string content)
    : world_(world), luck_(luck), content_(std::move(content)) {}

Referee::~Referee() {
  if (!program_) return;
  // With no case open the program is idle and the next referee can use it. Otherwise it may still
  // answer a question that nobody remembers, and that answer would be taken for another's.
  if (cases_.empty())
    spare = std::move(program_);
  else
    program_->process.kill();
}

void Referee::goOn(Ptr<BattleResult> battle, const Ptr<UnitOrder>& order, Told told) {
  ask({.battle = std::move(battle), .question = {.order = order, .luck = draw()}, .told = std::move(told)});
}
void Referee::playOut(Ptr<BattleResult> battle, Told told) {
  playOut(std::move(battle), draw(), std::move(told));
}
void Referee::playOut(Ptr<BattleResult> battle, int32_t seed, Told told) {
  ask({.battle = std::move(battle), .question = {.playsOut = true, .luck = seed}, .told = std::move(told)});
}

void Referee::ask(Case next) {
  next.question.content = content_;
  bool isOpen = true;
  // The reference to a local holds because the loop below does not end before this case is closed.
  if (isAwaited)
    next.told = [&isOpen, told = std::move(next.told)](const Refusal* whyNot) {
      isOpen = false;
      told(whyNot);
    };
  cases_.push_back(std::move(next));
  for (poll(); isAwaited && isOpen; poll()) {
    constexpr int moment = 100;  // milliseconds
    program_->process.wait(moment, !program_->unsent.empty());
  }
}

void Referee::poll() {
  do
    if (!cases_.empty() && !isPut_) put();
  while (!cases_.empty() && isFirstDone());
}

// The battle is sent as it stands now: it may have been given up meanwhile.
void Referee::put() {
  Case& first = cases_.front();
  if (!program_) program_ = std::move(spare);
  // Whatever is read here belongs to no question and is dropped.
  if (program_) program_->process.read();  // and hears of its end
  if (!program_ || program_->process.hasEnded() || program_->path != program)
    program_ = std::make_unique<Program>(program);
  first.question.battle = first.battle;
  first.question.tables = nullptr;
  // Tables go along only if the program knows another revision. A new one starts at 0: if the
  // world is at 3, its first question carries them and the next does not, until the revision
  // changes.
  if (std::exchange(program_->tables, world_.revision()) != world_.revision())
    first.question.tables = make(DSStuff(world_.tables()));
  const std::string question = encode(first.question);
  program_->unsent = Framing::IntToBytes(static_cast<int32_t>(question.size()));
  program_->unsent += question;
  program_->asked = Clock::now();
  isPut_ = true;
}

// False while it is before the referee.
bool Referee::isFirstDone() {
  // Counted for each case. After the first failure `true` makes `poll` put the same case again,
  // before a new program; after the second the case is closed with a refusal. Two tries of 10
  // seconds fit into the client's 30.
  constexpr int mostFailures = 2;
  Ruling ruling;
  const auto answer = program_->answer();
  const bool isHeard = answer && engine::guarded("the referee's answer", [&] { decode(*answer, ruling); });
  if (!isHeard) {
    // Clients wait for half a minute, and it has a second try.
    const std::chrono::seconds patience(isAwaited ? 60 : 10);
    if (!answer && !program_->hasFailed(patience)) return false;
    program_->process.kill();
    engine::logError("the referee has failed");
    isPut_ = false;
    if (++cases_.front().failures >= mostFailures) close(&noReferee);
    return true;
  }
  if (ruling.refusal != 0) {
    const Refusal broken = ruleBroken(ruling.refusal);
    return close(&broken), true;
  }
  BattleResult& battle = *cases_.front().battle;
  if (battle.battleResult == 0) {  // else it has been given up
    battle.battleTurnInfos = ruling.turns;
    battle.battleResult = ruling.result;
  }
  return close(nullptr), true;
}

// The case leaves the queue before anybody is told, since `told` may ask for the next ruling and
// poll in turn. What `whyNot` points to need not outlive this call.
void Referee::close(const Refusal* whyNot) {
  const Told told = std::move(cases_.front().told);
  cases_.pop_front();
  isPut_ = false;
  engine::guarded("what follows a ruling", [&] { told(whyNot); });
}

}  // namespace devserver
