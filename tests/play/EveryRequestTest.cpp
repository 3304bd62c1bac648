// Whatever a player asks of the server, its answer may be late, doubled, lost or refused. He is told so in
// one message, finds home, can do the same again, and has what the server says he has.
//
// Who adds a request to the client adds a deed that sends it to one of the tables, or the last test fails.
#include "battle/sync/result/LevelUpEffect.h"
#include "battle/view/hud/BattleMenuPopup.h"
#include "core/texts/Localize.h"
#include "data/persist/DSHashManager.h"
#include "data/persist/PageFilleSaver.h"
#include "devserver/Guilds.h"
#include "devserver/expeditions.h"
#include "devserver/friends.h"
#include "devserver/rewards.h"
#include "devserver/war/War.h"
#include "engine/system/Location.h"
#include "engine/system/device.h"
#include "events/arena/ArenaPanel.h"
#include "events/arena/OnePVPBattleRecord.h"
#include "events/arena/OnePVPRank.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "menu/FunctionPanel.h"
#include "pilots/ButtonUpgradePilot.h"
#include "pilots/UpgradePilotDetailPart.h"
#include "pilots/UpgradePilotPanel.h"
#include "rewards/achievements/AchievementPanel.h"
#include "rewards/giftbox/GiftPanel.h"
#include "rewards/items/ItemDetailPanel.h"
#include "rewards/items/ShopCntPanel.h"
#include "rewards/items/UseItemPanel.h"
#include "rewards/location/LocationPanel.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/workshop/ButtonUpgradeItem.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/GuildCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/shop/offers.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "shop/draw/GachaPanel.h"
#include "shop/screens/NewShopPopUpPanel.h"
#include "shop/store/ChargeShopPanel.h"
#include "shop/store/OneGoldItem.h"
#include "social/friends/AddFriendPanel.h"
#include "social/friends/ApplyFriendPanel.h"
#include "social/friends/FriendInviteCodePanel.h"
#include "social/friends/FriendPanel.h"
#include "social/friends/OneFriend.h"
#include "social/guild/GuildContainerPanel.h"
#include "social/guild/GuildCreatePanel.h"
#include "social/guild/GuildPanel.h"
#include "social/guild/GuildSearchPanel.h"
#include "social/guild/OneGuildRow.h"
#include "social/mail/MailPanel.h"
#include "story/StoryRequests.h"
#include "teams/GroupPanel.h"
#include "tests/play/GameJourney.h"
#include "tests/play/stocks.h"
#include "title/account/CreateInheritPanel.h"
#include "title/account/SerailCodePanel.h"
#include "title/account/UserNamePanel.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "war/expeditions/ExpeditionPanel.h"
#include "war/nation/joining/JoinNationPanel.h"
#include "war/nation/map/NationalMapPanel.h"
#include "war/nation/ranking/WarRankPanel.h"
#include "wire/battle/arena.h"
#include "wire/codec/GameDataSerializer.h"
#include "wire/master/DSStuff.h"
#include "wire/master/shop.h"
#include "wire/master/stories.h"

#include <gmock/gmock.h>
#include <span>

namespace {

using devserver::Fault;

// Sends the requests of the game one by one from the screens that send them, and spoils each in
// seven ways. A Deed leads from home to the request; Asker::act() supplies the player, runs the
// deed, lets time pass while boxes are read and agreed to, and brings him home. GoesOn does this
// once undisturbed to learn which messages are usual, then for each fault once with it and once
// without. Messages are compared by isFitting(), possessions by takeStock(). The last test holds
// the tables of deeds against the requests that serializer and server know.
class Asker;
// `name` becomes part of the test's name. `request` is the name under which the server is told to
// spoil the answer, and under which the last test ticks it off; several deeds may share one.
struct Deed {
  const char* name;
  const char* request;
  // A plain function pointer, so a deed can't capture anything. What it has to remember from one
  // turn to the next lies in the Asker or in a static variable.
  void (*act)(Asker&);  // from home to the press of the button
};
// GoogleTest finds this by its name and argument, and shows the request in its messages in place
// of the bytes of the struct.
void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.request; }

// The deeds are functions outside the class, so the names they need from GameJourney are made
// public here by the using lines.
class Asker : public GameJourney, public testing::WithParamInterface<Deed> {
 public:
  using GameJourney::frame;
  using GameJourney::isCovered;
  using GameJourney::press;
  using GameJourney::pressButton;
  using GameJourney::server;
  using GameJourney::until;
  // Ends with a slash, as the paths of the deeds are appended to it directly.
  const std::string ui = "UI Root (2D)/Camera/";
  // Raised before the deed runs, so the first one sees 1. With the usual turn and two for each of
  // seven faults it gets to 15.
  int turn = 0;  // how often he has done it
  // The UID of the pilot that hire() made last, 0 before the first.
  int64_t hired = 0;

  Asker() {
    server.isQuiet = true;
    server.greetNoMore();
    server.startAt(30);
    // The former greeting is copied into the new one before it is replaced. Looked up at the time
    // of the call instead, it would find itself and never end.
    server.accounts.greet = [greet = server.accounts.greet](devserver::Player& player) {
      greet(player);
      player.account->Money = 1000000;
      player.crystals->TFreeMoney = 100000;
    };
    timePasses = true;
  }
  // The opener belongs to the whole program and not to this journey, so the next test must get the
  // former one back.
  ~Asker() override { engine::setAddressOpener(std::move(formerOpener)); }

