// The rankings of the nation war, or of a raid, and what each rank of them earns.
#pragma once

#include "rules/war/NationWarCommon.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

class InfiniteListPopulator;
class OneWarRanking;
namespace engine {
class Button;
class Grid;
class Label;
class Sprite;
}  // namespace engine

class WarRankPanel : public BaseUIPanel<WarRankPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/War Rank Panel";
  enum PanelUseType : int32_t { NationWar, StrongEnemy };
  enum RankShowMode : int32_t { RewardMode, RankingMode };

  Ref<engine::Label> PointLabel, NowRankCaption, NowRANKLabel, EndTimeCaption, EndTimeLabel, UpdateTimeLabel;
  Ref<engine::Label> HRankCaption, HNameCaption, HGuildCaption, HRatingCaption,
      HScoreCaption;                                               // of the columns
  Ref<InfiniteListPopulator> battleRecordSCRView, RankingSCRView;  // the prizes, the ranks
  Ref<engine::Button> ButtonClose, ButtonTop;                      // ButtonTop: from ranks to prizes and back
  Ref<engine::Sprite> modeIcon;                                    // on it
  Ref<engine::Button> ButtonWeekTab, ButtonSessionTab;
  Ref<engine::Button> ButtonUSHPerson, ButtonUSHGuild, ButtonPKUPerson, ButtonPKUGuild;
  Ref<engine::Grid> countryTabs;
  Ref<Object> countryIcon;  // of the one tab that raids have
  Ref<Object> SelfRankingContainer, RewardPart, RankPart;

  static Ref<WarRankPanel> Create(Object& parent, int32_t use);
  void setEventID(int32_t eid) { eventID = eid; }

  void onFirstActive() override;

 private:
  void show();
  void addTabs();
  void ChangeShowMode(RankShowMode rsm);
  void updateInfo();
  void updateList();
  void updateRewardList();
  void updateRankingList();
  void showOwnRank(int32_t owner, int32_t country, int32_t ranking);

  int32_t GetNowPointOwnerType() const;
  NationWarCommon::RankingType GetNowRankingType() const;
  int32_t GetNowCountry() const;

  PanelUseType nowPanelUseMode = NationWar;
  RankShowMode nowRankShowMode = RankingMode;
  int32_t eventID = 0;  // of the raid
  TabManager Modetabman, tabman;
};
