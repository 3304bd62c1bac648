// A panel that slides in and lists a few names with their counts.
//
//   ListItemPanel::Create(*host, title)->addItem("Ore", "12")->addItem("Fuel", "3");
#pragma once

#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Grid;
class Label;
}  // namespace engine

class ListItemPanel : public BaseUIPanel<ListItemPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Gift/List Item Panel";
  using Self = Ref<ListItemPanel>;

  Ref<engine::Button> ButtonBack;
  Ref<engine::Label> titleLabel;
  Ref<engine::Grid> gridObject;
  Event<> onDestoryDo;

  static Self Create(Object& parent, const std::string& title);
  Self addItem(const std::string& title, const std::string& count);
  Self addItems(const std::vector<std::pair<std::string, std::string>>& items);
  Self clearItems();
  static void HidePanel() { RemovePanel(); }

  void onFirstActive() override;
  void onDestroyed() override { onDestoryDo(); }
};