  // Looked up by the account at each call and not checked, so it can be used only once he has
  // logged in.
  devserver::Player& player() { return *server.accounts.find(account()->UID); }
  static Object& screen() { return *screens::home(); }
  void rest() {
    until([] { return !BlockerScripts::isBlocking() && !isCovered(); }, "a page at rest");
  }
  // Sets the count rather than adding to it, so it may be called every turn. The server's own row
  // is changed and that same row is pushed; a change on one side alone would show up in
  // takeStock().
  void have(int32_t item, int64_t count) {
    auto& items = player().items;
    auto own = devserver::row(items, &ItemInstance::ItemID, item);
    if (!own) own = items.emplace_back(make<ItemInstance>({.UID = player().newUID(), .ItemID = item}));
    own->Count = count;
    own->OwnerUID = player().id();
    tell(ItemInsList{player().id(), {own}});
  }
  int64_t spare() {  // a part that no robot needs
    // A locked part is accepted too, since an earlier turn of LocksAPart may have locked the very
    // one that is wanted again. The panel must be open, and one such part has to exist, as the
    // result is not compared with the end.
    return std::ranges::find_if(player().parts,
                                [](const auto& part) {
                                  return UpgradePartsPanel::instance->m_selectPart->checkVaild(part->UID) ||
                                         part->lockCard == 1;
                                })
        ->get()
        ->UID;
  }
  void forgetPlaces() {
    constexpr int32_t places = 4;  // as a Collection::Type
    // The UIDs are gathered before the rows are erased, as the client has to be told which ones to
    // delete.
    CollectionList news{.ownerUID = player().id()};
    for (const auto& entry : player().collection)
      if (entry->Type == places) news.deletedList.push_back(entry->UID);
    erase_if(player().collection, [](const auto& entry) { return entry->Type == places; });
    tell(news);
  }
  // Each time he has the same.
  void supply() {
    // Prices, rewards and earlier turns have changed these numbers. Reset on the server and sent
    // at once, they let each turn begin alike, so that no box about missing money or strength gets
    // among the messages.
    devserver::Player& he = player();
    he.account->Money = 1000000;
    he.account->AP = he.account->PvpAP = he.account->BP = 50;
    he.account->ResourceC = he.account->ResourceS = 10000;
    he.crystals->TFreeMoney = 100000;
    const auto session = server.sessionOf(he.id());
    session->send(*he.crystals);
    session->sendAccount();
  }
  void outwaitRankings() { clock.advance(engine::TimeSpan(0, 1, 0)); }  // his client keeps them so long
  // A turn that was refused leaves the pilot unsold, and he is used again; otherwise the crew
  // would grow with each fault. A new one is a copy of the second pilot under a UID of his own, so
  // there must be two. It returns only when the client knows him too, since the lists are filled
  // from there.
  int64_t hire() {                                                      // unless the last one is still there
    if (devserver::find(player().pilots, hired)) return hired;
    const auto pilot = player().pilots.emplace_back(make(*player().pilots[1]));
    pilot->UID = player().newUID();
    tell(PilotInsList{player().id(), {pilot}});
    hired = pilot->UID;
    until(
        [this] {
          return DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, hired) != nullptr;
        },
        "the new pilot");
    return hired;
  }
  void pickPilot(int64_t uid) {
    // A tile that is there but can't be pressed yet gives false, and the search begins anew at the
    // next test.
    until(
        [&] {
          for (const auto& tile :
               UpgradePilotPanel::instance->object().componentsInChildren<ButtonUpgradePilot>())
            if (tile->uid() == uid) return KilnInternalAuto::simButtonTrigger(&tile->object());
          return false;
        },
        "a pilot to choose");
  }
  void enterGarage() {
    press(ui + "Home Scene/Right/ButtonAssemebly");
    await<AssemblyPanel>();
    // The page picks a first robot by itself. Confirming before that would go on with unit 0.
    until([] { return AssemblyPanel::instance->m_assemblyUnit->selectUnitID != 0; }, "the first choice");
    press(ui + "Assembly Panel/UnitPart/Low Right/Slide/Button Confirm");
    until([] { return AssemblyPanel::instance->isOpen(AssemblyPanel::nextPanel::StatusPart); }, "the robot");
    rest();
  }
  // The first time the place is empty and the name is asked for directly; later there may be a
  // question before it. It is answered here and not by live(), so it does not get into `told` and
  // the later turns still read like the first.
  void nameIt() {
    until([] { return isAsked() || SimpleInputBox::instance; }, "a question");
    if (isAsked()) answerSmallBox();  // whether it takes the place of the last one
    typeName("Mine");
  }
  // What leads to the request, and may ask for something itself.
  void undisturbed(const std::function<void()>& steps) {
    // Many pages send the same kind of request as the button that is meant, and the first to come
    // would use up the fault. So the faults are put aside, and put back only when the page is at
    // rest and its own answers are in.
    const auto faults = std::exchange(server.faults, {});
    steps();
    rest();
    server.faults = faults;
  }
  void openFriends() {
    HomeSceneLink::gotoFriend();
    await<FriendPanel>();
    for (int i = 0; i < 30; ++i) frame();  // until names are asked for
    rest();
  }
  void findFriend() {
    pressButton(FriendPanel::instance->AddFriendButton);
    // The UID of the player whom the deeds about friendship also use.
    await<AddFriendPanel>().searchIDInput->text = "510";
  }
  // Done over a connection of his own: he must have logged in before session->changePlayer() can
  // reach his robots, whose HPPercent is then set to 1.
  void beAloneWithRival() {  // who always loses
    server.accounts.changeCommons().arena->ranking = {0};
    devserver::TinyClient client(server);
    client.send(RequestJPLogin{.loginName = "rival"});
    client.send(RequestMyAssets());
    for (const auto& robot : client.session->changePlayer().robots) robot->HPPercent = 1;
  }
  void callTeamsBack() {
    // The whole list is pushed, not just what has changed, so the client's picture of all teams is
    // replaced in one go.
    for (const auto& record : player().expeditions) record->Status = 0;
    tell(NormalExpeditionDataList{player().id(), player().expeditions});
  }
  // Team 2 goes on the first expedition and is due 600 seconds from the server's present time,
  // which is the span that HearsWhatATeamBrings lets pass. The wait makes sure that the client
  // knows it before a page is opened.
  void sendAway() {
    const auto record = player().expeditions.front();
    record->Status = 1;
    record->TeamID = 2;
    record->FinishTime = server.utcNow().toUnixSeconds() + 600;
    tell(NormalExpeditionDataList{player().id(), player().expeditions});
    until([] { return ExpeditionCommon::isTeamExpedtioning(2); }, "a team that is away");
  }
  void changeTables() {
    // A different value for each turn, 21, 22 and so on. With the same one the tables would not
    // differ from what the client fetched last time, and it would have nothing to ask for.
    server.world.change([this](DSStuff& tables) { tables.itemDSList.front()->SellPoint = 20 + turn; });
  }
  void openGuilds() {
    // Oak is the guild that the deeds found, so it is dissolved as a whole and its name is free
    // for the next turn. From any other guild he is just removed.
    if (const auto own = devserver::guildOf(server, player().id())) {
      if (own->data->guildName == "Oak")
        devserver::dissolve(server, own);
      else
        devserver::removePerson(server, *own, player().id());
    }
    // The deeds need the page as it is for somebody without a guild, so the client must have heard
    // of the change before the button is pressed.
    until([] { return !GuildCommon::getMyGuildStatus(); }, "no guild");
    pressButton(MenuPanel::instance->ButtonGuild);
    await<GuildPanel>();
    rest();
  }
  template <class Push>
  void tell(const Push& news) {
    // It only sends the news. The server's own record must have been changed by the caller, or the
    // two sides would differ from here on.
    server.push(news);
  }
  // In his list of parts, weapons or blueprints.
  void pick(int64_t uid) {
    // By its UID, for the deeds that need one certain thing. Where any will do, there is
    // pickAny().
    until(
        [&] {
          for (const auto& tile :
               UpgradePartsPanel::instance->m_selectPart->object().componentsInChildren<ButtonUpgradeItem>())
            if (tile->itemUID == uid) return KilnInternalAuto::simButtonTrigger(&tile->object());
          return false;
        },
        "a tap on a tile");
  }
  void pickAny() {  // that can be sold
    auto& list = *UpgradePartsPanel::instance->m_selectPart;
    until(
        [&] {
          for (const auto& tile : list.object().componentsInChildren<ButtonUpgradeItem>())
            if (list.checkVaild(tile->itemUID) && KilnInternalAuto::simButtonTrigger(&tile->object()))
              return !list.selectedID.empty();
          return false;
        },
        "a tap on a tile");
  }
  template <class Panel>
  Panel& await() {
    // It needs a static `instance` in the panel, and waits until that is active as well, as a
    // panel may exist before it is shown.
    until([] { return Panel::instance && Panel::instance->object().isActive(); }, typeid(Panel).name());
    return *Panel::instance;
  }

 protected:
  // He reads whatever he is told, and agrees.
  void live(float seconds) {
    // Three seconds make about 30 steps. In each the clock moves first, then the connections are
    // read, then the engine runs, so an answer that has become due is dealt with in the same step.
    constexpr float step = 0.1f;
    for (; seconds > 0; seconds -= step) {
      clock.advance(engine::TimeSpan::fromSeconds(step));
      sockets.poll();
      engine->step(step);
      const auto read = [this](const auto& box, const auto& button) {
        // Copied before the press, as the box may be gone after it. The text is noted only if the
        // press was taken, so a box that is not ready yet is read again later and counted once.
        const std::string text = *box->contentLabel->text;
        if (KilnInternalAuto::simButtonTrigger(&button->object())) told.push_back(text);
      };
      if (const auto box = MessageBoxPanel::instance)
        read(box, box->ButtonConfirm);
      else if (const auto small = SimpleMessageBoxPanel::instance)
        read(small, small->ButtonOK);
    }
  }
  // Before `atHome` is known, any pages will do. Afterwards the same ones must be open as at the
  // beginning, so a page left behind counts as not being home.
  bool isBack() const {
    return isHome() && !ChargeShopPanel::instance && !LevelUpEffect::instance &&
           (atHome.empty() || openPages() == atHome);
  }
  void goHome() {
    // 400 rounds of 0.3 seconds are two minutes of game time. After that the open pages are
    // reported and the test goes on, so that the other checks still speak.
    constexpr int longest = 400;
    for (int i = 0; !isBack(); ++i, live(0.3f)) {
      if (i == longest) {
        ADD_FAILURE() << "no way home; before him lies " << onTop() << " of "
                      << testing::PrintToString(openPages());
        return;
      }
      // Boxes are left to live(), which runs after each round, also after `continue`. A key or a
      // tap here could close them before they were read.
      if (isAsked() || isCovered()) continue;
      if (GameManager::CurrentScene() != Scenes::Home) {
        leaveScene();
        continue;
      }
      if (const auto& effect = LevelUpEffect::instance)
        KilnInternalAuto::simButtonTrigger(&effect->button->object());
      if (passGreetings()) continue;
      const auto status = HomeStatus::instance;
      // The ways out take turns: the menu in round 0, the back key in round 2, a tap in round 4 of
      // every five. The rounds between give the page time to answer before the next attempt.
      if (i % 5 == 0 && !MenuPanel::isShown() && status)
        KilnInternalAuto::simButtonTrigger(&status->ButtonMenu->object());
      else if (i % 5 == 2 && (!MenuPanel::isShown() || ChargeShopPanel::instance || openPages() != atHome))
        engine::module<engine::Input>().key(engine::Key::back);
      else if (i % 5 == 4)
        tap({568, 320});
    }
  }
  // One attempt, made again by goHome() in its next round. The exit is tried first, then giving
  // up, and the back key only if neither takes the press. Without the battle menu nothing is done
  // yet.
  static void leaveScene() {
    const auto press = [](const Ref<engine::Button>& button) {
      return KilnInternalAuto::simButtonTrigger(&button->object());
    };
    if (passGreetings()) return;
    const auto menu = BattleMenuPopup::instance;
    if (menu && !press(menu->buttonExit) && !press(menu->buttonGiveUp))
      engine::module<engine::Input>().key(engine::Key::back);
  }
  void tap(engine::Vec2 place) {
    engine::module<engine::Input>().press(engine::Input::mouse, place);
    // The frame between lets the input see the finger down before it is lifted.
    frame();
    engine::module<engine::Input>().release(engine::Input::mouse);
    frame();
  }
  // `told` is emptied first and also filled on the way home, so a message that comes late still
  // counts for this turn. The patience must be longer than the fault lasts, or its message would
  // be missed.
  std::vector<std::string> act(float patience) {
    told.clear();
    ++turn;
    supply();
    GetParam().act(*this);
    live(patience);
    goHome();
    return told;
  }
  // What he owns according to the client is compared with the server's record once a second, as
  // the last news may still be on its way. After 40 attempts the difference itself is reported.
  void takeStock() {
    for (int i = 0; i < 40; ++i, live(1))
      if (differenceOfStocks(player()).empty()) return;
    ADD_FAILURE() << differenceOfStocks(player());
  }

  // Filled by live() alone. What a deed answers itself is not in it, and must not be, if it comes
  // in some turns and not in others.
  std::vector<std::string> told;
  std::set<std::string> atHome;  // the pages there
  // Takes the place of the real opener while the fixture is being built. It reports success
  // without opening a page outside the game, and the former one is kept for the destructor.
  engine::AddressOpener formerOpener = engine::setAddressOpener([](const std::string&) { return true; });
};

