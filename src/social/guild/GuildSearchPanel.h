// The guilds that a player can join, a page at a time or by name.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

struct GuildData;

class GuildSearchPanel : public BaseUIPanel<GuildSearchPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/Search Guild Panel";

  Ref<engine::Button> SearchButton, BackButton, pagePreButton, pagePostButton;
  Ref<engine::Label> pageNameLabel, TitleCaption;
  Ref<InfiniteListPopulator> dragPanel;

  void requestList();  // of the page
  void searchByName(const std::string& name);
  bool CheckInGuild();  // true: he belongs to one, or has applied, and this screen gives way

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void turnTo(int32_t page);
  void showGuilds(int64_t result, List<GuildData> guilds);
  void join(const GuildData& guild);
  void onRequestReply(int64_t kind, int64_t result, int64_t account);

  int32_t nowPage = 1;
  bool searchByNameing = false;  // until one finds nothing
  Asking searching, applying;
};
