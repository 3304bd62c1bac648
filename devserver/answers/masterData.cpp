// The tables of the game, and how client and server find out which of them differ.
#include "devserver/Server.h"
#include "engine/crypto/encoding.h"
#include "wire/player/session.h"

#include <algorithm>

namespace devserver {
namespace {

// The client waits for the hashes after every change of its tables.
void sendTables(Session& session, const DSStuff& tables) {
  session.send(tables);
  // Without any table in the list no hashes follow.
  if (!tables.forceUpdatedList.empty()) session.send(session.server.world.hashesOf(tables.forceUpdatedList));
}

void sendChanges(Session& session, const UpdateDSDataRequest& request) {
  sendTables(session, session.server.world.changesSince(request.lastUpdateTime));
}

void compareHashes(Session& session, const engine::Json& request) {
  const HashTree& hashes = session.server.world.hashes();
  DSHashList tables;
  // The client's hash comes as base64 text and is decoded before it is compared. If it matches,
  // the list stays empty; otherwise it names each table with its hash, and the client can find out
  // which differ.
  if (engine::fromBase64(request["bigHash"].asText()) != hashes.bigHash)
    for (const auto& [table, hash] : hashes.midHashs)
      tables.addList.push_back(make<DSHash>({.FieldNameInStuff = table, .Hash = hash}));
  session.send(tables, "MidHashList");
}

void sendTablesAskedFor(Session& session, const engine::Json& request) {
  std::vector<Text> names;
  for (const engine::Json& name : request["fieldName"].items()) names.push_back(name.asText());
  if (!names.empty()) sendTables(session, session.server.world.only(names));
  // Comes last and in every case, even when no table was named.
  session.send(JSONPacket{"ResponseDSField", "{}"});
}

// The lists that the client lacks, or holds with another hash.
PostDSData postDataWithout(const PostDSData& now, const RequestGetPostDS& held) {
  // This is the hash of the whole data, not of the part that is sent, so it fits what the client
  // holds once it has added the part.
  PostDSData part{.BigHash = now.BigHash};
  for (size_t i = 0; i < now.hashListID.size(); ++i) {
    // IDs and hashes are parallel lists, so the position of an ID is that of its hash.
    const size_t at =
        static_cast<size_t>(std::ranges::find(held.hashListID, now.hashListID[i]) - held.hashListID.begin());
    // If the client has A and B with their hashes, C is not found and gives position 2, which
    // fails the bound, so C is sent. The bound also covers a client that sends fewer hashes than
    // IDs.
    if (at < held.hashList.size() && held.hashList[at] == now.hashList[i]) continue;
    // The ID doubles as the name of a field of PostDSData. One that names no field would leave
    // nothing to dereference here.
    const engine::Field& list = *engine::recordType<PostDSData>().field(now.hashListID[i]);
    list.in<engine::Handles>(&part) = list.in<engine::Handles>(&now);
    part.hashListID.push_back(now.hashListID[i]);
    part.hashList.push_back(now.hashList[i]);
  }
  return part;
}

void comparePostData(Session& session, const RequestGetPostDS& request) {
  enum Action { bigHash, smallHash };
  enum DiffFlag { same, differs, changes };
  const PostDSData& now = session.server.world.postData();
  // The first round compares one hash and answers with a flag alone; the second brings the lists.
  // Any other action is treated as the second.
  if (request.action == bigHash)
    session.send(ResponseGetPostDS{request.bigHash == now.BigHash ? same : differs});
  else
    session.send(ResponseGetPostDS{changes, make(postDataWithout(now, request))});
}

}  // namespace

Answers masterDataAnswers() {
  return {on(sendChanges), on("RequestDSHashHandSnake", compareHashes),
          on("RequestDSField", sendTablesAskedFor), on(comparePostData)};
}

}  // namespace devserver
