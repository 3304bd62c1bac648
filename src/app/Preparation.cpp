/*
 * Takes the player from a finished login to the point where play can start, as one coroutine that
 * awaits its steps in turn. Server answers arrive as DataManager events, whose handlers set flags
 * that the steps poll, so Reset() has to register those handlers before anything is requested. A
 * returning player goes through the full load, patch and verify sequence, while a first player is
 * sent to the opening instead. Either way the run ends in PerpareCompleted(), unless it is stopped
 * or the server refuses.
 */
#include "app/Preparation.h"

#include "app/GameMain.h"
#include "app/preparationSteps.h"
#include "assets/AssetBundleManager.h"
#include "assets/AtlasManager.h"
#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "battle/sync/BattleRecordManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/loadProgress.h"
#include "data/persist/CSVManager.h"
#include "data/persist/DSHashManager.h"
#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "device/reminders/GameNotificationTrigger.h"
#include "device/reminders/NotificatonService.h"
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"
#include "engine/text/text.h"
#include "net/Inquiry.h"
#include "net/NetClient.h"
#include "rewards/banners/EventBannerManager.h"
#include "robots/models/RobotAnimManager.h"
#include "tutorial/TutorialManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

using Scenes = GameManager::Scenes;

namespace preparationSteps {

Task fired(LCB work) {
  // Makes an LCB awaitable. The waiter is a local of the coroutine and so lives until the wait is
  // over.
  const YieldCallbackWaiter waiter;
  co_await waiter.Wait(work);
}

// Sets all seven load steps to the same value: report(0.001f) puts the whole bar back near its
// start, including steps completed earlier.
void report(float progress) {
  using namespace loadProgress;
  constexpr int32_t steps[] = {
      masterDataSave, ScreenManager::AssestBundle, hashTreeSave, postDataUpdate, masterDataLoad, hashTreeLoad,
      postDataLoad};
  for (const int32_t step : steps) ScreenManager::instance()->UpdateDownloadProgress(progress, step, false);
}

void complete(int32_t step) { ScreenManager::instance()->UpdateDownloadProgress(1, step, false); }

// Needs the account, so it is meaningful only after the player's assets have arrived. Without an
// account, or with a tutorial broken off at step 3, the player does not count as new and gets the
// full preparation.
bool isFirstPlay() {
  const auto account = DataManager::instance()->accountData();
  return !TutorialManager::Instance()->isFinished && account && account->newbieStep == 0;
}

}  // namespace preparationSteps

using namespace preparationSteps;

void Preparation::Reset() {
  // `isAllReady` starts true and the handlers can only lower it. If the tables are refused and the
  // assets then accepted, it stays false until the next Reset().
  isDataReady = isInstanceReady = false;
  isAllReady = true;
  once(DataManager::dsDataCompletedEvent, [this](int64_t code) { OnDSDataCompleted(code); });
  once(DataManager::intanceCompletedEvent, [this](int64_t code) { OnInstanceCompleted(code); });
}

// The bar would lie over its pictures.
static void clearViewOfOpening() {
  // Only the location "jp", in any case of letters, moves the bar; x and z are kept.
  if (!engine::equalIgnoringCase(Common::locationFunctionControl, "jp")) return;
  Object& bar = *ScreenManager::instance()->getDownLoading();
  bar.setLocalPosition({bar.localPosition().x, -500, bar.localPosition().z});
}

static void tellRefusal(const char* what, int64_t code) {
  ScreenManager::instance()->ShowError(
      "", std::string(what) + " Request Failure!!! \n Error code = " + std::to_string(code),
      +[] { GameMain::instance()->reLogin_titleScene(); });
}

// Code 0 is success. Any other opens a box that leads back to the title, and leaves the flag down.
void Preparation::OnDSDataCompleted(int64_t code) {
  if (code != 0) tellRefusal("DSData", code);
  isDataReady = code == 0;
  isAllReady = isAllReady && isDataReady;
}

void Preparation::OnInstanceCompleted(int64_t code) {
  if (code != 0) tellRefusal("Instance", code);
  isInstanceReady = code == 0;
  isAllReady = isAllReady && isInstanceReady;
}

