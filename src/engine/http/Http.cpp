/*
 * Runs HTTP transfers through one curl multi handle, moved on from step without blocking.
 * Http::send creates a Running, keeps it in running_ and attaches its easy handle; step lets curl
 * work, and curl calls back into the Running with headers, body and progress. An end comes from
 * curl's result, from the checks in step or from cancel, and all of them lead to one finish, where
 * the first one counts. Since curl holds plain pointers to a Running, running_ must keep it until
 * its easy handle is detached.
 */
#include "engine/http/Http.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/crypto/encoding.h"
#include "engine/system/device.h"

#include <chrono>
#include <curl/curl.h>

namespace engine {
namespace {

using Time = std::chrono::steady_clock;

std::string formText(const FormFields& form) {
  auto encoded = [](std::string_view text) {
    // The blank is let through and becomes a plus only afterwards, while a real plus is encoded:
    // "a b+c" gives "a+b%2Bc".
    std::string result = percentEncode(text, "-_.* ");
    std::ranges::replace(result, ' ', '+');
    return result;
  };
  std::string text;
  for (auto& [name, value] : form) text += (text.empty() ? "" : "&") + encoded(name) + "=" + encoded(value);
  return text;
}

// A proxy cannot reach what listens on this machine.
std::string addressesWithoutProxy() {
  const char* given = std::getenv("no_proxy");
  if (!given) given = std::getenv("NO_PROXY");
  const std::string theirs = given ? given : "";
  return theirs == "*" ? theirs : theirs + (theirs.empty() ? "" : ",") + "localhost,127.0.0.1,::1";
}

}  // namespace

struct Http::Running final : Transfer {
  Running(HttpRequest what, TransferDone then) : request(std::move(what)), done(std::move(then)) {}
  ~Running() override { curl_easy_cleanup(easy); }

  void start();
  void cancel() override { finish("cancelled", false); }
  void finish(std::string problem, bool isCalledBack = true);
  void finish(CURLcode result);
  void noteProgress(curl_off_t total, curl_off_t now, curl_off_t sent);

  void makeRoom();
  static size_t take(char* bytes, size_t, size_t count, void* self);
  static size_t takeHeader(char* bytes, size_t, size_t count, void* self);
  static int watch(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t sent) {
    static_cast<Running*>(self)->noteProgress(total, now, sent);
    return 0;
  }

  HttpRequest request;
  TransferDone done;
  CURL* easy = curl_easy_init();
  std::string statusLine;
  // No sum of bytes equals -1, so the first report counts as a move even at zero.
  curl_off_t moved = -1;
  Time::time_point lastMove = Time::now();
  bool isTooLong = false;
};

void Http::Running::start() {
  // curl reads each value with the exact type that the option asks for, hence 1L and the casts. It
  // copies strings, so temporaries will do.
  auto set = [&](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
  set(CURLOPT_PRIVATE, this);
  set(CURLOPT_URL, request.address.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  set(CURLOPT_NOPROXY, addressesWithoutProxy().c_str());
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 10L);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // a cancelled transfer does not wait for the name server
  set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.patience * 1000));
  set(CURLOPT_WRITEFUNCTION, &take);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_HEADERFUNCTION, &takeHeader);
  set(CURLOPT_HEADERDATA, this);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFOFUNCTION, &watch);
  set(CURLOPT_XFERINFODATA, this);
  if (request.method == HttpRequest::HEAD) set(CURLOPT_NOBODY, 1L);
  if (request.method == HttpRequest::POST) {
    // The size has to be set before the copy, which takes that many bytes. A copy is needed
    // because form ends with this block.
    std::string form = formText(request.form);
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(form.size()));
    set(CURLOPT_COPYPOSTFIELDS, form.c_str());
  }
}

size_t Http::Running::take(char* bytes, size_t, size_t count, void* self) {
  auto& running = *static_cast<Running*>(self);
  // The body never exceeds the limit, so the subtraction cannot wrap. With a limit of 10 and 8
  // bytes held, 3 more are too many; returning 0 then makes curl end the transfer.
  running.isTooLong = count > running.request.limit - running.body_.size();
  if (running.isTooLong) return 0;
  if (running.body_.empty()) running.makeRoom();
  running.body_.append(bytes, count);
  return count;
}

// All at once where the server tells how much comes: a large body that grows is copied again and again. A
// wrong length must not fill the memory.
void Http::Running::makeRoom() {
  constexpr curl_off_t most = 64 << 20;
  curl_off_t length = 0;
  curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  if (length > 0 && length <= most) body_.reserve(static_cast<size_t>(length));
}

