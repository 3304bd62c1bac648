/*
 * Runs a story's scene from its set-up to its taps, typed text, pauses and preparations. Each
 * frame, onStep starts the story if it has not begun, steps the script, handles at most one tap
 * and updates cover and arrow. Typing, waits and fetches run beside it and, when done, call
 * nextOrder or the action they were given, so the script goes on from several places. Flags in
 * StatusManager hold it back meanwhile: block switches orders off and prepared switches them on.
 */
#include "story/scene/SceneInit.h"

#include "assets/ImageManager.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "story/stage/Image.h"
#include "story/stage/keywords.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "wire/master/pilots.h"

using Novel::StatusManager;

COMPONENT(SceneInit, camera, log)

void SceneInit::reload() {
  engine::Scenes& scenes = engine::Engine::get().scenes;
  scenes.load(scenes.active());
}

void SceneInit::onFirstActive() {
  // The old singleton must go before the first instance() call, and loadConfig must come before
  // the getConfig calls and resetSpeed below.
  NovelManager::clearSingleton();
  StatusManager::initScene();
  Debug::Log("GameStart");
  NovelManager& novel = NovelManager::instance();
  gameView = Novel::GameView(object());
  if (log) log->object().setActive(false);
  novel.setScene(this);
  novel.loadConfig();
  gameView.setColor(novel.getConfig("messageFontColor"));
  gameView.setFontSize(novel.getConfig("messageFontSize"));
  if (gameView.messageArea) gameView.messageArea->setAlpha(0);
  resetSpeed();
  novel.saveManager.loadGlobal();
  // A story may end at once and lead to another scene. By then everybody must have heard of this one.
  constexpr auto here = GameManager::Scenes::Novel;
  // Until the scene change has been announced, onStep does nothing; a scene that starts without
  // such a change begins at its first step.
  isOnTheWay = GameManager::NextScene() == here && GameManager::CurrentScene() != here;
  if (isOnTheWay) GameManager::OnScenceChanged.add(this, &SceneInit::onSceneChanged);
}

void SceneInit::onSceneChanged(GameManager::Scenes, GameManager::Scenes) {
  GameManager::OnScenceChanged.remove(this, &SceneInit::onSceneChanged);
  isOnTheWay = false;
}

void SceneInit::begin() {
  hasBegun = true;
  NovelManager& novel = NovelManager::instance();
  // The exchange empties the request, so that a reload does not repeat it. A save goes before a
  // file, and without either the story starts from initStory.
  if (const std::string save = std::exchange(StatusManager::nextLoad, {}); !save.empty())
    return novel.loadData(save);
  if (const std::string file = std::exchange(StatusManager::nextFileName, {}); !file.empty())
    return novel.startTag("jump",
                          {{"file", file}, {"target", std::exchange(StatusManager::nextTargetName, {})}});
  StatusManager::initStory();
  novel.beginStory();
}

void SceneInit::onDestroyed() {
  if (const auto& images = ImageManager::Instance()) {
    images->Reset_PilotImage();
    images->ResetAVG();
  }
}

void SceneInit::onStep() {
  if (isOnTheWay) return;
  if (!hasBegun) begin();
  NovelManager& novel = NovelManager::instance();
  novel.step();
  const std::vector touches = engine::module<engine::Input>().touches();
  const auto released = std::ranges::find(touches, engine::Touch::ended, &engine::Touch::phase);
  if (released != touches.end()) tap(*released);  // two fingers tap once
  if (isCovered && novel.isResting() && !ImagePreparing && !AudioPreparing) liftCover();
  const bool goesOn = StatusManager::enableClickOrder && StatusManager::enableNextOrder;
  const bool isRead = !messageForSaveTitle.empty() && !StatusManager::isMessageShowing;
  gameView.showArrow(StatusManager::visibleMessageFrame && goesOn && isRead);
}

void SceneInit::liftCover() {
  isCovered = false;
  ScreenManager::instance()->HideLoading(0);
}

// --- taps ---

// One that began on a widget belongs to that: a button of the story has run its event by now.
void SceneInit::tap(const engine::Touch& touch) {
  if (touch.pressed) {
    StatusManager::inUiClick = false;
    return;
  }
  NovelManager& novel = NovelManager::instance();
  // A tap on a bound area ends here and leaves skip and auto play running.
  if (const std::string name = areaAt(touch.position); !name.empty() && !StatusManager::isEventStop)
    return novel.eventManager.checkEvent(name, "click");
  StatusManager::FlagSkiiping = StatusManager::FlagAuto = false;
  if (StatusManager::isMessageShowing)
    finishText();
  else if (StatusManager::enableClickOrder || novel.hasStopped())
    novel.clickNextOrder();
}

