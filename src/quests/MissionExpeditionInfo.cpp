/*
 * Names the three labels to COMPONENT; there is no logic here.
 */
#include "quests/MissionExpeditionInfo.h"

COMPONENT(MissionExpeditionInfo, titleCation, SLabel, CLabel)