size_t Http::Running::takeHeader(char* bytes, size_t, size_t count, void* self) {
  std::string_view line(bytes, count);
  if (line.starts_with("HTTP/")) {  // the first line of each answer; a redirect brings several
    // "HTTP/1.1 404 Not Found" leaves "404 Not Found". Without a blank, find gives npos, which
    // plus one is 0, so the whole line stays.
    size_t blank = std::min(line.find(' ') + 1, line.size());
    static_cast<Running*>(self)->statusLine = line.substr(blank, line.find_last_not_of("\r\n ") + 1 - blank);
  }
  return count;
}

void Http::Running::noteProgress(curl_off_t total, curl_off_t now, curl_off_t sent) {
  // curl also reports while nothing happens, so only a changed sum, in either direction, renews
  // the patience.
  if (now + sent != moved) lastMove = Time::now();
  moved = now + sent;
  if (total > 0) progress_ = static_cast<float>(static_cast<double>(now) / static_cast<double>(total));
}

void Http::Running::finish(CURLcode result) {
  long status = 0;
  curl_off_t length = -1;
  const char* type = nullptr;
  curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  curl_easy_getinfo(easy, CURLINFO_CONTENT_TYPE, &type);
  status_ = static_cast<int>(status);
  length_ = length;
  type_ = type ? type : "";
  // Asked first, since curl itself would only report a failed write.
  if (isTooLong)
    finish("the answer is longer than allowed");
  else if (result != CURLE_OK)
    finish(curl_easy_strerror(result));
  else
    finish(status >= 400 ? statusLine : "");
}

void Http::Running::finish(std::string problem, bool isCalledBack) {
  if (isDone_) return;
  // Marked as done, and the callback taken out, before it is called: a cancel from within finds
  // nothing left to do. Whatever the callback holds, perhaps its own handle, is released on
  // return.
  isDone_ = true;
  error_ = std::move(problem);
  if (error_.empty()) progress_ = 1;
  if (auto call = std::exchange(done, {}); call && isCalledBack) guarded("transfer", [&] { call(*this); });
}

Http::Http() {
  // Static, so that curl is set up once however many Http objects there are.
  static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
  multi_ = isReady == CURLE_OK ? curl_multi_init() : nullptr;
  if (!multi_) throw std::runtime_error("HTTP could not start");
  if (Engine::exists()) Engine::get().during(Phase::begin).add(this, &Http::step);
}

Http::~Http() {
  for (auto& running : running_) {
    // Detached before the multi handle goes, because callers may still hold the transfer, whose
    // easy handle then lives on.
    curl_multi_remove_handle(multi_, running->easy);
    running->cancel();
  }
  curl_multi_cleanup(multi_);
}

TransferHandle Http::send(HttpRequest request, TransferDone done) {
  auto running = std::make_shared<Running>(std::move(request), std::move(done));
  running_.push_back(running);
  if (auto address = webAddress(running->request.address)) {
    running->request.address = *address;
    running->start();
    curl_multi_add_handle(multi_, running->easy);
  } else {
    // Told in the next frame like every other end, so that a caller has its handle by then.
    running->request.address.clear();
  }
  return running;
}

void Http::step() {
  int count = 0;
  curl_multi_perform(multi_, &count);
  while (const CURLMsg* message = curl_multi_info_read(multi_, &count)) {
    if (message->msg != CURLMSG_DONE) continue;
    Running* running = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &running);
    running->finish(message->data.result);
  }
  const auto now = Time::now();
  const auto all = running_;  // a callback may send the next request
  for (auto& running : all) {
    if (running->isDone()) continue;
    if (running->request.address.empty()) running->finish("not a web address");
    // Two owners are running_ and the copy in all, so nobody outside holds a handle. Without a
    // callback either, no one could learn of the end.
    if (running.use_count() == 2 && !running->done) running->cancel();
    if (now - running->lastMove > std::chrono::duration<float>(running->request.patience))
      running->finish("nothing has moved for too long");
  }
  std::erase_if(running_, [&](auto& running) {
    // Must come before the entry is erased, as the last owner's destructor frees the easy handle,
    // which must not be attached then.
    if (running->isDone()) curl_multi_remove_handle(multi_, running->easy);
    return running->isDone();
  });
}

Wait Transfer::finished() const {
  return until([this] { return isDone(); });
}

TransferHandle httpGet(std::string address, TransferDone done) {
  return module<Http>().send({HttpRequest::GET, std::move(address)}, std::move(done));
}

TransferHandle httpHead(std::string address, TransferDone done) {
  return module<Http>().send({HttpRequest::HEAD, std::move(address)}, std::move(done));
}

TransferHandle httpPost(std::string address, FormFields form, TransferDone done) {
  return module<Http>().send({HttpRequest::POST, std::move(address), std::move(form)}, std::move(done));
}

}  // namespace engine