// Numbers change from one time to the next.
std::vector<std::string> withoutNumbers(std::vector<std::string> texts) {
  // Digits and the commas between them go, so "1,000 left" and "950 left" both become " left".
  // Commas in sentences go as well, which does no harm as both sides are treated alike.
  for (std::string& text : texts)
    std::erase_if(text, [](char letter) {
      return std::string_view("0123456789,").find(letter) != std::string_view::npos;
    });
  return texts;
}

// He is asked what he is always asked, and told in one message at most what is wrong. Then it `goesOn`, or
// ends there.
bool isFitting(std::vector<std::string> usual, std::vector<std::string> now, const std::string& trouble,
               bool goesOn) {
  usual = withoutNumbers(usual);
  now = withoutNumbers(now);
  const std::string text = withoutNumbers({trouble})[0];
  // One occurrence is taken out. If he was told the same twice, the second stays in the list and
  // spoils the comparison.
  const auto told = std::ranges::find(now, text);
  const bool isTold = told != now.end();
  if (isTold) now.erase(told);
  // The deed may have ended early: with usual {A, B} and now {A, trouble}, {A} is left, and the
  // usual list is cut to {A}. Or he tried again: with usual {A} and now {A, trouble, A}, {A, A} is
  // left, and the usual list is doubled to match.
  if (isTold && !goesOn) {
    // A vector must not be given a range of itself to insert, hence the copy.
    const auto once = usual;
    if (now.size() > usual.size()) usual.insert(usual.end(), once.begin(), once.end());  // he tried again
    // The smaller size is taken, as a longer one would fill the usual list with empty texts.
    usual.resize(std::min(usual.size(), now.size()));
  }
  return usual == now;
}

