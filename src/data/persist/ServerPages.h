// The page folder that belongs to the chosen game server; another one opens as soon as the player chooses
// another server.
#pragma once

#include "core/Common.h"
#include "data/persist/PageFilleSaver.h"

template <class T>
class ServerPages {
 public:
  using Saver = PageFilleSaver<std::string, T>;

  explicit ServerPages(std::string folder) : folder(std::move(folder)) {}

  const Ptr<Saver>& operator->() {
    if (!saver || server != Common::serverID) {
      server = Common::serverID;
      saver = std::make_shared<Saver>(Common::GetSaveDataPath(folder + std::to_string(server)), -1, -1);
    }
    return saver;
  }

 private:
  std::string folder;
  Ptr<Saver> saver;
  int32_t server = -1;
};
