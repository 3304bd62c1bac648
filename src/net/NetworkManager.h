// The client's side of the game server: one component for the whole run.
//
//   NetworkManager::StartQuest(questID, teamID, helperID);                    // queued: see RequestBuilders
//   NetworkManager::endQuestReplyEvent.add(this, &QuestPanel::onQuestEnded);  // see ReplyEvents
//
// Requests are sent once a frame, in order, as long as the connection has its session key. Every record that
// arrives goes by its message key to the handler registered for it (see handlers/), which brings the store up
// to date and raises events. Each attempt to connect empties the queue.
#pragma once

#include "core/async/Registered.h"
#include "engine/fields/AnyRecord.h"
#include "net/ReplyEvents.h"
#include "net/RequestBuilders.h"

#include <deque>
#include <functional>
#include <memory>
#include <string_view>

class CBHandleBase;
class NetClientBase;

class NetworkManager : public Registered<NetworkManager>, public ReplyEvents, public RequestBuilders {
 public:
  static constexpr float PING_INTERVAL = 300;  // seconds
  static constexpr int stepOrder = -1;         // before MainThreadRunner, which hands over what has arrived

  static Ref<NetworkManager> instance();

  // Connecting. The callback comes on the main thread with whether it worked; the first form waits.
  static void StartConnection();
  static void StartConnectionAsyn(std::function<void(bool)> cb);

  void addRequest(engine::AnyRecord req) { requests.push_back(std::move(req)); }
  void reset() { requests.clear(); }
  void preLoginAction() { PreLoginEvent(); }  // before a login request is queued

  // The table of all message keys, which those who handle them put in place at program start.
  static inline void (*addRoutes)() = nullptr;
  // Throws std::invalid_argument for a key that has a handler.
  static void AddPacketCallBack(std::string_view pname, std::unique_ptr<CBHandleBase> cb);
  void OnRecMsg(std::string_view msg, const std::string& headerNo);

  void onStep() override;

 private:
  void onRegistered() override { Init(); }
  void Init();
  void RequestConnectionAsyn(std::function<void(bool)> cb);
  void countHeartbeat();
  void sendRequests(NetClientBase& transport);

  std::deque<engine::AnyRecord> requests;
  float timer = 0;  // since the last periodic heartbeat, while the connection was ready
};
