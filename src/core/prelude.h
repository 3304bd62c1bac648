// The engine's everyday names, for game code, which stands in the global namespace.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/fields/List.h"
#include "engine/fields/Ptr.h"
#include "engine/fields/Text.h"

using engine::Component;
using engine::Event;
using engine::List;
using engine::Maybe;
using engine::Object;
using engine::Ptr;
using engine::Ref;
using engine::Task;
using engine::Text;
