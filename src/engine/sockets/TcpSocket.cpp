/*
 * Makes TCP connections step by step, then moves bytes over them. connect() starts a search for
 * addresses; proceed() collects the result once it is ready, and tryNext() opens a non-blocking
 * socket for one address after the other until one accepts. Only then does the socket become
 * blocking, which read() and write() rely on. Failed system calls are mostly thrown through fail()
 * with errno, so nothing may disturb errno before it is read. The listener hands out sockets that
 * are connected already.
 */
#include "engine/sockets/TcpSocket.h"

#include "engine/core/Workers.h"

#include <arpa/inet.h>
#include <cerrno>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

namespace engine {
namespace {

class Resolver : public std::error_category {
  const char* name() const noexcept override { return "resolver"; }
  std::string message(int code) const override { return gai_strerror(code); }
};

[[noreturn]] void fail(int error, const char* doing) {
  throw std::system_error(error, std::generic_category(), doing);
}

int domainOf(TcpSocket::Family family) {
  if (family == TcpSocket::Family::any) return AF_UNSPEC;
  return family == TcpSocket::Family::IPv6 ? AF_INET6 : AF_INET;
}

const sockaddr* asAddress(const std::string& address) {
  return reinterpret_cast<const sockaddr*>(address.data());
}

bool isNumeric(const std::string& host) {
  in6_addr address;
  return inet_pton(AF_INET, host.c_str(), &address) == 1 || inet_pton(AF_INET6, host.c_str(), &address) == 1;
}

using Found = std::unique_ptr<addrinfo, void (*)(addrinfo*)>;

Found resolve(const std::string& host, const std::string& port, int domain) {
  addrinfo hints{}, *found = nullptr;
  hints.ai_family = domain;
  hints.ai_socktype = SOCK_STREAM;
  if (const int code = getaddrinfo(host.c_str(), port.c_str(), &hints, &found)) {
    // EAI_SYSTEM only says that the real cause is in errno; the other codes are getaddrinfo's own
    // and need its category.
    if (code == EAI_SYSTEM) fail(errno, "resolving");
    throw std::system_error(code, resolver(), host);
  }
  return {found, freeaddrinfo};
}

template <class T>
void setOption(int descriptor, int level, int option, const T& value) {
  if (setsockopt(descriptor, level, option, &value, sizeof value)) fail(errno, "setting up a socket");
}

int pendingError(int descriptor) {
  int error = 0;
  socklen_t size = sizeof error;
  return getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &size) ? errno : error;
}

bool isWritable(int descriptor, int milliseconds) {
  pollfd entry{descriptor, POLLOUT, 0};
  return ::poll(&entry, 1, milliseconds) > 0;
}

}  // namespace

const std::error_category& resolver() {
  // Error categories are compared by address, so there must be just one of this kind.
  static const Resolver category;
  return category;
}

void limitSilence(int descriptor) {
  const int milliseconds = longestSilence * 1000;
  // Should this fail, the peer is gone already, and whatever comes next says so.
  setsockopt(descriptor, IPPROTO_TCP, TCP_USER_TIMEOUT, &milliseconds, sizeof milliseconds);
}

bool hasDelivered(int descriptor) {
  int unacknowledged = 0;
  return !ioctl(descriptor, TIOCOUTQ, &unacknowledged) && !unacknowledged;
}

// Starts out empty and swaps, which leaves the other without a descriptor, so its destructor
// closes nothing.
TcpSocket::TcpSocket(TcpSocket&& other) noexcept : TcpSocket(other.family_) { *this = std::move(other); }

TcpSocket& TcpSocket::operator=(TcpSocket&& other) noexcept {
  std::swap(family_, other.family_);
  std::swap(descriptor_, other.descriptor_);
  std::swap(connected_, other.connected_);
  std::swap(search_, other.search_);
  std::swap(addresses_, other.addresses_);
  return *this;
}

