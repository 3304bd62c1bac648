// A list of shared rows. Copying a list copies the handles, not the rows: the copy shows the same rows and
// keeps its own order and length. Whoever wants to follow a list as it changes holds the record it belongs
// to, or asks the store again.
#pragma once

#include "engine/fields/Ptr.h"

#include <vector>

namespace engine {

template <class T>
using List = std::vector<Ptr<T>>;

}  // namespace engine
