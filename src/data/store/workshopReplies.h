// What the answers for parts, weapons, pilots and items change in the store. They are taken in as they
// arrive, before any screen hears of them: what a screen shows from before, it notes when it asks.
#pragma once

struct ResponseCreatePartsOrWeapon;
struct ResponseEnhacePartsOrWeapon;
struct ResponseEnhancePilot;
struct ResponseLockCard;
struct ResponseSellItem;
struct ResponseSellPartsOrWeapon;
struct ResponseSellPilot;

void takeIn(const ResponseCreatePartsOrWeapon& reply);
void takeIn(const ResponseEnhacePartsOrWeapon& reply);
void takeIn(const ResponseEnhancePilot& reply);
void takeIn(const ResponseLockCard& reply);
void takeIn(const ResponseSellItem& reply);
void takeIn(const ResponseSellPartsOrWeapon& reply);
void takeIn(const ResponseSellPilot& reply);
