/*
 * Binds the component NorExpeditionInfo with its one field, Request1Cation.
 */
#include "war/nation/NorExpeditionInfo.h"

COMPONENT(NorExpeditionInfo, Request1Cation)
