#include "battle/combat/StatusList.h"

void StatusList::AddStatus(Ptr<Status>, bool) {}
void StatusList::AddStatusList(Unit&, Ref<Weapon>) {}
StatusList StatusList::Clone() const { return {}; }
