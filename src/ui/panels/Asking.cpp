#include "ui/panels/Asking.h"

#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/session.h"

#include <algorithm>

namespace {

constexpr int32_t smallLayer = BlockerScripts::ASKING, fullLayer = BlockerScripts::ASKING_IN_FULL;

void showCover(Asking::Cover cover) {
  ScreenManager::instance()->ShowLoading(cover == Asking::Cover::full,
                                         cover == Asking::Cover::full ? fullLayer : smallLayer);
  if (cover == Asking::Cover::dark) BlockerScripts::showLayeredBlocker(BlockerScripts::ASKING, true);
}

// Also inside a record that it holds.
bool names(const engine::RecordType& type, const void* record, int64_t id) {
  return record && std::ranges::any_of(type.fields, [&](const engine::Field& field) {
           if (field.kind == engine::Kind::record && !field.isList)
             return names(field.record(), field.in<engine::Handle>(record).address(), id);
           if (field.kind != engine::Kind::int64) return false;
           return field.isList ? std::ranges::count(field.in<std::vector<int64_t>>(record), id) > 0
                               : field.in<int64_t>(record) == id;
         });
}

bool canAnswer(const engine::AnyRecord& request, int64_t about) {
  return about == 0 || names(*request.type(), request.as(*request.type()).address(), about);
}

// The first that fits goes.
template <class All, class Condition>
bool take(All& all, Condition fits) {
  const auto found = std::ranges::find_if(all, fits);
  if (found == all.end()) return false;
  all.erase(found);
  return true;
}

// Their replies look alike.
bool isSameKind(const engine::AnyRecord& one, const engine::AnyRecord& other) {
  return one.type() == other.type() && (one.type() != &engine::recordType<JSONPacket>() ||
                                        one.as<JSONPacket>()->FuncName == other.as<JSONPacket>()->FuncName);
}

void tellSilence() { ScreenManager::instance()->ShowError("", Localize::Get("[NO_ANSWER]")); }

}  // namespace

// They share their covers, which stay for as long as one of them needs them.
struct Asking::Waiting : engine::Tracked {
  static inline Waiting* now = nullptr;  // static ones outlive it
  std::vector<Asking*> all;

  // What has failed and may still be answered, but not over another connection.
  struct Late {
    const Asking* asking;  // null: its screen has closed
    engine::AnyRecord request;
    bool isSilence;  // or somebody was refused
  };
  std::vector<Late> late;
  const Asking* latest = nullptr;  // whom the last reply has reached too late

  Waiting() {
    now = this;
    NetworkManager::PreLoginEvent.add(this, [this] { late.clear(); });
  }
  ~Waiting() override {
    now = nullptr;
    for (Asking* asking : all) asking->due_.clear();
  }
  void remove(Asking* asking) {
    std::erase(all, asking);
    if (!BlockerScripts::instance) return;  // the client quits
    const auto needs = [&](Cover cover) {
      return std::ranges::any_of(all, [&](Asking* other) { return other->cover_ == cover; });
    };
    if (!needs(Cover::dark)) BlockerScripts::hideLayeredBlocker(BlockerScripts::ASKING);
    if (!needs(Cover::dark) && !needs(Cover::small)) ScreenManager::instance()->HideLoading(smallLayer);
    if (!needs(Cover::full)) ScreenManager::instance()->HideLoading(fullLayer);
  }
};

Asking::Asking() {
  inquiry_.whenRefused = [this](Inquiry&) { fail(false); };
  inquiry_.afterLogin = [this](Inquiry&) {  // the transport has sent it again, if that was possible
    tellSilence();
    fail(false);
  };
  inquiry_.whenSilent = [this](Inquiry&) {
    tellSilence();
    fail(true);
  };
}

// What has been silent may still answer whoever opens the screen again.
Asking::~Asking() {
  if (Waiting::now)
    for (Waiting::Late& each : Waiting::now->late)
      if (each.asking == this && each.isSilence) each.asking = nullptr;
  stop();
}

void Asking::send(const engine::AnyRecord& request, Cover cover, std::function<void()> leave) {
  const bool isFirst = !isWaiting();
  due_.push_back(request);
  if (isFirst && !leave) leaveSilenceBehind();
  if (isFirst || cover > cover_) showCover(cover_ = cover);
  if (isFirst) engine::module<Waiting>().all.push_back(this);
  leave ? inquiry_.ask(std::move(leave)) : inquiry_.ask(request);  // which may fail, and end all, at once
}

// The answer to what has been silent would pass for the next one's, as most replies name no request. Over a
// new connection it cannot come any more.
void Asking::leaveSilenceBehind() {
  if (std::ranges::any_of(engine::module<Waiting>().late, [this](const Waiting::Late& each) {
        return each.isSilence && (each.asking == this || isSameKind(each.request, due_.front()));
      }))
    NetClient::instance()->renew();
}

bool Asking::answered(int64_t about) {
  const bool isOwn = take(due_, [=](const auto& request) { return canAnswer(request, about); });
  auto& waiting = engine::module<Waiting>();
  const bool isLate = !isOwn && take(waiting.late, [=, this](const Waiting::Late& each) {
    return each.asking == this && canAnswer(each.request, about);
  });
  waiting.latest = isLate ? this : nullptr;
  if (!isOwn) return false;
  due_.empty() ? end() : inquiry_.await();
  return true;
}

bool Asking::cameLate() const { return engine::module<Waiting>().latest == this; }

void Asking::stop() {
  if (Waiting::now)
    std::erase_if(Waiting::now->late, [this](const Waiting::Late& each) { return each.asking == this; });
  if (!std::exchange(due_, {}).empty()) end();
}

void Asking::end() {
  inquiry_.answered();
  engine::module<Waiting>().remove(this);
}

void Asking::fail(bool isSilence) {
  const auto unanswered = due_;
  stop();
  for (const auto& request : unanswered) engine::module<Waiting>().late.push_back({this, request, isSilence});
  if (const auto told = failed) told();  // may end this object
}

void Asking::endAll() {
  for (Asking* asking : std::vector(engine::module<Waiting>().all)) asking->stop();
  Inquiry::endAll();
}