TEST_P(Asker, GoesOn) {
  comeHome();
  goHome();
  // Taken once the greetings are over, since every later goHome() strives for exactly these pages.
  atHome = openPages();
  const auto usual = act(3);
  takeStock();
  // The first two are what the client says by itself. The refusal is the server's own text, put
  // into the fault below, and has to reach the player word for word.
  const std::string broken = Localize::Get("[NETWORK_ERR00002]", 10054),
                    silence = Localize::Get("[NO_ANSWER]"), refusal = "Not now.";
  // `seconds` matters for the delays alone. An answer after 3 seconds is merely awaited, so "-"
  // stands where no message is expected; one after 35 comes when the client has already given up.
  // `goesOn` tells whether the deed is still carried through after the trouble.
  const struct {
    const char* name;
    Fault::Kind kind;
    int seconds;
    std::string trouble;
    bool goesOn;
  } faults[] = {{"late", Fault::delay, 3, "-", true},         {"very late", Fault::delay, 35, silence, false},
                {"twice", Fault::repeat, 0, "-", true},       {"lost", Fault::lose, 0, broken, true},
                {"cut", Fault::cut, 0, broken, true},         {"not heard", Fault::drop, 0, silence, false},
                {"refused", Fault::refuse, 0, refusal, false}};
  for (const auto& [name, kind, seconds, trouble, goesOn] : faults) {
    SCOPED_TRACE(name);
    server.faults = {{.request = GetParam().request,
                      .kind = kind,
                      .by = engine::TimeSpan::fromSeconds(seconds),
                      .refusal = {1, refusal}}};
    // Where silence is the trouble, 45 seconds pass, enough for the client to give up and for the
    // answer after 35 to arrive while somebody is still looking.
    const auto now = act(trouble == silence ? 45.0f : 8.0f);
    // The connection may be given up under another fault as well. Then the messages are judged as
    // for a broken one; 10060 and 10054 make no difference, as isFitting() strips the numbers.
    const bool isBroken = std::ranges::count(now, Localize::Get("[NETWORK_ERR00002]", 10060)) > 0;
    EXPECT_TRUE(isBroken ? isFitting(usual, now, broken, true) : isFitting(usual, now, trouble, goesOn))
        << testing::PrintToString(now) << " in place of " << testing::PrintToString(usual);
    // The server takes a fault off the list when it uses it. One that is left shows that the deed
    // never sent its request, and that the turn has proved nothing.
    EXPECT_TRUE(server.faults.empty()) << "nobody has asked";
    takeStock();
    // The fault is used up by now, so this turn must read like the very first.
    const auto again = act(3);
    EXPECT_EQ(withoutNumbers(again), withoutNumbers(usual)) << "the next time";
    takeStock();
    EXPECT_THAT(failures, testing::IsEmpty());
    // Emptied for the next fault, which would otherwise be blamed for this one.
    failures.clear();
  }
}

// --- his account ---

const Deed account[] = {
    {"ChoosesAName", "Nickname",
     [](Asker& he) {
       // A new name each turn, Ada1, Ada2 and so on, so there is a change to ask for every time.
       const auto page = UserNamePanel::Create(he.screen());
       page->NameInput->text = "Ada" + std::to_string(he.turn);
       he.pressButton(page->ButtonChange);
     }},
    {"OffersHisAccount", "RequestCreateInherit",
     [](Asker& he) {
       const auto page = CreateInheritPanel::Create(he.screen());
       page->inheritPWInput->text = page->inheritPWREInput->text = "secret77";
       he.pressButton(page->ButtonInherit);
     }},
    {"RedeemsACode", "RequestSerialCode",
     [](Asker& he) {
       // The code is the same in every turn, so the server has to forget that he has used it.
       he.player().usedCodes.clear();
       const auto page = SerailCodePanel::Create(he.screen());
       page->NmaeInput->text = "FIRSTLIGHT";
       he.pressButton(page->ButtonChange);
     }},
};

// --- his things ---

using Bag = ChargeShopCommon::ChargeShopExpandType;