std::string SceneInit::areaAt(engine::Vec2 pixel) const {
  if (!camera) return {};
  const engine::Ray ray = camera->rayThrough(pixel);
  std::string top;
  int order = -1;
  for (const auto& [name, image] : NovelManager::instance().imageManager.dicImage) {
    const auto& shown = image->imageObject;
    // The highest drawing order wins, and among equals the later in dicImage: with 3, 5 and 5
    // under the finger the third is chosen.
    if (!shown || !shown->area || !shown->area->isActive() || shown->drawOrder() < order) continue;
    if (!NovelManager::instance().eventManager.dicEvent.contains(name)) continue;  // not any more
    if (!shown->area->hit(ray)) continue;
    top = name;
    order = shown->drawOrder();
  }
  return top;
}

void SceneInit::closeWindow(float seconds) {
  StatusManager::enableClickOrder = false;
  StatusManager::nextClickShowMessage = true;
  gameView.hideMessageWithoutNextOrder(seconds);
}

// --- the page ---

void SceneInit::startShowMessage(const std::string& message) {
  const std::string text = engine::replaceAll(message, "newline", "\n");
  StatusManager::isMessageShowing = true;
  // Here intactMsg gets the whole text at once, and currentMessage follows letter by letter; after
  // "Hi" a second text " you" makes it "Hi you". finishText relies on this.
  intactMsg += text;
  typing = run(type(text));
}

// The message is held by value, because the task outlives the call and rest points into it.
Task SceneInit::type(std::string message) {
  constexpr int atOnce = 5;  // letters, while the player skips
  constexpr float shortest = 0.001f;
  const engine::Clock& clock = engine::Engine::get().clock;
  double due = clock.time();  // of the next letter: a slow frame brings several
  messageForSaveTitle = message;
  if (StatusManager::FlagSkiiping) messageSpeed = shortest;
  for (std::string_view rest = message; !rest.empty();) {
    for (int i = StatusManager::FlagSkiiping ? atOnce : 1; i > 0 && !rest.empty(); --i)
      engine::appendCodePoint(currentMessage, engine::takeCodePoint(rest));
    gameView.write(currentMessage);
    due += std::max(messageSpeed, shortest);
    // The due time counts from the start, not from the last frame: at 0.02 s a letter, a frame of
    // 0.1 s brings about five.
    if (due > clock.time()) co_await engine::seconds(static_cast<float>(due - clock.time()));
  }
  endTyping();
}

void SceneInit::finishText() {
  // Stopped first, or the task would go on adding letters to a page that is complete.
  typing.stop();
  endTyping();
}

void SceneInit::finishPage() {
  constexpr int mostTexts = 100;  // on one page
  // Each endTyping calls nextOrder, which may start the next text of the page at once; the bound
  // keeps a script that goes on so from holding the frame for ever.
  for (int i = 0; StatusManager::isMessageShowing && i < mostTexts; ++i) finishText();
}

void SceneInit::endTyping() {
  // Lowered before nextOrder, since a text that starts there raises it again.
  StatusManager::isMessageShowing = false;
  currentMessage = intactMsg;
  gameView.write(currentMessage);
  resetSpeed();
  NovelManager::instance().nextOrder();
}

void SceneInit::resetSpeed() {
  constexpr float usually = 0.02f;
  messageSpeed =
      engine::toNumber<float>(NovelManager::instance().getConfig("messageSpeed")).value_or(usually);
}

void SceneInit::clearCurrentMessage() {
  messageForSaveTitle = currentMessage;
  NovelManager& novel = NovelManager::instance();
  std::string name;
  engine::Color color{1, 1, 1, 1};
  // Without a speaker's label the page goes into the log with an empty name in white.
  const auto* speaker = gameView.Canvas ? gameView.Canvas->find(gameView.speaker) : nullptr;
  if (const auto label = speaker ? speaker->componentInChildren<engine::Label>(true) : nullptr) {
    name = label->text;
    color = label->color;
  }
  novel.logManager.addLog(name, Novel::ColorX::RGBToHex(color), currentMessage);
  currentMessage.clear();
  intactMsg.clear();
}

// --- time ---

void SceneInit::wait(float seconds) {
  // All three flags go on when the time is up, whatever they were when the wait began.
  run(waitFor(seconds, NovelManager::instance().notice([] {
    StatusManager::enableEventClick = StatusManager::enableClickOrder = StatusManager::enableNextOrder = true;
    NovelManager::instance().nextOrder();
  })));
}

