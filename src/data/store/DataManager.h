// The one store of the game's state on this device.
//
// It holds what the server has sent: master data, the account, its inventories, and the caches of the social,
// raid and war screens. Message handlers write it, every screen reads it and follows its change events. The
// parts by subject, which are its base classes, tell what each holds and how it is updated.
//
// It is made when first asked for and lives until a logout destroys it; the next use makes an empty one. The
// events belong to the class: who subscribed before a logout hears the next store too.
#pragma once

#include "core/async/Registered.h"
#include "data/store/AccountStore.h"
#include "data/store/BattleStore.h"
#include "data/store/InventoryStore.h"
#include "data/store/MasterDataStore.h"
#include "data/store/RaidStore.h"
#include "data/store/ServerClock.h"
#include "data/store/SocialStore.h"
#include "data/store/StrongholdStore.h"
#include "data/store/WarStore.h"

struct LoginResponse;

class DataManager final : public Registered<DataManager>,
                          public ServerClock,
                          public virtual AccountStore,
                          public MasterDataStore,
                          public InventoryStore,
                          public BattleStore,
                          public SocialStore,
                          public RaidStore,
                          public WarStore,
                          public StrongholdStore {
 public:
  static Ref<DataManager> instance();

  DataManager();
  ~DataManager() override;
  void onFirstActive() override;
  void onDestroyed() override;

  void LoadData();

  // What the login reply says of the server.
  void UpdateServerTime(Ptr<LoginResponse> response);
  void UpdateServerVersion(int32_t version) { serverVersion = version; }
  int32_t serverVersion;  // screens hide some features when it is not the client's own

  // Asks the server for everything that the player owns. It comes in many pushes, then these events, the
  // second one only for code 0.
  void RequestMyAssets();
  // For a new login, whose own end would seem to answer the request. Whether one was under way.
  bool dropAssetsRequest();
  void OnDataSyncFinished(int64_t code);
  void NotifyDataPrepareCompleted() { prepareCompletedEvent(); }
  static inline Event<int64_t> intanceCompletedEvent;
  static inline Event<> prepareCompletedEvent;

  std::string preEnter_InviteCode;  // typed before the login, to be sent after it
  bool ChangeShopVIPSeen = false;   // the draw screen has shown its notice in this run

  // May be subscribed to; nothing raises them.
  static inline Event<Ptr<PilotInstance>> pilotInsUpdatedEvent;
  static inline Event<Ptr<RobotInstance>> robotInsUpdatedEvent;
  static inline Event<Ptr<RobotPartsInstance>> robotPartInsUpdatedEvent;
  static inline Event<Ptr<WeaponInstance>> weaponInsUpdatedEvent;
  static inline Event<Ptr<TeamSlot>> teamSlotInsUpdatedEvent;
  static inline Event<> urlInInvitecodeChangedEvent;
};
