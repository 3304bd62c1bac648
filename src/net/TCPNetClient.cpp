/*
 * Drives one TCP connection from connecting to the last record without holding up a frame, except
 * for a blocking Init and for writes. Incoming data is cut into frames of a four-byte length and a
 * body: the first body becomes the session key, and each later one is opened with it and passed on
 * as a record. The state of a half-read frame lives in the members between calls, so ReceiveMsg
 * has to be called again and again. Errors travel as exceptions up to the public methods, which
 * turn them into codes and report them.
 */
#include "net/TCPNetClient.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/sockets/TcpSocket.h"
#include "net/failureCodes.h"

#include <cctype>
#include <stdexcept>
#include <system_error>

using engine::TcpSocket;

namespace {

// Four groups of digits with dots between them, anywhere in the address.
bool holdsDottedAddress(std::string_view address) {
  int groups = 0;
  char before = ' ';
  for (const char c : address) {
    const bool digit = std::isdigit(static_cast<unsigned char>(c));
    const bool afterDigit = std::isdigit(static_cast<unsigned char>(before));
    if (digit && !afterDigit && ++groups == 4) return true;
    // A dot keeps the count only straight after a digit: "1..2" starts again at the second dot, as
    // "1a2" does at the letter.
    if (!digit && (c != '.' || !afterDigit)) groups = 0;
    before = c;
  }
  return false;
}

// Makes an exception a value, null for success. A coroutine cannot wait inside a catch block, and
// failureCode wants the exception after the block has ended.
template <class F>
std::exception_ptr failureOf(F&& call) {
  try {
    call();
    return nullptr;
  } catch (...) {
    return std::current_exception();
  }
}

int32_t checkedLength(std::string_view prefix, int32_t longest) {
  const int32_t length = Framing::BytesToInt(prefix, 0);
  // Has to come before the length is cast for resize(): a negative one such as -1 would become an
  // enormous size. Zero is allowed and gives an empty frame.
  if (length < 0 || length > longest) throw std::runtime_error("the server announced an impossible length");
  return length;
}

std::system_error connectionReset() {
  return std::system_error(std::make_error_code(std::errc::connection_reset));
}

std::string read(TcpSocket& socket, size_t length) {
  std::string bytes(length, '\0');
  socket.read(bytes.data(), length);
  return bytes;
}

}  // namespace

bool TCPNetClient::Init(bool asyn, ConnectCallback cb) {
  Debug::Log("TCP Init");
  NetClientBase::Init(asyn);
  // A failed read has switched reading off, and a frame may have been left half read; both must be
  // undone, or the new greeting would be ignored or taken for the rest of an old frame.
  isHead = true;
  isContinue = false;
  greetingTime = 0;
  // Replacing the socket also ends an attempt that is still under way, see AsynConnected.
  resolveTCPClient();
  if (!asyn) return ConnectOnly();
  ConnectOnlyAsyn(std::move(cb));
  return true;
}

bool TCPNetClient::isSocketReady() const { return client && client->isConnected(); }

int64_t TCPNetClient::getAvailable() const {
  return isSocketReady() ? static_cast<int64_t>(client->available()) : 0;
}

bool TCPNetClient::hasEnded() const { return isSocketReady() && client->hasEnded(); }

// --- connecting ---

// A name's first address decides between the two families.
void TCPNetClient::resolveTCPClient() {
  const bool isDotted = holdsDottedAddress(Common::serverIP);
  client = std::make_shared<TcpSocket>(isDotted ? TcpSocket::Family::IPv4 : TcpSocket::Family::any);
}

bool TCPNetClient::ConnectOnly() {
  Debug::Log("Connecting to:", Common::serverIP, ":", Common::serverPort);
  const std::exception_ptr failure = failureOf([this] {
    client->connect(Common::serverIP, Common::serverPort);
    client->wait();
    setUpConnection();
  });
  if (failure) onConnectFail(failureCode(NetStage::connectStart, failure));
  return !failure;
}

void TCPNetClient::ConnectOnlyAsyn(ConnectCallback cb) {
  Debug::Log("Connecting asyn to:", Common::serverIP, ":", Common::serverPort);
  const std::exception_ptr failure =
      failureOf([] { TcpSocket::check(Common::serverIP, Common::serverPort); });
  if (failure) return onConnectFail(failureCode(NetStage::connectStart, failure));
  run(AsynConnected(client, std::move(cb)));
}

// The attempt holds its own share of the socket, so it outlives a CloseSocket() or a new Init()
// during the wait. Either one makes it differ from client, and the attempt then ends without
// callback or report.
Task TCPNetClient::AsynConnected(Socket attempt, ConnectCallback cb) {
  std::exception_ptr failure = failureOf([&] { attempt->connect(Common::serverIP, Common::serverPort); });
  while (!failure && !attempt->isConnected()) {
    co_await engine::nextFrame();
    if (attempt != client) co_return;  // a newer connection has replaced it
    failure = failureOf([&] { attempt->proceed(); });
  }
  if (!failure) failure = failureOf([this] { setUpConnection(); });
  Debug::Log("AsyncConnected() connectOK: ", !failure);
  // The callback comes first: the report takes another round.
  if (failure) later([this, code = failureCode(NetStage::connectEnd, failure)] { onConnectFail(code); });
  if (cb) later([cb, connected = !failure] { cb(connected); });
}

