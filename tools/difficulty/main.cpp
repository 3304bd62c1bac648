// Can quests be won by the team that a player has when they open? An account grows through the story, and
// tries each quest as soon as it opens: so often on auto, and so often by hand.
//
//   build/play/difficulty [TRIES] [SEED] [QUEST]
#include "engine/core/rehearsal.h"
#include "engine/system/TemporaryHome.h"
#include "tests/quests/Campaign.h"

#include <cstdio>
#include <cstdlib>
#include <set>

namespace {

class Measuring {
 public:
  Measuring(int tries, int32_t seed, int32_t only) : tries(tries), only(only) {
    engine::Random::game().seed(seed);
    campaign.server.luck.seed(static_cast<uint32_t>(seed));
  }
  void run() {
    Record story;
    std::printf("quest                               auto          by hand        level, pilots\n");
    for (const int32_t quest : Campaign::story) {
      tryWhatOpens();
      while (!campaign.play(quest, story)) std::printf("%d is a wall\n", quest);
      campaign.spend();
    }
    tryWhatOpens();
  }

 private:
  void tryWhatOpens() {
    constexpr int32_t tutorial = 9;  // a chapter
    for (const auto& quest : campaign.server.world.tables().QuestDSList)
      if (quest->ChapterID != tutorial && campaign.isOpen(quest->ID) && tried.insert(quest->ID).second)
        measure(*quest);
  }
  void measure(const QuestDSData& quest) {
    if (only && quest.ID != only) return;
    std::printf("%d %-28s", quest.ID, quest.Name.c_str());
    Record all;
    for (const bool isByHand : {false, true}) {
      Record record;
      campaign.isByHand = isByHand;
      for (int i = 0; i < tries; ++i) campaign.rehearse(quest.ID, record);
      std::printf(" %3.0f %% in %4.1f  ", 100 * record.average(record.wins), record.average(record.turns));
      all = record;
    }
    campaign.isByHand = false;
    std::printf(" %2d, %.0f\n", campaign.player().account->LV, all.average(all.pilotLevels));
    std::fflush(stdout);
  }

  const int tries;
  const int32_t only;  // this quest; 0: all
  Campaign campaign;
  std::set<int32_t> tried;
};

}  // namespace

int main(int argc, char** argv) {
  const engine::TemporaryHome home;
  engine::isRehearsal = true;
  const auto option = [&](int index, int standard) {
    return argc > index ? std::atoi(argv[index]) : standard;
  };
  Measuring(option(1, 20), option(2, 1), option(3, 0)).run();
}
