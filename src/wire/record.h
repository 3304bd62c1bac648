// The names that message records are written with.
#pragma once

#include "engine/fields/Record.h"

using engine::Bytes;
using engine::List;
using engine::make;
using engine::Ptr;
using engine::Text;