void Preparation::Perpare() {
  // The old run must stop before Reset(): it polls the same flags, and `isAllReady` going back to
  // true would let it through its final wait.
  preparing.stop();
  Reset();
  complete(loadProgress::postDataLoad);
  GameManager::ChangeScene(Scenes::Perpare);
  preparing = GameMain::instance()->run(Perparing());
  NotificatonService::Instance()->CancelNotifycation();
  GameNotificationTrigger::Instance()->init();
}

Task Preparation::Perparing() {
  co_await RequestingMyAsset();
  ScreenManager::instance()->HideLoading(0);
  // Decided once, after the assets are there, and kept, so that the load and the opening below
  // exclude each other.
  const bool isFirst = isFirstPlay();
  if (!isFirst) co_await prepareAll();
  report(loadProgress::finished);
  sendInviteCode();
  if (isFirst) {
    clearViewOfOpening();
    GameManager::ChangeScene(Scenes::Openning);
    co_await engine::realSeconds(2);
  }
  BattleRecordManager::Instance()->LoadBattleRecord();
  // This waits for the absence of a refusal, not for both answers. On a first play the tables have
  // not been requested here, `isDataReady` is still false, and the wait passes all the same. After
  // a refusal the task stays here until it is stopped or the flags are reset.
  const auto isReady = [this] { return isAllReady; };
  co_await engine::until(isReady);
  NotificatonService::Instance()->InitEnableNotifaction();
  GameNotificationTrigger::Instance()->remindAnew();
  PerpareCompleted(false);
}

Task Preparation::prepareAll() {
  // Must match the number of times `next` is called: three in PrePerparing() and five below,
  // completing steps 1 to 8. Whoever adds or removes a call changes this too.
  constexpr int32_t parts = 8;
  report(0.001f);
  ScreenManager::instance()->ShowLoading(true, 0);
  ScreenManager::instance()->preParePartsProgress(parts);
  // Shared, because `next` is copied into PrePerparing() and both copies have to count on
  // together.
  const auto part = std::make_shared<int32_t>(1);
  const Step next = [part] { complete((*part)++); };
  co_await PrePerparing(next);
  // Skipped during the tutorial, but its part is still counted, or the bar would not fill.
  if (TutorialManager::Instance()->isFinished) co_await SoundManager::Instance()->Init();
  next();
  next();
  co_await PerpareRobotAnim();
  next();
  co_await PerparingAtlas();
  next();
  co_await PerpareTitleBG();
  next();
  ScreenManager::instance()->endPartsProgress(parts);
}

Task Preparation::PrePerparing(Step setProgressCnt) {
  // The saved copies are loaded first, since patching and verifying work on top of them. The
  // bundle list comes before the tables, which are themselves delivered in a bundle.
  co_await fired(DataManager::instance()->LoadStuffData());
  complete(loadProgress::masterDataLoad);
  co_await fired(DSHashManager::Instance()->LoadData());
  complete(loadProgress::hashTreeLoad);
  co_await fired(PostDSManager::Instance()->LoadData());
  complete(loadProgress::postDataLoad);
  co_await PatchingData();
  complete(loadProgress::masterDataSave);
  co_await VerifingData();
  complete(loadProgress::hashTreeSave);
  co_await PatchingPostData();
  complete(loadProgress::postDataUpdate);
  co_await PerparingAsset();
  setProgressCnt();
  co_await PatchingCSVData();
  setProgressCnt();
  co_await fired(AtlasManager::Instance()->PrepareOpenningNeedAtlas());
  setProgressCnt();
}

// An answer may get lost, or arrive damaged. One that is only slow gets more time with each turn.
static Task askUntil(std::function<bool()> isAnswered, std::function<void()> ask) {
  // Repeats the question with doubled patience: a first wait of p is followed by 2p, then 4p. The
  // inquiry is a local, so it ends with the wait. Both functions are taken by value because the
  // coroutine outlives the caller's expressions.
  Inquiry inquiry;
  inquiry.whenRefused = nullptr;  // that leads back to the title
  inquiry.whenSilent = [](Inquiry& slow) {
    slow.patience *= 2;
    slow.askAgain();
  };
  inquiry.ask(ask);
  co_await engine::until(isAnswered);
}