void TcpSocket::check(const std::string& host, int port) {
  if (host.empty()) throw std::invalid_argument("no host to connect to");
  if (port < 0 || port > 65535) throw std::out_of_range("no such port");
}

void TcpSocket::connect(const std::string& host, int port) {
  check(host, port);
  close();
  // The task copies host, port and family and calls a static method, so the socket may be moved or
  // destroyed while the search runs. Using a member in here would capture `this` and end that.
  // What find() throws is kept in the future until proceed() takes it.
  const auto search = std::make_shared<std::packaged_task<Addresses()>>(
      [=, family = family_] { return find(host, port, family); });
  search_ = search->get_future();
  // Whoever connects elsewhere does not wait for it.
  if (isNumeric(host) || !detach([search] { (*search)(); })) (*search)();
  proceed();
}

TcpSocket::Addresses TcpSocket::find(const std::string& host, int port, Family family) {
  const Found found = resolve(host, std::to_string(port), domainOf(family));
  Addresses addresses;
  // Only addresses of the first one's family are taken, and each goes to the front: A, B becomes
  // B, A, and tryNext() takes A from the back.
  for (const addrinfo* at = found.get(); at; at = at->ai_next)
    if (at->ai_family == found->ai_family)
      addresses.emplace(addresses.begin(), reinterpret_cast<const char*>(at->ai_addr), at->ai_addrlen);
  return addresses;
}

