// Prizes, news and stories that open by themselves stand in the way of whoever only wants to get on. The tour
// and the tests get past them all with this. Whoever adds another one extends it.
#pragma once

bool passGreetings();  // closes what is open now; false when there was nothing