// A time-out for sending would also end the wait for the connection, if it were set any earlier.
void TCPNetClient::setUpConnection() {
  // Seconds to milliseconds: 3 becomes 3000.
  client->setTimeouts(disconnectTimeout * 1000);
  client->setReceiveBuffer(51200);
}

// --- sending ---

void TCPNetClient::SendMsg(const std::string& msg, const std::string& handleFunc, const std::string& pkgID) {
  // Built before the checks, because each outcome below hands it on, either to onSendFail or to
  // rememberSent.
  FailPackage packet{msg, handleFunc, pkgID};
  if (!isSocketReady() || !isReady()) return onSendFail(std::move(packet), -993);
  const std::string frame = cipherFrame(sealRequest(handleFunc, msg, encryKey));
  // The first write after a peer has closed still succeeds, and its bytes are lost.
  if (client->isClosedByPeer()) {
    // Answers that came before the close are still in the socket; they are handled first, before
    // the failure is reported.
    takeInRest();
    return onSendFail(std::move(packet),
                      failureCode(NetStage::send, std::make_exception_ptr(connectionReset())));
  }
  try {
    client->write(frame);
  } catch (const std::exception& error) {
    Debug::Log("SendData Exception", error.what());
    return onSendFail(std::move(packet), failureCode(NetStage::send, std::current_exception()));
  }
  Debug::Log("finalSendData:", frame.size());
  rememberSent(std::move(packet));
}

// --- receiving ---

void TCPNetClient::ReceiveMsg() {
  // One call finishes at most one frame; further ones stay in the socket for the next call.
  if (!isSocketReady() || !isHead) return;
  const std::exception_ptr failure = failureOf([this] {
    if (!isReady())
      GrabKey();
    else if (readFrame(longestFrame))
      readRecord();
  });
  if (!failure) return;
  isHead = false;  // nothing behind it can be trusted
  const int64_t code = failureCode(NetStage::receive, failure);
  isReady() ? onReceiveFail(code) : onConnectFail(code);  // without a key it has never been a connection
}

// Without a key nothing is sent, so that a server that hangs up now would never be missed.
void TCPNetClient::GrabKey() {
  // Asked before reading: if it were asked afterwards, the last bytes could arrive in between and
  // a complete greeting would be given up as a reset.
  const bool isClosed = client->isClosedByPeer();  // then no more will come than is there now
  // The clock starts with the first byte, so a server that has not said anything yet does not run
  // into this limit. Each call adds the time of a whole frame, which is right only with one call
  // per frame.
  const bool hasBegun = isContinue || client->available() > 0;
  if (readFrame(longestKey))
    encryKey = std::exchange(encryData, {});
  else if (isClosed)
    throw connectionReset();
  else if (hasBegun && (greetingTime += engine::Engine::get().clock.realDelta()) > disconnectTimeout)
    throw std::system_error(std::make_error_code(std::errc::timed_out));
}

// With a length of 100 and 60 bytes there, the first call stores 60 and answers false; the next
// adds the remaining 40 and answers true. A length that has not arrived whole is left in the
// socket.
bool TCPNetClient::readFrame(int32_t longest) {
  if (!isContinue) {
    if (client->available() < 4) return false;
    encryData.resize(static_cast<size_t>(checkedLength(read(*client, 4), longest)));
    readingIndex = 0;
    isContinue = true;
  }
  // Never more than this frame still needs, since the bytes behind it are the length of the next
  // one.
  const size_t arrived = std::min(client->available(), encryData.size() - readingIndex);
  client->read(encryData.data() + readingIndex, arrived);
  readingIndex += arrived;
  isContinue = readingIndex < encryData.size();
  return !isContinue;
}

void TCPNetClient::takeInRest() {
  // Goes on until a round takes nothing or reading has failed. The -1 lets the first round run
  // even with nothing available. With 164 bytes and a first frame of 104, the rounds leave 60,
  // then 0, and one more finds no change.
  for (int64_t before = -1; isHead && getAvailable() != before;) {
    before = getAvailable();
    ReceiveMsg();
  }
}

void TCPNetClient::readRecord() {
  // The buffer is emptied before the record is handled. A reply that opens to nothing is skipped,
  // while an exception from here reaches ReceiveMsg and ends the reading.
  std::optional<WireRecord> record = openReply(std::exchange(encryData, {}), encryKey);
  if (record) I_onRecMsg(std::move(record->body), std::move(record->name));
}
