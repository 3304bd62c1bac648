// The page of an event chapter: its picture, and the ways to its bosses, to others' bosses and to the
// ranking. At its side stands the chapter's hub, which comes and goes with it.
//
// The first visit tells the chapter's story, and the first one after the last battle how it ended.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "ui/panels/BaseUIPanel.h"

struct EventChapterDS;

class T3DStrongEnemyPanel : public BaseUIPanel<T3DStrongEnemyPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/3DStrongEnemyPanel";

  Ref<engine::Button> RaidButton, SupportButton, RankingButton;
  Ref<engine::Picture> eventBannerTex;
  Ref<Object> downloading;  // while the picture loads
  Ref<Object> threeDBlock;  // covers the page while a team is chosen
  Ref<Object> twoDpart;     // the hub

  // It lies under the raids' banner, whatever `parent` is: below all other screens.
  static Ref<T3DStrongEnemyPanel> Create(Object& parent, const Ptr<EventChapterDS>& chapter);

  void setup(const Ptr<EventChapterDS>& chds);
  void setupStrongEnemy();
  void onRaidClick();
  void onSupportClick();
  void onRankingClick();
  void onBackClick() { removeThis(); }
  void gotoAVG(bool end);
  void readReport(int64_t fight);  // of the player's, over the support list

  static void stepAside(bool isAway);  // for the choice of a team

  void OninitDo() override;
  void onFirstActive() override;
  void onEnabled() override;
  void OnDestroyDo() override;
  void noretActionDo() override;

 private:
  void showPicture();
  void addHub();
  void tellStory();

  Ptr<EventChapterDS> gdata;
};