const Deed things[] = {
    {"SellsAnItem", "RequestSellItem",
     [](Asker& he) {
       he.pressButton(MenuPanel::instance->ButtonFunction);
       he.pressButton(he.await<FunctionPanel>().ButtonItem);
       he.await<UseItemPanel>().onShowDetail(101);
       he.pressButton(he.await<ItemDetailPanel>().SellButton);
       he.pressButton(he.await<ShopCntPanel>().buttonComfirm);
     }},
    {"UsesAnItem", "RequestItemUse",
     [](Asker& he) {
       // Filled up each turn, as the turns before have used some.
       he.have(206, 5);
       he.pressButton(MenuPanel::instance->ButtonFunction);
       he.pressButton(he.await<FunctionPanel>().ButtonItem);
       he.await<UseItemPanel>().onShowDetail(206);
       he.pressButton(he.await<ItemDetailPanel>().BuyButton);
     }},
    {"BuysGoods", "RequestPurchase",
     [](Asker& he) {
       HomeSceneLink::gotoShop(true, 21);
       he.press(he.ui + "New Shop Panel/Goods/List/View/Rows/item0/Button Buy");
       he.pressButton(he.await<NewShopPopUpPanel>().BuyButton);
     }},
    {"BuysRoom", "RequestPurchase",
     [](Asker& he) {
       // Each purchase makes the bags larger. They are set back to 100 so that there is still room
       // to buy, and the client is told, since it works from its own copy of the account.
       he.player().account->robotPartsBagSize = he.player().account->weaponBagSize = 100;
       he.server.sessionOf(he.player().id())->sendAccount();
       ChargeShopCommon::ExpandSpace(Bag::PART, {});
     }},
    {"DrawsAPilot", "RequestPurchase",
     [](Asker& he) {
       DataManager::instance()->ChangeShopVIPSeen = true;
       he.have(301, 50);
       HomeSceneLink::gotoGachaPanel("");
       he.rest();
       he.pressButton(&he.await<GachaPanel>().OneDraw->button());
     }},
    {"TakesHisGifts", "RequestMailAction",
     [](Asker& he) {
       // Taking the gifts empties the box, so each turn sends one. The button is waited for
       // because it may still be hidden while the gift is on its way.
       devserver::sendGift(he.server, he.player(), "For you",
                           {make<GiftData>({.giftType = 5, .giftIDList = {0}, .giftCountList = {7}})});
       he.until([] { return MenuPanel::instance->ButtonGiftBox->object().isActive(); }, "a gift");
       he.pressButton(MenuPanel::instance->ButtonGiftBox);
       he.pressButton(he.await<GiftPanel>().GetAllButton);
     }},
    {"ClaimsAPrize", "RequestMissionGift",
     [](Asker& he) {
       HomeSceneLink::gotoAchievement();
       he.await<AchievementPanel>();
       he.press(he.ui + "Achievement Panel/List/View/Rows/item0/Button Claim");
     }},
    {"ChecksIn", "RequestGPSGift",
     [](Asker& he) {
       // The device outlives the turn and would still report the place found last time. So it is
       // set to searching before the page opens, and finds the place only once the page has
       // started the search.
       auto& device = engine::module<engine::Location>();
       device.isOn = true;
       device.status = engine::Location::Status::searching;
       // The place is the same each time, so the visit before has to be forgotten.
       he.forgetPlaces();
       HomeSceneLink::gotoGPS();
       he.pressButton(he.await<LocationPanel>().buttonConnect);
       he.until([&] { return device.isRunning; }, "the search");
       device.status = engine::Location::Status::found;
       device.position = {47, 15};
     }},
};

// --- robots and pilots ---

const Deed workshop[] = {
    {"LocksAPart", "RequestLockCard",
     [](Asker& he) {
       HomeSceneLink::gotoSellPanel(Bag::PART);
       he.await<UpgradePartsPanel>();
       he.rest();
       // Asked for only now, as spare() consults the open panel.
       const int64_t part = he.spare();
       UpgradePartsPanel::instance->m_selectPart->object().componentInChildren<ButtonUpgradeItem>()->onHeld(
           part);
       he.rest();
       he.press(he.ui + "Part Detail Panel/Corner/lockButton");
     }},
    {"LocksAPilot", "RequestLockCard",
     [](Asker& he) {
       const int64_t pilot = DataManager::instance()->GetPilotInsList().begin()->get()->UID;
       he.pressButton(UpgradePilotDetailPart::Create(he.screen(), pilot, true, {})->lockButton);
     }},
    {"SellsAPart", "RequestSellPartsOrWeapon",
     [](Asker& he) {
       // Adds a part for each one that is sold, so he does not run short over the turns. pickAny()
       // may well choose another one.
       const auto part = he.player().parts.emplace_back(
           make<RobotPartsInstance>({.UID = he.player().newUID(), .robotPartsID = 101, .LV = 1}));
       part->ownerID = he.player().id();
       he.tell(RobotPartsInsList{he.player().id(), {part}});
       HomeSceneLink::gotoSellPanel(Bag::PART);
       he.await<UpgradePartsPanel>();
       he.rest();
       he.pickAny();
       he.press(he.ui + "Parts Menu Panel/SelectPart/Right/Slide/Button Confirm");
       he.pressButton(he.await<SellPreviewPanel>().ButtonConfirm);
     }},
    {"EnhancesAPart", "RequestEnhacePartsOrWeapon",
     [](Asker& he) {
       // Set back to level 1 before the page opens, so it can be enhanced again however often that
       // has happened.
       const auto part = he.player().parts[0];
       part->LV = 1;
       he.tell(RobotPartsInsList{he.player().id(), {part}});
       he.have(101, 500);
       he.have(103, 500);
       HomeSceneLink::gotoStrongPanel(Bag::PART);
       he.await<UpgradePartsPanel>();
       he.rest();
       he.pick(part->UID);
       he.press(he.ui + "Parts Menu Panel/SelectPart/Right/Slide/Button Confirm");
       he.press(he.ui + "Parts Menu Panel/PreviewPart/ResoursePart/Right/Slide/ButtonNextPage");
       he.press(he.ui + "Parts Menu Panel/PreviewPart/ConfirmPart/Right/Slide/buttonConfirm");
     }},
    {"BuildsAPart", "RequestCreatePartsOrWeapon",
     [](Asker& he) {
       he.have(401, 50);
       he.press(he.ui + "Home Scene/Right/ButtonParts");
       he.press(he.ui + "Parts Menu Panel/MenuPart/Right/Slide/Produce");
       he.rest();
       // have() pushed the item without waiting. By now the page has come to rest, and its UID can
       // be read from the client's own list.
       he.pick(DataManager::instance()->GetItemInsList().first(&ItemInstance::ItemID, 401)->UID);
       he.press(he.ui + "Parts Menu Panel/SelectPart/Right/Slide/Button Confirm");
       he.press(he.ui + "Parts Menu Panel/ProductionPart/Right/Slide/buttonConfirm");
     }},
    {"SellsAPilot", "RequestSellPilot",
     [](Asker& he) {
       // A pilot made for the purpose is sold, so those he came with stay for the other deeds and
       // for hire() to copy.
       const int64_t pilot = he.hire();
       HomeSceneLink::gotoSellPanel(Bag::PILOT);
       he.await<UpgradePilotPanel>();
       he.rest();
       he.pickPilot(pilot);
       he.press(he.ui + "Upgrade Pilot Panel/Select/Right/Slide/Button Confirm");
       he.pressButton(he.await<SellPreviewPanel>().ButtonConfirm);
     }},
    {"TrainsAPilot", "RequestEnhacePilot",
     [](Asker& he) {
       const int64_t pilot = he.hire();
       HomeSceneLink::gotoStrongPanel(Bag::PILOT);
       const std::string page = he.ui + "Upgrade Pilot Panel/";
       he.await<UpgradePilotPanel>();
       he.rest();
       // The selection page is used twice: first for the pilot who is trained, then, after a tap
       // on the slot, for the hired one who is given up for him.
       he.pickPilot(he.player().pilots[0]->UID);
       he.press(page + "Select/Right/Slide/Button Confirm");
       he.press(page + "Feeding/Right/Slide/Window/Slot 1");
       he.pickPilot(pilot);
       he.press(page + "Select/Right/Slide/Button Confirm");
       he.press(page + "Feeding/Right/Slide/Button Confirm");
       he.pressButton(he.await<SellPreviewPanel>().ButtonConfirm);
     }},
};

