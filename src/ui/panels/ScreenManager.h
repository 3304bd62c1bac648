// What lies above every scene: the loading covers, the bar that tells how far loading is, and the error
// boxes. It lives for the whole run.
//
// Covers are held by layers: one is up for as long as any layer asks for it. The bar shows the mean of the
// layers that report their progress. Error boxes show one at a time, in the order in which they were made.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/prelude.h"

#include <functional>
#include <map>
#include <set>
#include <vector>

class MessageBoxPanel;
class PanelLoading;
class PanelTipsLoading;

class ScreenManager : public Component {
 public:
  static Ref<ScreenManager> instance();  // made when first asked for

  // Covers: the full one with tips, or the small overlay, which lets touches through. Most callers use layer
  // 0.
  enum LoadingBlockLayer : int32_t { ClearData = 998, TUTAtlas = 999, Atlas = 1000 };
  void ShowLoading(bool cover, int32_t layer);
  void HideLoading(int32_t layer);
  Ref<PanelLoading> getLoading() const { return panelLoading; }
  Ref<PanelTipsLoading> getTipsLoading() const { return panelTipsLoading; }
  Ref<Object> getDownLoading() const { return panelDownload; }
  // Does something behind the cover, `dt` seconds of game time after it has come and before it goes.
  void showLoadingTransation_Tips(float dt, std::function<void()> cb, bool half);
  void showLoadingTransation(float /*dt*/, const std::function<void()>& cb) { cb(); }

  // The bar. Progress goes from 0 to 1, and is −1 once a layer has finished; layer 0 is forgotten at once.
  // Those of loadProgress report by themselves.
  enum downloadingLayer : int32_t { Tut = 998, GachaEventBanner = 999, AssestBundle = 1000 };
  void UpdateDownloadProgress(float progress, int32_t layer, bool Downloading);
  void ShowDownload();
  void HideDownload();
  void SetDownloadBlocker(bool b);

  // The steps of a long preparation have layers of their own, from 1 on. They complete from the last one
  // down.
  class IntermidProgressControl {
   public:
    explicit IntermidProgressControl(int32_t partsCnt) : icnt(partsCnt), ocnt(partsCnt) {}
    void FinishOne();
    void FinishAll() const;

   private:
    int32_t icnt, ocnt;
  };
  IntermidProgressControl MakePartProgressControl(int32_t partsCnt);
  void preParePartsProgress(int32_t partsCnt);
  void endPartsProgress(int32_t partsCnt);
  void endPartsProgress();  // of all layers, whoever reports them

  // Error boxes. Without captions the buttons say OK and cancel, without a title it is a general one.
  void ShowMessage(const std::string& content);
  void ShowMessage(const std::string& title, const std::string& content, OwnedAction confirmEvent,
                   OwnedAction cancelEvent);
  void ShowMessage(const std::string& title, const std::string& content, const std::string& lblConfirm,
                   OwnedAction confirmCB);
  void ShowMessage(const std::string& title, const std::string& content, const std::string& lblConfirm,
                   OwnedAction confirmCB, const std::string& lblCancel, OwnedAction cancelCB);
  void ShowError(const std::string& title, const std::string& content, OwnedAction confirmEvent = nullptr);

  void AddMessageBox(Ref<MessageBoxPanel> box);
  void RemoveMessageBox(const Ref<MessageBoxPanel>& box);
  void showMessageBox();
  void dropWaitingBoxes();  // those that nobody has seen yet

  // What must stay above all screens stands under these.
  Ref<Object> getTopUI() const { return TopUICenter; }
  Ref<Object> TopUICenter, TopTouchUICenter;

  void onCreated() override;
  void onFirstActive() override;

 private:
  Ref<Object> barInUse() const;
  void hideBars();
  void moveBars();

  static inline Ref<ScreenManager> singleton;

  Ref<PanelLoading> panelLoading;
  Ref<PanelTipsLoading> panelTipsLoading;
  Ref<Object> panelDownload;
  std::vector<Ref<MessageBoxPanel>> MessageBoxList;
  std::set<int32_t> layerLoadingBlock;
  int32_t showLoadingCnt = 0;  // timed transitions under way
  std::map<int32_t, float> layerDownloadProgress;
  float realProgressTarget = -1, nowProgress = 0;  // where the bar goes, and where it is
};