// `error` is why the last attempt failed; it is thrown once the list is empty. A failure that
// shows at once moves on to the next address, while EINPROGRESS leaves the outcome to proceed().
void TcpSocket::tryNext(int error) {
  while (!addresses_.empty()) {
    const std::string address = std::move(addresses_.back());
    addresses_.pop_back();
    if (descriptor_ >= 0) ::close(descriptor_);
    descriptor_ = socket(asAddress(address)->sa_family, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    if (descriptor_ < 0) fail(errno, "opening a socket");
    limitSilence(descriptor_);
    const auto length = static_cast<socklen_t>(address.size());
    if (!::connect(descriptor_, asAddress(address), length) || errno == EINPROGRESS) return;
    error = errno;
  }
  close();
  fail(error, "connecting");
}

void TcpSocket::proceed() {
  if (search_.valid()) {
    if (search_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    // get() makes the future invalid, so the next call goes on to the socket; it also rethrows
    // what the search threw.
    addresses_ = search_.get();
    return tryNext(0);
  }
  if (connected_ || !isWritable(descriptor_, 0)) return;
  // A socket becomes writable when connecting has failed, too; only the pending error tells the
  // two apart.
  if (const int error = pendingError(descriptor_)) return tryNext(error);
  // From here on reads and writes may wait, as far as setTimeouts() allows.
  int nonBlocking = 0;
  ioctl(descriptor_, FIONBIO, &nonBlocking);
  setOption(descriptor_, IPPROTO_TCP, TCP_NODELAY, 1);
  connected_ = true;
}

void TcpSocket::wait() {
  while (!connected_) {
    if (search_.valid())
      search_.wait();
    else
      isWritable(descriptor_, -1);
    proceed();
  }
}

void TcpSocket::setReceiveBuffer(int bytes) { setOption(descriptor_, SOL_SOCKET, SO_RCVBUF, bytes); }

void TcpSocket::setTimeouts(int milliseconds) {
  // 1500 becomes 1 second and 500000 microseconds; 0 means no limit.
  const timeval limit{milliseconds / 1000, milliseconds % 1000 * 1000};
  setOption(descriptor_, SOL_SOCKET, SO_RCVTIMEO, limit);
  setOption(descriptor_, SOL_SOCKET, SO_SNDTIMEO, limit);
}

void TcpSocket::write(std::string_view bytes) {
  while (!bytes.empty()) bytes.remove_prefix(send(bytes, 0));
}

size_t TcpSocket::writeSome(std::string_view bytes) { return send(bytes, MSG_DONTWAIT); }

size_t TcpSocket::send(std::string_view bytes, int flags) {
  // Without the first flag, a peer that is gone would end the client by a signal.
  const ssize_t sent = ::send(descriptor_, bytes.data(), bytes.size(), MSG_NOSIGNAL | flags);
  if (sent >= 0) return static_cast<size_t>(sent);
  // EAGAIN has two meanings: with MSG_DONTWAIT the system's buffer is full and nothing left,
  // without it the time limit for sending has run out, which is a failure. After EINTR write()
  // simply tries again.
  if (errno == EINTR || (errno == EAGAIN && flags)) return 0;
  const int error = errno;
  connected_ = false;
  fail(error, "sending");
}

size_t TcpSocket::available() const {
  int waiting = 0;
  if (ioctl(descriptor_, FIONREAD, &waiting)) fail(errno, "receiving");
  return static_cast<size_t>(waiting);
}

void TcpSocket::read(char* to, size_t length) {
  while (length) {
    const ssize_t received = recv(descriptor_, to, length, 0);
    // The peer closed before `length` bytes came; recv() sets no errno for that, so one is chosen.
    if (!received) fail(ECONNRESET, "receiving");
    if (received < 0 && errno != EINTR) fail(errno, "receiving");
    if (received < 0) continue;
    to += received;
    length -= static_cast<size_t>(received);
  }
}

bool TcpSocket::hasEnded() const {
  char next = 0;
  // Peeking leaves the byte for read(). Having nothing to read yet is no end, but a broken
  // connection is.
  const ssize_t received = recv(descriptor_, &next, 1, MSG_PEEK | MSG_DONTWAIT);
  return !received || (received < 0 && errno != EAGAIN && errno != EINTR);
}

bool TcpSocket::isClosedByPeer() const {
  pollfd entry{descriptor_, POLLRDHUP, 0};
  return ::poll(&entry, 1, 0) > 0;
}

void TcpSocket::close() {
  if (descriptor_ >= 0) ::close(descriptor_);
  descriptor_ = -1;
  connected_ = false;
  search_ = {};
  addresses_.clear();
}

TcpListener::TcpListener(int port, TcpSocket::Family family) : family_(family) {
  const bool six = family == TcpSocket::Family::IPv6;
  const Found loopback = resolve(six ? "::1" : "127.0.0.1", std::to_string(port), domainOf(family));
  descriptor_ = socket(domainOf(family), SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
  if (descriptor_ < 0) fail(errno, "opening a socket");
  setOption(descriptor_, SOL_SOCKET, SO_REUSEADDR, 1);
  sockaddr_storage bound{};
  socklen_t size = sizeof bound;
  if (bind(descriptor_, loopback->ai_addr, loopback->ai_addrlen) || listen(descriptor_, 16) ||
      getsockname(descriptor_, reinterpret_cast<sockaddr*>(&bound), &size)) {
    // Closing may overwrite errno.
    const int error = errno;
    ::close(descriptor_);
    fail(error, "listening");
  }
  port_ = ntohs(six ? reinterpret_cast<sockaddr_in6&>(bound).sin6_port
                    : reinterpret_cast<sockaddr_in&>(bound).sin_port);
}

TcpListener::~TcpListener() { ::close(descriptor_); }

std::optional<TcpSocket> TcpListener::accept() {
  // On Linux the new socket does not inherit the listener's non-blocking mode, so it suits read()
  // and write() as it is.
  const int accepted = accept4(descriptor_, nullptr, nullptr, SOCK_CLOEXEC);
  if (accepted < 0) return {};
  TcpSocket socket(family_);
  // From here the socket owns the descriptor and closes it if setting the option throws.
  socket.descriptor_ = accepted;
  socket.connected_ = true;
  setOption(accepted, IPPROTO_TCP, TCP_NODELAY, 1);
  return socket;
}

}  // namespace engine