const Deed hangar[] = {
    {"RenamesARobot", "RequestAssignRobot",
     [](Asker& he) {
       he.enterGarage();
       // Written straight into the copy that the page edits. The number changes with the turn, so
       // there is something to save each time.
       AssemblyPanel::instance->m_UnitStatusPart->Temp_RI->GroupName = "Robot " + std::to_string(he.turn);
       he.press(he.ui + "Assembly Panel/StatusPart/Low Right/Slide/Button Confirm");
     }},
    {"KeepsABuild", "RequestSaveRobotSet",
     [](Asker& he) {
       he.enterGarage();
       he.press(he.ui + "Assembly Panel/StatusPart/Low Left/Slide/SettingSaveButton");
       he.press(he.ui + "RobotSLPanel/Left/List/View/Rows/item0");
       he.press(he.ui + "RobotSLPanel/Low Right/Button Confirm");
       he.nameIt();
     }},
    {"ArrangesHisTeams", "RequestAssignTeam",
     [](Asker& he) {
       HomeSceneLink::gotoGroup(1);
       he.await<GroupPanel>();
       he.rest();
       he.press(he.ui + "Group Panel/GroupPart/Right/Slide/Button Confirm");
     }},
    {"KeepsATeam", "RequestSaveTeamSet",
     [](Asker& he) {
       HomeSceneLink::gotoGroup(1);
       he.await<GroupPanel>();
       he.rest();
       he.press(he.ui + "Group Panel/GroupPart/Left/Slide/Button Store");
       he.press(he.ui + "TeamSLPanel/Left/List/View/Rows/item0");
       he.press(he.ui + "TeamSLPanel/Low Right/Button Confirm");
       he.nameIt();
     }},
};

// --- other players ---

const Deed people[] = {
    {"LooksForSomebody", "RequestFriendAction",
     [](Asker& he) {
       // Opening the page asks for friends by the same kind of request, so it happens before the
       // fault is back in place.
       he.undisturbed([&] {
         he.openFriends();
         he.findFriend();
       });
       he.pressButton(AddFriendPanel::instance->ButtonSearch);
     }},
    {"AsksForFriendship", "RequestFriendAction",
     [](Asker& he) {
       he.undisturbed([&] {
         // An earlier turn may have made them friends or left an application, and then there would
         // be nothing to apply for.
         devserver::part(he.server, he.player().id(), 510);
         he.openFriends();
         he.findFriend();
         he.pressButton(AddFriendPanel::instance->ButtonSearch);
         he.await<ApplyFriendPanel>();
       });
       he.pressButton(ApplyFriendPanel::instance->ButtonApply);
     }},
    {"AcceptsAFriend", "RequestFriendAction",
     [](Asker& he) {
       he.undisturbed([&] {
         devserver::part(he.server, he.player().id(), 510);
         // The other one owns the relation and he is its target: the application is made in the
         // name of 510 and waits for his consent.
         devserver::relate(he.server, {.UID = he.player().newUID(),
                                       .ownerID = 510,
                                       .target_id = he.player().id(),
                                       .relationType = FriendRelatedStaticFunc::Invited});
         he.openFriends();
         he.pressButton(FriendPanel::instance->InvitedTab);
         for (int i = 0; i < 30; ++i) he.frame();
       });
       // Outside undisturbed(), as this press sends the request that is meant. The row may still
       // be missing, so it is looked up anew at each test.
       he.until(
           [] {
             const auto row = FriendPanel::instance->object().componentInChildren<OneFriend>();
             return row && KilnInternalAuto::simButtonTrigger(&row->positiveButton->object());
           },
           "the request");
     }},
    {"TellsWhoInvitedHim", "RequestInputInviteCode",
     [](Asker& he) {
       static int64_t inviter;
       devserver::TinyClient other(he.server);
       // The inviter has to be a real account, so somebody logs in under that name and his UID is
       // typed into the field.
       inviter = other.ask<AccountData>(RequestJPLogin{.password = "x", .loginName = "his inviter"}).UID;
       // Emptied each turn, since a successful one has filled it. The page is opened only when the
       // client knows that too.
       he.player().account->inviterFriendID = "";
       he.server.sessionOf(he.player().id())->sendAccount();
       he.until([] { return DataManager::instance()->accountData()->inviterFriendID.empty(); }, "no inviter");
       const auto page = FriendInviteCodePanel::Create(he.screen());
       page->searchIDInput->text = std::to_string(inviter);
       he.pressButton(page->ButtonSend);
     }},
    {"WritesALetter", "RequestMailAction",
     [](Asker& he) {
       const auto page = MailPanel::Create(he.screen());
       he.pressButton(page->SendTabButton);
       page->recvLabel->text = "Tin Whistle";
       page->contextInput->text = "Hello!";
       he.pressButton(page->sendButton);
     }},
    {"LooksForAGuild", "RequestGuildAction",
     [](Asker& he) {
       he.undisturbed([&] { he.openGuilds(); });
       he.pressButton(GuildPanel::instance->JoinGuildButton);
     }},
    {"FoundsAGuild", "RequestGuildAction",
     [](Asker& he) {
       he.undisturbed([&] {
         he.openGuilds();
         he.pressButton(GuildPanel::instance->CreateGuildButton);
         he.await<GuildCreatePanel>().nameInput->text = "Oak";
       });
       he.pressButton(GuildCreatePanel::instance->ConfirmButton);
     }},
    {"AppliesForAGuild", "RequestGuildAction",
     [](Asker& he) {
       he.undisturbed([&] {
         he.openGuilds();
         he.pressButton(GuildPanel::instance->JoinGuildButton);
         he.await<GuildSearchPanel>();
         // The list of guilds arrives by a request of the same kind, so it must be complete before
         // the fault returns, and the row is needed for the press below.
         he.until(
             [] {
               return GuildSearchPanel::instance->object().componentInChildren<OneGuildRow>() != nullptr;
             },
             "the guilds");
       });
       he.pressButton(GuildSearchPanel::instance->object().componentInChildren<OneGuildRow>()->ButtonJoin);
     }},
    {"GivesToHisGuild", "RequestGuildAction",
     [](Asker& he) {
       // Founded once and kept for the later turns, unlike in the deeds that begin with
       // openGuilds().
       if (!devserver::guildOf(he.server, he.player().id()))
         devserver::found(he.server, {.guildName = "Oak"}, he.player().id());
       he.until([] { return GuildCommon::IsInGuild(); }, "his guild");
       const auto page = GuildContainerPanel::Create(he.screen());
       page->resourceMInput->text = "10";
       he.pressButton(page->confirmButton);
     }},
};

