// What the rest of the game asks of the lessons with which a new player begins, and what it tells them. The
// tutorial gives them, and knows everybody; so that nobody has to know it, this is all that they see of it:
//
//   if (Lessons::now().isFinished) offerBundles();
//
// Without a tutorial all lessons are over.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"

#include <string>
#include <vector>

class Lessons {
 public:
  static Lessons& now();

  bool isFinished = true;                           // or left, until the next login
  virtual int32_t getCurStep() const { return 0; }  // of the account
  virtual void StepFinished() {}                    // tells the server, whose answer leads on

  // Raised by each screen on the way of the tour as soon as it stands, or one of its pages does.
  static inline engine::Event<> screenStands;

  // The lesson that is laid over a battle.
  virtual bool IsBattleTutorialFinished() const { return true; }
  virtual void ShowBattleTutorial() {}                 // goes on, if it still runs
  virtual int32_t aiTargetNode() const { return -1; }  // the tile to which enemies go; -1: they stay

  // Help pages, by their names or as pictures.
  virtual Task PrepareNewbieImage() { co_return; }  // fetches them
  virtual void ShowBattleTutorial(const std::vector<std::string>&) {}
  virtual void ShowBattleTutorial(const std::vector<engine::TexturePtr>&) {}
  static std::string GetNewbieImagePath();  // where they lie on the device
  static std::vector<std::string> GetHelpPicList(const std::string& helpPic);

 protected:
  static inline Lessons* given = nullptr;
};
