/*
 * Names three members to COMPONENT; gdata comes through setup instead.
 */
#include "quests/NorExpeditionInfo.h"

COMPONENT(NorExpeditionInfo, Request1Cation, Missing, MissingLabel)