// --- fights ---

const Deed fights[] = {
    {"WatchesAFight", "RequestBattleReplay",
     [](Asker& he) {
       // Static, as the record is made in the first turn and watched in all of them.
       static int64_t fight = 0;
       if (he.turn == 1) {
         devserver::TinyClient rival(he.server);
         rival.send(RequestJPLogin{.loginName = "rival"});
         rival.send(RequestPvpFight{.acctID = he.player().id()});
         he.until([] { return !DataManager::instance()->GetBattleRecordSlimList().empty(); }, "a fight");
         fight = DataManager::instance()->GetBattleRecordSlimList().begin()->get()->UID;
       }
       // The client keeps a result that it has fetched. Without this the later turns would show it
       // from there and send nothing.
       DataManager::instance()->GetBattleResult()->removeDataBlock(fight);
       HomeSceneLink::gotoPVP("Record");
       he.until(
           [] {
             const auto row = ArenaPanel::instance
                                  ? ArenaPanel::instance->object().componentInChildren<OnePVPBattleRecord>()
                                  : nullptr;
             return row && KilnInternalAuto::simButtonTrigger(&row->ReplayButton->object());
           },
           "the record");
     }},
    {"LooksAtTheArena", "RequestPvpRankInfo",
     [](Asker& he) {
       he.outwaitRankings();
       HomeSceneLink::gotoPVP("Rank");
       he.await<ArenaPanel>();
     }},
    {"FightsInTheArena", "RequestPvpFight",
     [](Asker& he) {
       // Once is enough, since ranking and rival stay as they are for the whole journey.
       if (he.turn == 1) he.beAloneWithRival();
       HomeSceneLink::gotoPVP("Battle");
       he.until(
           [&] {
             if (ArenaPanel::instance)
               for (const auto& card : ArenaPanel::instance->object().componentsInChildren<OnePVPRank>())
                 if (card->gData && card->gData->UID != he.player().id() &&
                     KilnInternalAuto::simButtonTrigger(&card->atkButton->object()))
                   return true;
             return false;
           },
           "an opponent");
     }},
    {"SetsOutForAQuest", "RequestStartQuest", [](Asker&) { GameMain::instance()->StartQuest(1001, 1, 0); }},
    {"EndsAQuest", "RequestEndQuest",
     [](Asker& he) {
       // The start goes undisturbed without further care, as the fault waits for RequestEndQuest
       // by name.
       GameMain::instance()->StartQuest(1001, 1, 0);
       he.until(
           [] { return GameManager::CurrentScene() == GameManager::Scenes::Battle && !Asker::isCovered(); },
           "the battle");
       BattleBase::instance->GiveUpBattle();
     }},
    {"LooksForRaids", "RequestStrongEnemyAction",
     [](Asker&) {
       // The update below is made only if needed, and this makes it needed.
       DataManager::instance()->IsStrongEnemyUpdated = false;
       StrongEnemyCommon::ForceUpdateStrongEnemyInfo_IfNeed();
     }},
};

// --- teams that are away, and the war ---

const Deed away[] = {
    {"LooksAtExpeditions", "JSONPacket/RequestRefreshExpedition",
     [](Asker&) { HomeSceneLink::gotoExpedition(); }},
    {"SendsATeam", "JSONPacket/RequestStartExpedition",
     [](Asker& he) {
       // A team still out from an earlier turn would make the same button call it back rather than
       // send it.
       he.callTeamsBack();
       HomeSceneLink::gotoExpedition();
       he.await<ExpeditionPanel>();
       he.rest();
       he.pressButton(ExpeditionPanel::instance->startButton);
       he.press(he.ui + "Mission Panel/GoATK Part/Bottom/Slide/ExpeditionPart/ButtonConfirm2");
     }},
    {"CallsATeamBack", "JSONPacket/RequestStopExpedition",
     [](Asker& he) {
       // First all of them home, then one away, so the state does not depend on how the last turn
       // ended.
       he.callTeamsBack();
       he.sendAway();
       HomeSceneLink::gotoExpedition();
       he.await<ExpeditionPanel>();
       he.rest();
       he.pressButton(ExpeditionPanel::instance->startButton);
     }},
    {"HearsWhatATeamBrings", "JSONPacket/RequestFinishExpedition",
     [](Asker& he) {
       he.callTeamsBack();
       he.sendAway();
       // Time passes while the home page is hidden, so the team has come back when the page is
       // shown again and looks.
       HomeMenu::HidePanel([&he] {
         devserver::passTime(he.server, 600);
         HomeMenu::ShowPanel();
       });
     }},
    {"LooksAtAZone", "RequestWorldWarAction",
     [](Asker& he) {
       he.undisturbed([&] {
         // With a nation chosen the way leads to the map; without one it would lead to the page
         // for joining.
         he.server.war.campaign.choose(he.player().id(), NationWarCommon::PKU);
         HomeSceneLink::gotoNationalWarPanel();
         he.await<NationalMapPanel>();
       });
       he.press(he.ui + "National Map Panel/allPointAreas/28/OneLandMark/Sign");
     }},
    {"JoinsANation", "RequestWorldWarAction",
     [](Asker& he) {
       he.undisturbed([&] {
         // The turn before may have made him a member. The allegiances are cleared on the server,
         // each session that is playing is brought the new state, and the page waits until his
         // client has no nation either.
         he.server.accounts.changeCommons().wars->allegiances.clear();
         for (const auto& session : he.server.playing()) he.server.war.campaign.bring(*session);
         he.until([] { return NationWarCommon::getMyCountry() == 0; }, "no nation");
         HomeSceneLink::gotoNationalWarPanel();
         he.await<JoinNationPanel>();
       });
       he.press(he.ui + "Join Nation Panel/PKU/Join");
     }},
    {"LooksAtTheRanking", "RequestRanking",
     [](Asker& he) {
       // A ranking that the client still holds would be shown without a request.
       he.outwaitRankings();
       WarRankPanel::Create(he.screen(), WarRankPanel::StrongEnemy);
     }},
};

