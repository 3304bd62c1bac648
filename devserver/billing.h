// The page that turns a store's receipts into what was bought. The client posts them there.
#pragma once

namespace devserver {

class Server;

void offerBilling(Server& server);

}  // namespace devserver
