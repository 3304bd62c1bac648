// Reveals what a draw, or a gift, has brought: a stone for each result, then each as a card with its grade.
// New pilots introduce themselves, and in the end a list shows everything.
//
//   const auto panel = AniDrawResultPanel::Create(*object().parent());
//   panel->setDatas(received, collectionBefore)->onAllFinish = [] { ... };
//   panel->startGettingAni();
//
// A tap hurries what is under way, and leaves a card.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rules/TICU.h"
#include "ui/panels/BaseInsCreatable.h"

#include <functional>
#include <vector>

class ButtonGiftItem;
struct Collection;
struct GiftData;
struct PilotDSData;

class AniDrawResultPanel : public BaseInsCreatable<AniDrawResultPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Draw/Draw Result Panel";
  static constexpr int32_t GOLDEXP_LIMIT = 4;  // from this rarity on, light is golden
  static constexpr float WAIT_CLICK_NEXT_SECOND = 3;

  // The stones turn about the middle of the ring; their clip takes each of them there.
  std::vector<Ref<engine::Animator>> Pilots;
  Ref<Object> resultStar, resultStar_gold;  // what glows in a stone

  // The card.
  Ref<engine::Animator> mainShowPilotsAni;
  Ref<engine::Picture> faceTexture;  // of a pilot
  Ref<Object> itemPlace;             // of the icon of anything else
  Ref<engine::Sprite> rankTexture, rankGlowTexture, rankBar1Texture, rankBar2Texture, rankStampLTexture,
      rankStampRTexture;
  Ref<Object> newSprite;  // the mark
  Ref<Object> newPartical, expPartical, expPartical_gold;

  Ref<engine::Button> fullscreenBtn, skipBtn;
  std::vector<Ref<Object>> subContentObj;  // hidden at the start, and when the player skips the rest

  std::function<void()> onAllFinish;  // the panel has gone by then

  // `storedCL` is the player's collection before the things came.
  Ref<AniDrawResultPanel> setDatas(const List<GiftData>& data, List<Collection> storedCL);
  Ref<AniDrawResultPanel> setShowGotItemPanel(bool shows);
  Ref<AniDrawResultPanel> setShowStone(bool shows);
  void startGettingAni();
  void onAniStepChange(int32_t step);  // of the ring of light: the last one brings the results
  static void HidePanel();

  void OninitDo() override;
  void onFirstActive() override;

 private:
  Ref<engine::Animator> stoneOf(size_t position) const;
  void setOneStone(size_t position);
  void hideStones() const;
  void hideContent();

  Task showAll();
  Task breakStone(Ref<engine::Animator> stone);
  Task showPilotResult(TICU got);
  Task showFace(Ptr<PilotDSData> pilot);
  void showGrade(int32_t rare) const;
  Task passes(Ref<engine::Animator> ani, float part, bool canHurry);
  Task tapOrSeconds(float seconds);
  bool newCheck(const TICU& got);

  Task showAVG();
  void showResultPanel();
  void onSkipClick();
  void finish();

  std::vector<TICU> datas, newItems;  // in the order in which they came; new ones once each
  List<Collection> storedCollectionList;
  size_t exposingIdx = 0;  // the result that is shown; after the last one come the talks
  bool showStone = true, showGotItemPanel = true;
  bool isTapped = false;
  Ref<ButtonGiftItem> icon;
  engine::Running showing;
};