// --- what his client asks by itself, and nobody waits for ---

const Deed quiet[] = {
    {"ComesHome", "UpdateDSDataRequest", [](Asker&) { HomeMenu::HidePanel([] { HomeMenu::ShowPanel(); }); }},
    {"ComparesTables", "JSONPacket/RequestDSHashHandSnake",
     [](Asker& he) {
       // Changed before the home page returns, so that the comparison it sets off finds a
       // difference.
       he.changeTables();
       HomeMenu::HidePanel([] { HomeMenu::ShowPanel(); });
     }},
    {"FetchesTables", "JSONPacket/RequestDSField",
     [](Asker& he) {
       he.changeTables();
       DSHashManager::Instance()->Patch();
     }},
    {"FetchesNews", "RequestGetPostDS", [](Asker&) { HomeMenu::HidePanel([] { HomeMenu::ShowPanel(); }); }},
    {"AsksForTheTime", "RequestSyncTime", [](Asker&) { MenuPanel::lastSyncTime = engine::DateTime(); }},
    {"RatesTheGame", "RequestShareInc", [](Asker&) { HomeSceneLink::gotoRating(nullptr); }},
    {"HearsAStory", "RequestStoryContent",
     [](Asker&) {
       // The callback runs at the end of the story and leads back home, where goHome() expects
       // him.
       StoryRequests::ShowStory("1", [] { GameManager::ChangeScene(GameManager::Scenes::Home); });
     }},
    {"BuysDiamonds", "RequestRefreshAccount",
     [](Asker& he) {
       he.pressButton(HomeStatus::instance->ButtonCharge);
       he.await<ChargeShopPanel>();
       he.rest();
       he.pressButton(ChargeShopPanel::instance->object().componentInChildren<OneGoldItem>()->buyButton);
     }},
};

// --- the table is complete ---

const std::span<const Deed> allDeeds[] = {account, things, workshop, hangar, people, fights, away, quiet};

// Only the keys are used, by the last test. The reasons are for the reader, and whoever adds a
// name here owes one.
const std::map<std::string_view, const char*> leftOut{
    {"LoginRequest", "before the game there is nothing to go on with: the way in has its own tests"},
    {"RequestJPLogin", "likewise"},
    {"RequestMyAssets", "likewise"},
    {"RequestInheritAcct", "likewise"},
    {"RequestTMSDKLogin", "of another edition"},
    {"RequestKOVASDKLogin", "of another edition"},
    {"RequestPAYSDKLogin", "of another edition"},
    {"RequestHeartbeat", "it guards the connection, and nobody waits for it"},
    {"RequestNewbieStepInc", "the lessons have their own tests"},
    {"RequestSyncBattleData", "synchronous battles have their own tests"},
    {"RequestReadyCommand", "likewise"},
    {"RequestSyncBattleSendCommand", "likewise"},
    {"RequestCheat", "for developers"},
    {"JSONPacket/RequestBattleDLog", "for developers"},
    {"JSONPacket/RequestDStartSyncBattle", "for developers"},
    {"JSONPacket/RequestDStartCopySyncBattle", "for developers"},
    {"RequestChangeTeamName", "no screen sends it"},
    {"RequestPreFightInfo", "no screen sends it"},
    {"RequestStartSyncBattle", "no screen sends it"},
    {"RequestStartPilotQuest", "a quest of another type, by the same request"},
    {"JSONPacket", "its functions are listed"}};

// Starts from the names that serializer and server know, strikes out those of the deeds and of
// leftOut, and expects nothing to remain. What does remain is printed by name.
TEST(EveryRequest, IsMetByAllFaults) {
  std::set<std::string, std::less<>> known;
  for (const engine::RecordType* type : GameDataSerializer::knownTypes())
    if (type->name.starts_with("Request") || type->name.ends_with("Request") || type->name == "Nickname")
      known.emplace(type->name);
  // A server made for this loop alone: it lives as long as the loop runs over its member. It adds
  // names that are no record types, such as the functions within a JSONPacket.
  for (const auto& [name, answer] : devserver::Server({.world = devserver::worldFolder}).answers)
    known.insert(name);
  // A new table has to be entered both in allDeeds and in an INSTANTIATE line below. With the
  // first alone, its requests would be struck out here though no deed of it ever ran.
  for (const auto& deeds : allDeeds)
    for (const Deed& deed : deeds) {
      // A misspelt name is not noticed here, as erasing it does nothing. GoesOn finds it, because
      // its fault is never used.
      known.erase(deed.request);
    }
  std::erase_if(known, [](const auto& name) { return leftOut.contains(name); });
  EXPECT_THAT(known, testing::IsEmpty());
}

// GoogleTest accepts only letters, digits and underscores here, and no name twice within one
// table.
std::string nameOf(const testing::TestParamInfo<Deed>& deed) { return deed.param.name; }
// One line for each table, so a group can be run alone: the first deed is
// Account/Asker.GoesOn/ChoosesAName.
INSTANTIATE_TEST_SUITE_P(Account, Asker, testing::ValuesIn(account), nameOf);
INSTANTIATE_TEST_SUITE_P(Things, Asker, testing::ValuesIn(things), nameOf);
INSTANTIATE_TEST_SUITE_P(Workshop, Asker, testing::ValuesIn(workshop), nameOf);
INSTANTIATE_TEST_SUITE_P(People, Asker, testing::ValuesIn(people), nameOf);
INSTANTIATE_TEST_SUITE_P(Fights, Asker, testing::ValuesIn(fights), nameOf);
INSTANTIATE_TEST_SUITE_P(Away, Asker, testing::ValuesIn(away), nameOf);
INSTANTIATE_TEST_SUITE_P(Quiet, Asker, testing::ValuesIn(quiet), nameOf);
INSTANTIATE_TEST_SUITE_P(Hangar, Asker, testing::ValuesIn(hangar), nameOf);

}  // namespace
