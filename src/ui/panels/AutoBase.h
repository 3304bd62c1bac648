// Marks on objects, for tools that look for them.
#pragma once

#include "core/prelude.h"

class AutoBase : public Component {};

class AutoRepeatBattle : public AutoBase {};
class AutoStr : public AutoBase {};
class AutoTutor : public AutoBase {};
