// What the answers for parts, weapons and pilots change in the store.
//
// The screen that waits for one takes it in, as soon as it has shown what was there before. An answer that
// comes when the screen has been left is taken in at once.
#pragma once

struct ResponseCreatePartsOrWeapon;
struct ResponseEnhacePartsOrWeapon;
struct ResponseEnhancePilot;
struct ResponseLockCard;
struct ResponseSellPartsOrWeapon;
struct ResponseSellPilot;

void takeIn(const ResponseCreatePartsOrWeapon& reply);
void takeIn(const ResponseEnhacePartsOrWeapon& reply);
void takeIn(const ResponseEnhancePilot& reply);
void takeIn(const ResponseLockCard& reply);
void takeIn(const ResponseSellPartsOrWeapon& reply);
void takeIn(const ResponseSellPilot& reply);
