// TCP connections over the system's sockets. A failure is a std::system_error with the system's number; a
// name that does not resolve has the category `resolver`.
//
//   TcpSocket socket(TcpSocket::Family::IPv4);
//   socket.connect("example.org", 7000);
//   while (!socket.isConnected()) socket.proceed();  // once a frame, or socket.wait()
#pragma once

#include <future>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <utility>
#include <vector>

namespace engine {

const std::error_category& resolver();  // the numbers of getaddrinfo

// Breaks a connection, or the attempt to make one, when the peer has left what was sent unacknowledged for so
// many seconds. Without it the system tries for minutes.
constexpr int longestSilence = 20;
void limitSilence(int descriptor);
bool hasDelivered(int descriptor);  // the peer's system holds all that was sent

class TcpSocket {
 public:
  enum class Family { any, IPv4, IPv6 };  // any: that of the host's first address

  explicit TcpSocket(Family family = Family::any) : family_(family) {}
  TcpSocket(TcpSocket&& other) noexcept;
  TcpSocket& operator=(TcpSocket&& other) noexcept;
  ~TcpSocket() { close(); }

  // Throws for an empty host, or a port that does not exist, as connecting would.
  static void check(const std::string& host, int port);
  // Starts to connect to the host's addresses of this family, one after the other. A name is looked up on a
  // thread of its own, as that may take many seconds.
  void connect(const std::string& host, int port);
  void proceed();  // never blocks; throws when the name is unknown, or once no address is left
  void wait();     // until connected
  bool isConnected() const { return connected_; }
  Family family() const { return family_; }

  void setReceiveBuffer(int bytes);
  void setTimeouts(int milliseconds);  // of reads and writes that have to wait

  void write(std::string_view bytes);        // a failure ends the connection: part of the bytes may have left
  size_t writeSome(std::string_view bytes);  // what leaves without waiting; the number of bytes
  bool hasDelivered() const { return engine::hasDelivered(descriptor_); }
  size_t available() const;  // bytes that can be read without waiting; 0 once the peer has closed
  void read(char* to, size_t length);
  bool hasEnded() const;        // the peer has closed and everything is read
  bool isClosedByPeer() const;  // also while there is still something to read

  void close();
  int release() { return std::exchange(descriptor_, -1); }  // for another library to use and close

 private:
  friend class TcpListener;
  void tryNext(int error);
  size_t send(std::string_view bytes, int flags);

  Family family_;
  int descriptor_ = -1;
  bool connected_ = false;
  using Addresses = std::vector<std::string>;  // the next one last; each a sockaddr
  static Addresses find(const std::string& host, int port, Family family);
  std::future<Addresses> search_;  // valid until the name's addresses are taken
  Addresses addresses_;            // those not tried yet
};

// Waits for connections from this machine.
class TcpListener {
 public:
  explicit TcpListener(int port = 0, TcpSocket::Family family = TcpSocket::Family::IPv4);  // 0: any free one
  TcpListener(const TcpListener&) = delete;
  TcpListener& operator=(const TcpListener&) = delete;
  ~TcpListener();
  int port() const { return port_; }
  std::optional<TcpSocket> accept();  // one that has connected, if any

 private:
  TcpSocket::Family family_;
  int descriptor_ = -1;
  int port_ = 0;
};

}  // namespace engine
