// A tile of a page on which the player picks what he owns: a pilot, a part, a weapon or a blueprint. Tapped,
// it is picked, unless something bars it; held, it shows its details all the same.
//
// The kinds derive from it and add what they show. What the page says of the choice comes last.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

#include <functional>

class LoopBaseTween;

class ChoiceTile : public Component {
 public:
  static constexpr float WAIT_TIME = 0.25f;  // seconds until a press is a long one

  Ref<engine::Picture> PilotIcon;  // of whatever it shows
  Ref<engine::Sprite> PilotBG, rankSprite, LockIcon;
  Ref<engine::Sprite> selectedSprite, numSprite, numSprite_2;  // picked, and as which one: its digits
  Ref<Object> blocker;                                         // covers one that is barred
  Ref<LoopBaseTween> flashSwich;                               // the badge of its team
  Ref<engine::Label> inTeamLabel;
  Ref<engine::Sprite> StautsSprite;

  bool savedBlock = false;  // it does not serve the page's purpose
  bool isUsed = false;      // barred, for that or for another reason

  virtual int64_t uid() const = 0;  // of what it shows; 0 for an empty place
  void OnOffBlock(bool on);

  // From the page.
  std::function<void(int64_t uid)> onPicked, onHeld;
  void whenHeld(std::function<void(int64_t uid)> showDetails);  // null: however long, a press is a tap
  void showPicked(bool isPicked, size_t number = 0);            // 0: one that is not counted
  void showFull(bool isFull);                                   // grey: no more can be picked

  void onFirstActive() override;
};
