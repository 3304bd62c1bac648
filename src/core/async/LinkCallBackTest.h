// Exercises the continuations in a running client and writes what happens to the log. Put it on any object of
// a scene; the other tests are operations that can be sent to it by name.
#pragma once

#include "core/prelude.h"

class LinkCallBackTest : public Component {
 public:
  void onFirstActive() override { selectiveTest(); }

  void selectiveTest();           // routes, forwarding, delayed answers
  void LoopTest();                // two runs of one loop side by side
  void testLinkedMultiTrigger();  // a hundred values, of which each link lets fewer pass
  void testMultiTrigger();        // triggers before, after and inside callbacks
  void testTime();                // how long 200,001 values of one frame take
};
