// Keeps touches from the screens below while the client waits: a plain blocker, a dark one for waits on the
// server, and numbered layers that parts of the client switch without disturbing each other.
//
// Plain and dark are not counted: one `hideBlocker` ends any number of shows. What a screen waits for is best
// sent through `Asking`, which has a layer of its own. Until the top of the screen stands, nothing happens.
#pragma once

#include "core/prelude.h"

#include <map>

class BlockerScripts : public Component {
 public:
  enum Layer : int32_t {  // each is switched by one part of the client
    ASSET_BUNDLE = 0,
    CLEAR_DATA = 987,
    UPGRADE_PILOTS = 988,
    UPGRADE_PARTS = 989,
    TRANSITION = 990,
    PAGE_SLIDES = 991,
    ASKING_IN_FULL = 994,
    ASKING = 995,
    CONNECTING = 996,
    MenuPanel = 997,
    HELP_TWEEN = 998,
    FUNCTION_PANEL = 999,
    INF_LIST = 1098,
  };

  Ref<Object> blocker;  // covers the screen; the others are copies of it
  static inline Ref<BlockerScripts> instance;

  static bool isBlocking();
  static void showBlocker();
  static void showDarkBlocker();  // with the small loading overlay
  static void hideBlocker();      // both, and the overlay
  static void showLayeredBlocker(int32_t layerID, bool dark);
  static void hideLayeredBlocker(int32_t layerID);

  void onCreated() override;

 private:
  Ref<Object> copy(const std::string& name) const;

  Ref<Object> Darkblocker;
  std::map<int32_t, Ref<Object>> Layeredblocker;
};
