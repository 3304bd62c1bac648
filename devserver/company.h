// What the world's people do of their own accord, most of it some seconds after a player has done something.
// Nobody acts while `Server::isQuiet`.
#pragma once

#include "devserver/Guilds.h"

namespace devserver::company {

void settle(Server& server);  // founds their guilds on a server that never had any

void receive(Server& server, const Guild& guild, int64_t newcomer);  // who has joined, or waits to be let in
void welcomeBack(Server& server, int64_t account);                   // after his login
void answer(Server& server, const Guild& guild);                     // in its chat
void donateToo(Server& server, const Guild& guild);
void applyTo(Server& server, const Guild& guild);  // which a player has founded
void raid(Server& server);                         // now and then, whatever players do

Ptr<Saying> sayingOf(const Server& server, int64_t person);  // null for those who keep quiet

}  // namespace devserver::company
