// The development server's referee: fights its battles as the game does, see devserver/Referee.h.
//
// It hears questions by its standard input and answers them one after the other, each as a record behind its
// length. The battle of the last question stays at hand: whoever goes on with it need not wait until it is
// taken up again.
#include "core/Common.h"
#include "devserver/ruling.h"
#include "engine/core/log.h"
#include "engine/core/rehearsal.h"
#include "engine/math/Random.h"
#include "engine/system/TemporaryHome.h"
#include "net/Framing.h"
#include "tools/referee/Match.h"
#include "wire/codec.h"

#include <cstdio>
#include <optional>
#include <unistd.h>

namespace {

using devserver::RefereeQuestion;
using devserver::Ruling;

class Referee {
 public:
  Ruling decide(const RefereeQuestion& question) {
    if (question.tables) tables_ = *question.tables, match_.reset();
    const std::string battle = encode(*question.battle);
    if (!match_ || battle != known_) {
      match_.reset();  // there is one engine at a time
      match_.emplace(tables_, question.content, *question.battle);
    }
    known_.clear();  // whatever fails on the way
    for (engine::Random* luck : {&engine::Random::game(), &engine::Random::presentation()})
      luck->seed(static_cast<uint32_t>(question.luck));
    if (question.order)
      if (const int32_t refusal = match_->battle().obey(*question.order)) return {.refusal = refusal};
    match_->battle().goOn(question.playsOut);
    const BattleResult& record = match_->record();
    known_ = encode(record);
    return {.turns = record.battleTurnInfos, .result = record.battleResult};
  }

 private:
  DSStuff tables_;
  std::optional<Match> match_;
  std::string known_;  // the record of the match
};

std::optional<std::string> hear(size_t length) {
  std::string heard(length, '\0');
  if (std::fread(heard.data(), 1, length, stdin) != length) return {};
  return heard;
}

void listen(Referee& referee) {
  // Nobody else would end one that never comes to an end, once its server is gone.
  constexpr unsigned longest = 60;  // seconds
  while (const auto length = hear(4)) {
    const auto question = hear(static_cast<size_t>(Framing::BytesToInt(*length, 0)));
    if (!question) return;
    alarm(longest);
    const std::string answer = encode(referee.decide(*decode<RefereeQuestion>(*question)));
    alarm(0);
    std::string frame = Framing::IntToBytes(static_cast<int32_t>(answer.size()));
    frame += answer;
    std::fwrite(frame.data(), 1, frame.size(), stdout);
    std::fflush(stdout);
  }
}

}  // namespace

int main() {
  const engine::TemporaryHome home;
  engine::isRehearsal = engine::isUnseen = true;
  Common::location = Common::locationFunctionControl = "JP";
  Referee referee;
  return engine::guarded("the referee", [&] { listen(referee); }) ? 0 : 1;
}