Task SceneInit::waitFor(float seconds, Action then) {
  co_await engine::seconds(seconds);
  then();
}

void SceneInit::startAnimationWait(Ref<engine::Animator> player, Action notice) {
  // Nothing here switches it on again; that is left to the notice.
  StatusManager::enableNextOrder = false;
  run(waitForEnd(std::move(player), std::move(notice)));
}

Task SceneInit::waitForEnd(Ref<engine::Animator> player, Action then) {
  // At least one frame passes before the first look at the animator, and one that is gone counts
  // as over.
  do co_await engine::endOfFrame();
  while (player && !player->isOver());
  then();
}

void SceneInit::startSkip() {
  StatusManager::FlagSkiiping = true;
  // Skip and auto play share one task, so the new loop replaces the old one and clicks do not come
  // from both.
  loop.stop();
  loop = run(Loop(0.1f));
}

void SceneInit::stopSkip() {
  StatusManager::FlagSkiiping = false;
  resetSpeed();
}

void SceneInit::startAuto(float seconds) {
  StatusManager::FlagAuto = true;
  loop.stop();
  loop = run(Loop(seconds));
}

void SceneInit::stopAuto() { StatusManager::FlagAuto = false; }

Task SceneInit::Loop(float interval) {
  do {
    co_await engine::seconds(interval);
    NovelManager::instance().clickNextOrder();
  } while (StatusManager::FlagSkiiping || StatusManager::FlagAuto);
}

// --- preparation ---

void SceneInit::block() {
  StatusManager::enableClickOrder = StatusManager::enableNextOrder = false;
  perparedCount = totalPerpare = 0;
}

void SceneInit::PerpareImage(const Names& names, Action then) {
  Debug::Log("PerpareImage = ", names.size());
  block();
  afterPreparation = std::move(then);
  ImagePreparing = true;
  totalPerpare = 1;  // the list itself: what is there already must not go on before its end
  const auto delivered = [self = Ref(this)](const engine::TexturePtr&) {
    if (!self) return;
    ++self->perparedCount;
    Debug::Log("perparedCount = ", self->perparedCount, " | totalPerpare = ", self->totalPerpare);
    if (self->perparedCount < self->totalPerpare) return;
    self->ImagePreparing = false;
    self->prepared();
  };
  const Ref<ImageManager> images = ImageManager::Instance();
  for (const std::string& name : names) {
    // Names with "avg" are backgrounds, numbers are pilots' IDs. Other names, and numbers without
    // a pilot, are passed over and not counted.
    if (name.find("avg") != std::string::npos) {
      ++totalPerpare;
      images->PrepareAVGBG(name, delivered);
    } else if (const auto id = engine::toNumber<int32_t>(name)) {
      const auto pilot = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, *id);
      if (!pilot) continue;
      ++totalPerpare;
      images->PerparePilotImage(pilot->ID, pilot->PinName, delivered);
    }
  }
  if (totalPerpare > 1) {
    isCovered = true;
    ScreenManager::instance()->ShowLoading(true, 0);
  }
  // Counts the list itself: with two pictures the total is 3, and the last of the three calls ends
  // the preparation. With none it is 1 of 1, and the action runs before this method returns,
  // unless sounds are still awaited.
  delivered(nullptr);
}

void SceneInit::PerpareAudio(const Names& names) { fetchSounds(names, &PreDownloadCacheMgr::PreCacheBGM); }
void SceneInit::PerpareAudioSE(const Names& names) { fetchSounds(names, &PreDownloadCacheMgr::PreCacheSE); }

void SceneInit::fetchSounds(const Names& names, void (*fetch)(const Names&, Action)) {
  Debug::Log("PerpareAudio = ", names.size());
  block();
  AudioPreparing = true;
  fetch(names, [self = Ref(this)] {
    if (!self) return;
    self->AudioPreparing = false;
    self->prepared();
  });
}

void SceneInit::prepared() {
  // Pictures and sounds may be fetched together; whichever ends last goes on from here.
  if (ImagePreparing || AudioPreparing) return;
  liftCover();
  StatusManager::enableClickOrder = StatusManager::enableNextOrder = true;
  // Emptied before the call, so that an action can start another preparation with its own. The
  // action takes the place of nextOrder and must move the script itself, as resume does.
  if (const Action then = std::exchange(afterPreparation, {})) return then();
  NovelManager::instance().nextOrder();
}
