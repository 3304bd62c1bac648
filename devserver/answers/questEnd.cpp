// How a quest's battle ends: what it brings to the player and his pilots.
#include "core/enumerations.h"
#include "devserver/Server.h"
#include "devserver/friends.h"
#include "devserver/rewards.h"
#include "home/HomeMenu.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"

namespace devserver {
namespace {

constexpr int32_t cleared = 1, allGoals = 15, everything = 31;  // of a quest's reward flag
constexpr int32_t leaderShare = 5, mvpShare = 4;                // a fifth of the experience on top, a fourth

// What the client has not reported is as good as lost, and what no enemy carried is not believed.
List<DropItem> found(const QuestRun& run, const RequestEndQuest& request) {
  // A copy, so that the drops kept in the run stay whole while each match is struck off here. If
  // the run holds two of an item and the client reports three, two are given.
  List<DropItem> carried = run.drops, items;
  for (const Ptr<DropItem>& item : request.dropItemList) {
    const auto known = std::ranges::find_if(carried, [&](const Ptr<DropItem>& each) {
      return each->dropItemID == item->dropItemID && each->dropItemType == item->dropItemType;
    });
    if (known == carried.end()) continue;
    // Copied from the run's own drop and not from the report, so the client's count has no effect.
    items.push_back(make(DropItem(**known)));
    // A copy of the pointer is handed over, because the found one lies in the very list that is
    // being shortened.
    erase(carried, Ptr<DropItem>(*known));
  }
  return items;
}

// Both kinds of quests have these.
template <class Quest>
void describe(ResponseEndQuest& result, const Quest& quest) {
  result.accountExp = quest.PlayerEXP;
  result.money = quest.BasicMoney;
  result.pilotExp = quest.PilotEXP;
  // Whole numbers, rounded down: 103 experience gives the leader 20 more and the best pilot 25.
  result.leaderExpBonus = quest.PilotEXP / leaderShare;
  result.mvpExpBonus = quest.PilotEXP / mvpShare;
  result.end_story_ID = quest.EndStoryID;
}

// Carries out a won battle in two steps. result gives the player everything and builds the reply,
// while the changed rows gather in changes_; tell sends them afterwards. Each is to be called once
// and in this order, as a second result would pay again. The request and the player are held by
// reference and must outlive it.
class Victory {
 public:
  Victory(Session& session, Player& player, const RequestEndQuest& request)
      : session_(session), player_(player), request_(request) {}

  ResponseEndQuest result() {
    ResponseEndQuest result{.questType = request_.questType};
    const DSStuff& tables = session_.server.world.tables();
    const Ptr<QuestHistory> history = historyRow();
    // Goals add up over several battles: 3 before and 13 now make 15. The former value is kept to
    // tell what is new.
    const int32_t before =
        std::exchange(history->rewardFlag, history->rewardFlag | request_.missionCompeteFlag);
    ++history->competeCount;
    if (const auto quest = row(tables.QuestDSList, &QuestDSData::ID, request_.quest_id);
        quest && request_.questType == Common::QuestType::Normal) {
      describe(result, *quest);
      // True only in the battle that lifts the flag to the mark. Going from 1 to 15 pays the bonus
      // reward, but not the first one again.
      const auto reaches = [&](int32_t flag) { return before < flag && history->rewardFlag >= flag; };
      if (reaches(cleared)) reward(quest->RewardType, quest->RewardID, quest->RewardValue);
      if (reaches(allGoals)) reward(quest->BonusRewardType, quest->BonusRewardID, quest->BounsRewardValue);
      if (reaches(everything))
        reward(quest->SpecialRewardType, quest->SpecialRewardID, quest->SpecialRewardValue);
    }
    // The type decides along with the ID, as both tables are searched for the same number.
    if (const auto quest = row(tables.pilotQuestDSList, &PilotQuestDSData::ID, request_.quest_id);
        quest && request_.questType == Common::QuestType::Pilot) {
      describe(result, *quest);
      // Pilot quests have a single reward, paid at the first victory.
      if (before == 0) reward(quest->RewardType, quest->RewardID, quest->RewardValue);
    }
    // A copy, because the reply is kept in the run and must not change with the row at later
    // battles.
    result.questHistroy = make(QuestHistory(*history));
    // The helper is the one named when the battle began; the closing request has no say in it.
    result.helperID = player_.quest->start->helperAcctID;
    result.dropItemList = found(*player_.quest, request_);
    for (const Ptr<DropItem>& item : result.dropItemList) item->newFound = give(player_, changes_, *item);
    thank(session_.server, player_, result.helperID);
    player_.account->Money += result.money;
    // Read before train, which may raise it. The campaign is brought only by the battle that
    // crosses the level, not by later ones.
    const int32_t formerLevel = player_.account->LV;
    train(player_, changes_, result.accountExp);
    opensWar_ = formerLevel < HomeMenu::LIMIT_LV && player_.account->LV >= HomeMenu::LIMIT_LV;
    // Needs the experience and the bonuses that describe has put into the result. Without a
    // matching quest they stay 0.
    trainPilots(result);
    return result;
  }

