/*
 * Gives the network manager one function that runs the six subject registrations in order.
 */
#include "data/routes/routes.h"

#include "net/NetworkManager.h"

namespace {

[[maybe_unused]] const auto installed = NetworkManager::addRoutes = [] {
  for (const auto add :
       {addSessionRoutes, addInventoryRoutes, addQuestRoutes, addSocialRoutes, addRaidRoutes, addWarRoutes})
    add();
};

}  // namespace
