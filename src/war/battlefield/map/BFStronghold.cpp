#include "war/battlefield/map/BFStronghold.h"

COMPONENT(BFStronghold)
