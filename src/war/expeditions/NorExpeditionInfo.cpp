/*
 * Names the component's one field and adds no behaviour.
 */
#include "war/expeditions/NorExpeditionInfo.h"

COMPONENT(NorExpeditionInfo, Request1Cation)
