// The viewer of help pages: pictures side by side, which the player turns by arrows or by dragging.
//
// Every `Show` begins with the first page. What is given along runs when the player closes the viewer.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"

#include <functional>
#include <string>
#include <vector>

class DotProgressBar;
class OneNewbieImage;

class PanelBattleTutorial : public Component {
 public:
  Ref<engine::Grid> gridImage;  // a cell is a page
  Ref<engine::ScrollView> drag;
  Ref<Object> colliderBlocker;  // while a page comes
  Ref<engine::Button> buttonLeft, buttonRight, buttonExit;
  Ref<DotProgressBar> pageBar;

  static Ref<PanelBattleTutorial> Create(Object& parent);
  void Show(const std::vector<std::string>& names, std::function<void()> callback);
  void Show(const std::vector<engine::TexturePtr>& pictures, std::function<void()> callback);
  void Reset();                      // empties and closes it
  int32_t GetSelectedIndex() const;  // the page that is nearest to the middle

  void onCreated() override;

 private:
  template <class Entry>
  void fill(const std::vector<Entry>& entries, std::function<void()> callback);
  void turn(int32_t pages);
  void onDragged();
  void centreOn(int32_t page);
  void OnCenterFinished();
  void CheckSelectionChange();
  void exit();
  float pagesMoved() const;
  int32_t maxIndex() const { return static_cast<int32_t>(images.size()) - 1; }

  engine::Vec3 origDragPos{0, 0, 0};
  std::vector<Ref<OneNewbieImage>> images;
  int32_t lastIndex = -1;  // the page that is shown
  std::function<void()> callback;
};
