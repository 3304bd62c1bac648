// What lies above every scene: the loading covers and the error boxes. It lives for the whole run.
//
// Covers are held by layers: one is up for as long as any layer asks for it. Error boxes show one at a time,
// in the order in which they were made.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/prelude.h"

#include <set>
#include <vector>

class MessageBoxPanel;
class PanelLoading;
class PanelTipsLoading;

class ScreenManager : public Component {
 public:
  static Ref<ScreenManager> instance();  // made when first asked for

  // Covers: the full one with tips, or the small overlay, which lets touches through.
  void ShowLoading(bool cover, int32_t layer);
  void HideLoading(int32_t layer);
  Ref<PanelLoading> getLoading() const { return panelLoading; }
  Ref<PanelTipsLoading> getTipsLoading() const { return panelTipsLoading; }
  Ref<Object> getDownLoading() const { return panelDownload; }

  // Error boxes. Without captions the buttons say OK and cancel, without a title it is a general one.
  void ShowMessage(const std::string& content);
  void ShowMessage(const std::string& title, const std::string& content, OwnedAction confirmEvent,
                   OwnedAction cancelEvent);
  void ShowMessage(const std::string& title, const std::string& content, const std::string& lblConfirm,
                   OwnedAction confirmCB);
  void ShowMessage(const std::string& title, const std::string& content, const std::string& lblConfirm,
                   OwnedAction confirmCB, const std::string& lblCancel, OwnedAction cancelCB);
  void ShowError(const std::string& title, const std::string& content);

  void AddMessageBox(Ref<MessageBoxPanel> box);
  void RemoveMessageBox(const Ref<MessageBoxPanel>& box);
  void showMessageBox();

  // What must stay above all screens stands under these.
  Ref<Object> getTopUI() const { return TopUICenter; }
  Ref<Object> TopUICenter, TopTouchUICenter;

  void onCreated() override;

 private:
  static inline Ref<ScreenManager> singleton;

  Ref<PanelLoading> panelLoading;
  Ref<PanelTipsLoading> panelTipsLoading;
  Ref<Object> panelDownload;
  std::vector<Ref<MessageBoxPanel>> MessageBoxList;
  std::set<int32_t> layerLoadingBlock;
};
