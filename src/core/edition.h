// What the editions of the game differ in, where several screens ask for it. The codes stand in `Common`.
#pragma once

namespace Common {

// One edition's players pay in another way: nothing asks them for diamonds, and pages that speak of it are
// left out.
bool isPaidElsewhere();

}  // namespace Common
