/*
 * Names AWD to COMPONENT; the class adds no behaviour of its own.
 */
#include "robots/garage/FloatWeaponDetail.h"

COMPONENT(FloatWeaponDetail, AWD)
