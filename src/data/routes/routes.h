// The table of all message keys, by subject: where each of the server's records goes.
#pragma once

void addSessionRoutes();
void addInventoryRoutes();
void addQuestRoutes();
void addSocialRoutes();
void addRaidRoutes();
void addWarRoutes();
