/*
 * Destroys its own object when the sequence has finished.
 */
#include "title/StartSlash.h"

#include "ui/widgets/TweenSqueen.h"

COMPONENT(StartSlash, tws)

void StartSlash::onFirstActive() {
  tws->OnFinish.add(this, [this] { object().destroy(); });
}
