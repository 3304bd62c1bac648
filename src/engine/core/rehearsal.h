// Whether this is a rehearsal: the tests say so once for their whole program, and players never meet one.
//
// A rehearsal goes the same way each time: no frame begins before other threads have done their work, nothing
// is foreseen, and whoever is seeded by chance draws the same again. It also spares what no test looks at: a
// picture is decoded once for all tests, and the land of battles is lit with a single ray.
#pragma once

namespace engine {

inline bool isRehearsal = false;

// Whether nothing will ever be drawn, as where battles are only decided: then each picture is a single pixel.
inline bool isUnseen = false;

}  // namespace engine
