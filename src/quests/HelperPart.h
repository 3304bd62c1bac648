// The page of the quest hub on which the player chooses whose robot comes along, or goes alone.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

class InfiniteListPopulator;
struct HelperRobot;

class HelperPart : public Component {
 public:
  static inline Ref<HelperPart> instance;

  Ref<InfiniteListPopulator> list;
  Ref<engine::Button> ButtonSelf;
  Ref<engine::Label> emptyLabel;

  void init();  // shows who lends a robot now
  void refreshList();
  static void requestHelpers();  // asks the server for others; the list follows

  void onHelperClick(int64_t selectID) const;
  void onSelfClick() const { onHelperClick(0); }
  static void RecordHelper(int64_t helperID);  // for the coming battle; 0: nobody

  void onFirstActive() override;

 private:
  bool isTold = false;  // by the server; before, nobody knows that there is nobody
};
