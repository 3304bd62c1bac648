// The requests that features send most, by plain values. Each queues one record, which leaves in the next
// frame in which the connection is ready; answers come as ReplyEvents.
#pragma once

#include "core/prelude.h"

#include <cstdint>
#include <string>

struct PostDSData;
struct RequestEndQuest;

class RequestBuilders {
 public:
  // What some requests tell of the player. The store puts these in place at program start.
  static inline int64_t (*accountUID)() = nullptr;
  static inline int64_t (*masterDataTime)() = nullptr;  // of the last update

  static void Login(const std::string& ac, const std::string& pw);
  static void TMLogin(const std::string& uid, const std::string& acc, const std::string& token,
                      const std::string& source);
  static void RefreshAccount();
  static void RequestAsset();  // everything that the player owns

  static void RequestData(int64_t lastUpdateTime);                            // newer master data
  static void RequestPostDSData(const Ptr<PostDSData>& pds, int32_t action);  // a PostDSCommon::Action

  static void StartQuest(int32_t questID, int32_t teamID, int64_t helperID);
  static void StartPilotQuest(int32_t questID, int32_t teamID, int64_t helperID);
  static void EndQuest(Ptr<RequestEndQuest> request);
  static void RequestReplay(int32_t replayUID);

  static void RequestNationWarAction(int32_t action, int32_t teamSlot, int32_t expeditionID, int32_t country,
                                     const std::string& msg);
  static void SyncBattlefieldData();

  static void serialCodeRequest(const std::string& serialCode);
  static void NewbieStepFinished();
  static void RequestShareAction();
  static void Cheat(int32_t cheatNo);
};
