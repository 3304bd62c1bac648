// The engine's everyday names, for game code, which stands in the global namespace.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "wire/record.h"

using engine::Component;
using engine::Event;

using engine::Maybe;
using engine::Object;

using engine::Ref;
using engine::Task;