  void tell() {
    changes_.send(session_);
    if (opensWar_) session_.server.war.campaign.bring(session_);
    count(session_, player_, questsWon);
  }

 private:
  Ptr<QuestHistory> historyRow() {
    for (const Ptr<QuestHistory>& history : player_.quests)
      if (history->questID == request_.quest_id && history->questType == request_.questType) return history;
    // The first victory creates the row, with an empty flag, so that result finds 0 as the former
    // value.
    return player_.quests.emplace_back(make<QuestHistory>({.UID = player_.newUID(),
                                                           .questID = request_.quest_id,
                                                           .ownerUID = player_.id(),
                                                           .questType = request_.questType}));
  }

  void reward(int32_t type, int32_t id, int32_t amount) {
    // Quests without such a reward have 0 as its type or amount.
    if (type && amount)
      give(player_, changes_,
           {.dropItemID = id, .dropItemType = static_cast<int16_t>(type), .dropCount = amount});
  }

  void trainPilots(ResponseEndQuest& result) {
    result.mvpUnitPilotUID = request_.mvpPilotUID;
    for (const Ptr<TeamSlot>& slot : player_.teams) {
      const Ptr<PilotInstance> pilot = find(player_.pilots, slot->pilotUID);
      // Counts the team that began the battle. Places of other teams, and those whose pilot is not
      // found, are passed over.
      if (slot->teamNumber != player_.quest->start->team_id || !pilot) continue;
      const bool isLeader = slot->teamIndex == 0, isMvp = pilot->UID == request_.mvpPilotUID;
      if (isLeader) result.leaderPilotUID = pilot->UID;
      result.pilotUIDList.push_back(pilot->UID);
      // Both bonuses add up: a leader who is also the best pilot gets 100 + 20 + 25 = 145 from a
      // quest worth 100. The best pilot gets his only if he is in the team.
      train(session_.server.world, *pilot,
            result.pilotExp + (isLeader ? result.leaderExpBonus : 0) + (isMvp ? result.mvpExpBonus : 0));
      changes_.pilots.push_back(pilot);
    }
  }

  Session& session_;
  Player& player_;
  const RequestEndQuest& request_;
  Changes changes_;
  bool opensWar_ = false;  // he has reached the level for it
};

// Takes the request by value, so that clearing the fights leaves the caller's own untouched. What
// remains is what endQuest compares to recognise a repeated request.
Bytes withoutFights(RequestEndQuest request) {
  request.result = nullptr;
  return encode(request);
}

// A battle that was lost or given up brings nothing. Whoever has missed the answer asks once more.
void endQuest(Session& session, Player& player, const RequestEndQuest& request) {
  const Ptr<QuestRun> run = player.quest;
  const Bytes asked = withoutFights(request);
  // The same request after the end gets the stored answer, and nothing is given twice. This must
  // come before the next check, which refuses every run that has a result.
  if (run && run->result && run->end == asked) return session.send(*run->result);
  if (!run || run->result || run->start->quest_id != request.quest_id ||
      run->start->questType != request.questType)
    throw Refusal{ErrorCode::QUEST_RECORD_NOT_FOUND, "This battle is over."};

  run->end = asked;
  if ((request.missionCompeteFlag & cleared) == 0) {
    // A defeat is stored as an answer as well, so it can be repeated and the run counts as ended.
    // The quest's history is not touched.
    run->result = make<ResponseEndQuest>({.questType = request.questType});
    return session.send(*run->result);
  }
  Victory victory(session, player, request);
  // Stored before it is sent, so that a client that misses it can ask again. Such a repetition
  // brings this reply alone, without the rows of tell.
  run->result = make(victory.result());
  session.send(*run->result);  // before the rows that it changed: the client counts up from the old ones
  victory.tell();
}

}  // namespace

// Needs no once around it, as endQuest recognises repetitions by itself.
Answers questEndAnswers() { return {on(endQuest)}; }

}  // namespace devserver
