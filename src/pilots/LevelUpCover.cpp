/*
 * Registers the cover as a component; its behaviour is all in the header.
 */
#include "pilots/LevelUpCover.h"

COMPONENT(LevelUpCover)
