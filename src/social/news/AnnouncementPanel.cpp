/*
 * Shows a web page over the game and puts the frame and the home display out of the way meanwhile.
 * Create chooses the address, onFirstActive has the page shown, and onStep keeps the home display
 * away. OnDestroyDo brings both back, whether the button or a change of scene ended the panel.
 */
#include "social/news/AnnouncementPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/ConfigData.h"
#include "home/HomeStatus.h"
#include "ui/panels/TweenActiveObject.h"
#include "ui/scenes/GameManager.h"
#include "ui/widgets/captions.h"

COMPONENT(AnnouncementPanel, webView, titleLabel, ButtonClose)
SCREEN(AnnouncementPanel, std::string)

static void showFrame(bool isShown) {
  if (const auto frame = GameManager::Instance()->FrameObj)
    frame->component<TweenActiveObject>()->SetActive(isShown);
}

Ref<AnnouncementPanel> AnnouncementPanel::Create(Object& parent, const std::string& url) {
  // The open panel keeps its page: the new url is dropped.
  if (instance) return instance;
  const auto page = BaseUIPanel::Create(parent);
  page->webView->Url = url.empty() ? ConfigData::Instance()->Get("[MAIN_ANNOUNCEMENT_URL]") : url;
  caption(page->titleLabel, "[20538]");
  return page;
}

void AnnouncementPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &AnnouncementPanel::removeThis);
  // What it stands under outlives the scenes.
  GameManager::OnScenceChanged.add(this,
                                   [this](GameManager::Scenes, GameManager::Scenes) { object().destroy(); });
  webView->ShowPromoteWeb();
  showFrame(false);
}

// Again and again: something may bring it back meanwhile.
void AnnouncementPanel::onStep() {
  if (instance != this || !HomeStatus::instance) return;
  HomeStatus::slide(false);
  homeHided = true;
}

void AnnouncementPanel::OnDestroyDo() {
  // The flag is set only once onStep has slid the home display away, so a panel that never did
  // leaves it alone.
  if (homeHided) HomeStatus::slide(true);
  showFrame(true);
}
