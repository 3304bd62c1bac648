/*
 * Registers the cover as a component; its behaviour is in the header.
 */
#include "teams/TeamStatusCover.h"

COMPONENT(TeamStatusCover)
