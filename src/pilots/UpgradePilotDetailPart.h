// One of the player's pilots: his figures, his skills and what opens them, his voice and his portrait over
// the whole screen. Here he is locked, so that nobody feeds or sells him, and sent to the workshop to be
// trained.
//
//   screens::open("UpgradePilotDetailPart", *host, pilot->UID, false, std::function<void()>());
#pragma once

#include "core/async/LinkCallBack.h"
#include "pilots/SkillGrid.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class PilotDetail;
class PortraitView;
namespace engine {
class Button;
class Sprite;
}  // namespace engine
struct PilotDSData;
struct PilotInstance;
struct ResponseLockCard;

class UpgradePilotDetailPart : public BaseUIPanel<UpgradePilotDetailPart> {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrade Pilot/Pilot Detail Part";

  Ref<engine::Button> ButtonBackward, upLVButton, lockButton, CVButton, FaceButton;
  Ref<engine::Sprite> LockSprite;
  Ref<engine::Grid> SkillGrid;
  Ref<PilotDetail> m_pilotDetail;
  Ref<PortraitView> portrait;

  // From outside of the workshop the player can go there if the opener makes way for it: `leaves` does so at
  // once. With `onlyInforms` he cannot.
  static Ref<UpgradePilotDetailPart> Create(Object& parent, int64_t pilotUID, bool onlyInforms = false,
                                            std::function<void()> leaves = {});
  // Or it takes a while, and may fail: what it returns fires with whether the way is free. It counts from the
  // next `updateDetail` on.
  std::function<LCB()> onChangePanel;

  void updateDetail();

  void onFirstActive() override;

 private:
  Ptr<PilotInstance> pilot() const;
  bool canBeTrained() const;
  void showLock(bool isLocked) const;
  void checkStauts() const;
  void onLockClick();
  void lockcardResponse(const Ptr<ResponseLockCard>& reply);
  void onUplvClick();
  void onBackClick();
  static void enterWorkshop(int64_t pilotUID);

  int64_t selectPilotID = 0;
  Ptr<PilotDSData> pilotData;
  ::SkillGrid skills;
  Asking locking;
};
