#include "ui/panels/Asking.h"

#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"

#include <algorithm>
#include <map>

namespace {

constexpr int32_t smallLayer = BlockerScripts::ASKING, fullLayer = BlockerScripts::ASKING - 1;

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

// The first that the reply can answer goes.
bool take(std::vector<engine::AnyRecord>& requests, int64_t about) {
  const auto own = std::ranges::find_if(requests, [&](const engine::AnyRecord& request) {
    return about == 0 || names(*request.type(), request.as(*request.type()).address(), about);
  });
  if (own == requests.end()) return false;
  requests.erase(own);
  return true;
}

void tellSilence() { ScreenManager::instance()->ShowError("", Localize::Get("[NO_ANSWER]")); }

}  // namespace

// They share their covers, which stay for as long as one of them needs them.
struct Asking::Waiting : engine::Tracked {
  static inline Waiting* now = nullptr;  // static ones outlive it
  std::vector<Asking*> all;

  // What has failed and may still be answered, but not over another connection.
  struct Late {
    std::vector<engine::AnyRecord> requests;
    bool isSilence;  // or somebody was refused
  };
  std::map<const Asking*, Late> late;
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

Asking::~Asking() { stop(); }

void Asking::send(const engine::AnyRecord& request, Cover cover, std::function<void()> leave) {
  const bool isFirst = !isWaiting();
  if (isFirst && !leave) leaveSilenceBehind();
  due_.push_back(request);
  if (isFirst || cover > cover_) showCover(cover_ = cover);
  if (isFirst) engine::module<Waiting>().all.push_back(this);
  leave ? inquiry_.ask(std::move(leave)) : inquiry_.ask(request);  // which may fail, and end all, at once
}

// The answer to what has been silent would pass for the next one's, as most replies name no request. Over a
// new connection it cannot come any more.
void Asking::leaveSilenceBehind() {
  const auto& late = engine::module<Waiting>().late;
  const auto own = late.find(this);
  if (own != late.end() && own->second.isSilence && !own->second.requests.empty())
    NetClient::instance()->renew();
}

bool Asking::answered(int64_t about) {
  const bool isOwn = take(due_, about);
  auto& waiting = engine::module<Waiting>();
  const auto late = waiting.late.find(this);
  const bool isLate = !isOwn && late != waiting.late.end() && take(late->second.requests, about);
  waiting.latest = isLate ? this : nullptr;
  if (!isOwn) return false;
  due_.empty() ? end() : inquiry_.await();
  return true;
}

bool Asking::cameLate() const { return engine::module<Waiting>().latest == this; }

void Asking::stop() {
  if (Waiting::now) Waiting::now->late.erase(this);
  if (!std::exchange(due_, {}).empty()) end();
}

void Asking::end() {
  inquiry_.answered();
  engine::module<Waiting>().remove(this);
}

void Asking::fail(bool isSilence) {
  const auto unanswered = due_;
  stop();
  engine::module<Waiting>().late[this] = {unanswered, isSilence};
  if (const auto told = failed) told();  // may end this object
}

void Asking::endAll() {
  for (Asking* asking : std::vector(engine::module<Waiting>().all)) asking->stop();
  Inquiry::endAll();
}
