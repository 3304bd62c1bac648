// An expedition in the list of those that can be chosen: its name, how long it takes, and the team that is
// away on it.
#pragma once

#include "core/containers/Pair.h"
#include "ui/panels/NorNoCreatable.h"

#include <functional>

namespace engine {
class Button;
class Label;
}  // namespace engine
struct ExpeditionChapterDS;
struct ExpeditionData;
struct ExpeditionDS;
struct NormalExpeditionData;
struct WarExpedition;

// One of the war, or a normal one; the other is null.
using Expedition = Pair<Ptr<WarExpedition>, Ptr<ExpeditionDS>>;

class OneExpediMission : public NorNoCreatable<OneExpediMission, Ptr<Expedition>> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneExpediMission";

  Maybe<engine::Label> BattleTypeCation, BattleTypeLabel;
  Ref<engine::Label> MissionNameLabel, BattleTimeCation, BattleTimeLabel;
  Ref<engine::Label> BattleTimeCation2, BattleTimeLabel2;  // the team that is away, and for how long
  Ref<engine::Button> SelectButton;
  Maybe<engine::Button> InfoButton;  // hidden until a screen shows it
  Ref<Object> goingPart, gonePart;   // can be started; a team is away
  Ref<Object> countDownPart;         // until the chapter closes
  Ref<engine::Label> CountLabel;
  Maybe<Object> selectedPart;

  std::function<void(const Ptr<Expedition>&)> onClickCB;
  std::function<void(const Ptr<ExpeditionData>& running, const Ptr<Expedition>&)> onInfoClickCB;

  void Setup(Ptr<Expedition> data) override;
  // Rows of one group are the difficulties of one expedition: this one shows the difficulty that was chosen.
  void ingroupChange(const Ptr<Expedition>& chosen);
  void selected(bool isSelected);

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override { updateCountDown(); }

 private:
  void setupWar(const Ptr<WarExpedition>& row);
  void setupNormal(const Ptr<ExpeditionDS>& row);
  void updateCountDown();
  bool isItemRunning() const;

  Ptr<ExpeditionChapterDS> gChData;
  Ptr<ExpeditionData> expData;
  Ptr<NormalExpeditionData> NorExpData;
};
