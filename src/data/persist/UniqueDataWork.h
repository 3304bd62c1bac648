// Keeps one key text that names this device, in two places that survive a reinstallation: an item of the
// Keychain and a file of its own. On creation each is restored from the other.
//
// It acts only in a scene that carries it.
#pragma once

#include "core/async/Registered.h"

class UniqueDataWork : public Registered<UniqueDataWork> {
 public:
  static const Ref<UniqueDataWork>& Instance() { return _instance; }

  // The key found or stored last; empty when this device has none.
  const std::string& GetUnique();
  void SaveUnique(const std::string& uukey);        // only when there is none yet
  void StrongSaveUnique(const std::string& uukey);  // in any case
  void _RemoveAppUnique();                          // in both places; what was read stays in memory

 private:
  void onRegistered() override { GetUnique(); }
  std::string _GetAppUnique();
  void _SaveFile(const std::string& uukey);
  void _SaveAppUnique(const std::string& uukey);

  std::string _cacheUniqueInfo;
};
