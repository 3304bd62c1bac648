#include "core/async/LinkCallBack.h"
#include "tests/core/async/fixture.h"

namespace {

class LinkCallBackTest : public AsyncTest {
 protected:
  auto noteFlag(std::string what) {
    return [this, what](bool flag) { note(what + (flag ? " true" : " false")); };
  }
};

TEST_F(LinkCallBackTest, AValueTakesAFrameForEachStepOfItsWay) {
  LCB head = LCB::make();
  head->SetCB([&](int x) {
        note("f" + std::to_string(x));
        return LinkCallBack::DirectExec(x + 1);
      })
      ->SetCB_End([&](int x) { note("g" + std::to_string(x)); });
  head->Trigger(5)->SetCB_End(noteFlag("handled"));
  EXPECT_THAT(diary, IsEmpty());
  frames(5);
  EXPECT_THAT(diary, ElementsAre("1:f5", "3:handled true", "3:g6"));
}

}  // namespace
