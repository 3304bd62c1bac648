// Tells of the status whose icon is held down: what it does, whose it is, who caused it, how long it lasts.
#pragma once

#include "core/async/OnePerScene.h"
#include "ui/widgets/DetailPopup.h"

class Status;
struct StatusDSData;

class StatusDetailPanel : public OnePerScene<StatusDetailPanel>, public DetailPopup {
 public:
  static constexpr float PANEL_OFFSET = 56;  // above the icon

  void Show(engine::Vec3 position);  // with what it told last
  void Show(const StatusDSData& row, engine::Vec3 position);
  void Show(const Status& status, engine::Vec3 position, bool enabled);  // enabled: it applies now
  void Hide() { SetActive(false); }
  void SetActive(bool b) { object().setActive(b); }

  static const char* ground(const StatusDSData& row);  // the sprite behind its icon

  void onCreated() override;

 private:
  void show(const StatusDSData& row, const std::string& content, engine::Vec3 position, bool enabled);
};
