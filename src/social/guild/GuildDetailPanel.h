// What the guild says to its members, and who leads it: a part of the guild's map.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

class GuildDetailPanel : public Component {
 public:
  static inline Ref<GuildDetailPanel> instance;

  Ref<engine::Label> HeadCaption, HeadLvLabel, HeadNameLabel, announcementCaption, announcementLabel;

  void onEnabled() override;
  void onFirstActive() override;

 private:
  void showAnnouncement();
  void showChairman(bool = false);
};
