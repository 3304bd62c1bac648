// Exchanges with the game server that carry JSON by function name, inside one common record.
//
//   JSONPacketRouter::Instance()->SendPacketJSON("RequestStartExpedition", request)
//       ->SetRoute("RespondStartExpedition", LinkCallBack::FromCB(this, [this](std::string json) { ... }));
//
// A packet does not say which request it answers, so each one that arrives ends the wait of every request:
// those that have a route for its name continue, the others will not hear of a later reply. Pushes go to the
// handlers registered for their name.
#pragma once

#include "core/async/SelectiveLinkCallback.h"
#include "core/async/Singleton.h"
#include "engine/core/OrderedMap.h"
#include "net/CJSONConvet.h"
#include "wire/player/session.h"

#include <string>
#include <vector>

class JSONPacketRouter : public Singleton<JSONPacketRouter> {
 public:
  // `obj` is a record, a value or a Json. The packet leaves at once; its reply may be ignored.
  template <class T>
  SLCB<std::string> SendPacketJSON(const std::string& funcName, const T& obj) {
    return send(getPacketJSON(funcName, obj));
  }
  template <class T>
  static Ptr<JSONPacket> getPacketJSON(const std::string& funcName, const T& obj) {
    return make<JSONPacket>({.FuncName = funcName, .JSONString = CJSONConvet::SerializeObject(obj)});
  }

  // Registered twice, a handler still hears each packet once.
  template <class Owner>
  void RegisterHandler(const std::string& key, Owner* owner,
                       void (Owner::*handler)(const std::string& json)) {
    if (!subHandler[key].contains(owner, handler)) subHandler[key].add(owner, handler);
  }

  void HandleJSONPacket(const Ptr<JSONPacket>& jsp);

  // Null if `json` is no object. `vaild` tells whether each named member holds something: a filled object or
  // array.
  static engine::Json vaildAndParseJSON(std::string_view json, bool& vaild,
                                        const std::vector<std::string>& paras);

 private:
  SLCB<std::string> send(Ptr<JSONPacket> packet);

  engine::OrderedMap<std::string, Event<const std::string&>> subHandler;
  std::vector<SLCB<std::string>> savedSLCB;  // of requests that wait for a packet
};