Task Preparation::RequestingMyAsset() {
  // The flag is raised by OnInstanceCompleted(), so Reset() must have run before.
  const auto isReady = [this] { return isInstanceReady; };
  const auto ask = [] { DataManager::instance()->RequestMyAssets(); };
  co_await askUntil(isReady, ask);
}

Task Preparation::rePrePare(std::function<void()> cb) {
  // If the flag is still up from an earlier answer, the wait has nothing to wait for; call Reset()
  // first to get fresh assets.
  co_await RequestingMyAsset();
  cb();
}

// Whatever comes first: the answer, or hashes of the rows that came with it.
Task Preparation::PatchingData() {
  // Raised by the hash update, or by the patch itself when it changed 0 rows, as no new hashes are
  // to be expected then. Shared, because either callback may outlive this task.
  const auto hashcalced = std::make_shared<bool>(false);
  DSHashManager::Instance()->ActOnNextUpdateHash()->SetCB_End([hashcalced] { *hashcalced = true; });
  const auto isPatched = [this, hashcalced] { return isDataReady || *hashcalced; };
  const auto ask = [hashcalced] {
    DataManager::instance()->PatchData()->SetCB_End([hashcalced](int32_t changed) {
      if (changed == 0) *hashcalced = true;
    });
  };
  co_await askUntil(isPatched, ask);
}

Task Preparation::VerifingData() {
  // A missing setting counts as 0, which skips the comparison; the caller goes on as if it were
  // done.
  if (DataManager::instance()->getGvarIntDef("CompareHashSupport", 0) == 0) {
    Debug::LogError("DS Compare Hash is off now");
    co_return;
  }
  DSHashManager::Instance()->Patch();
  co_await engine::until([] { return DSHashManager::Instance()->DataPatched(); });
}

Task Preparation::PatchingPostData() {
  PostDSManager::Instance()->Patch();
  co_await engine::until([] { return PostDSManager::Instance()->DataPatched(); });
}

Task Preparation::PerparingAsset() {
  AssetBundleManager::Instance()->Initialize();
  co_await engine::until([] { return AssetBundleManager::Instance()->IsReady(); });
}

LCB Preparation::prepareAssetLCB() {
  // For callers outside the preparation task, such as the title: the same initialisation, with its
  // end told through an LCB.
  HelpDelayer::Instance()->InstantCoroutine([] { AssetBundleManager::Instance()->Initialize(); });
  return AssetBundleManager::Instance()->ExecuteAfterLinkRequestSuccess();
}

Task Preparation::PatchingCSVData() {
  CSVManager::Instance()->getAllCsv();
  co_await engine::until([] { return CSVManager::Instance()->isReady; });
}

Task Preparation::PerpareRobotAnim() { co_await RobotAnimManager::Instance()->Init(); }
Task Preparation::PerparingAtlas() { co_await ImageManager::Instance()->Init(); }

Task Preparation::PerpareTitleBG() {
  const std::string picture = DataManager::instance()->getGvarStringDef("TitlePicture", "");
  // Stored even when empty, so that a picture set earlier does not linger. Only a named picture is
  // fetched.
  engine::preferences().setText("TitleBG", picture);
  engine::preferences().save();
  if (!picture.empty())
    co_await fired(EventBannerManager::initBannerPic(picture, EventBannerManager::BannerType::Title));
}

void Preparation::sendInviteCode() {
  // A reference, so the exchange below empties the stored code and it is sent only once. An
  // inviter that is empty or "0" means none; with one already set, the code is kept and not sent.
  std::string& code = DataManager::instance()->preEnter_InviteCode;
  const auto account = DataManager::instance()->accountData();
  if (code.empty()) return;
  if (!account || !(account->inviterFriendID.empty() || account->inviterFriendID == "0"))
    return Debug::Log("invited code entered");
  Debug::Log("send pre entered invite code:", code);
  NetClient::instance()->SendMsg(make<RequestInputInviteCode>({.friendID = std::exchange(code, "")}));
}
