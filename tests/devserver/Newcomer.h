// A player who has just begun on a server of his own, with all that he is given in the client's store.
#pragma once

#include "data/store/DataManager.h"
#include "tests/devserver/fixture.h"
#include "wire/master/DSStuff.h"
#include "wire/player/session.h"

struct Newcomer {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  int64_t id = 0;

  Newcomer() {
    client.send(RequestJPLogin{.loginName = "a device"});
    const devserver::Player& player = client.session->player();
    id = player.id();
    const auto store = DataManager::instance();
    store->UpdateStuffData(make<DSStuff>(server.world.tables()));
    store->UpdateAccountData(make(AccountData(*player.account)));
    store->UpdatePilotInsList(id, player.pilots);
    store->UpdateRobotPartInsList(id, player.parts);
    store->UpdateWeaponInsList(id, player.weapons);
    store->UpdateRobotInsList(id, player.robots);
    store->UpdateTeamSlotList(id, player.teams);
  }

  static Ptr<TeamSlot> place(int32_t team, int32_t index) {
    return DataManager::instance()->GetTeamSlotList().first(
        [=](const TeamSlot& slot) { return slot.teamNumber == team && slot.teamIndex == index; });
  }
};
