// What the road from the socket to the store costs beyond the libraries that it stands on: the same records
// taken in by the client, and put through cipher, inflater and decoder alone.
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/sockets/TcpSocket.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "wire/codec.h"
#include "wire/player/inventory.h"

#include <benchmark/benchmark.h>
#include <openssl/evp.h>
#include <zlib.h>

namespace {

// Both benchmarks take their rows from push and seal them with this key, while the benchmark
// itself plays the server over a loopback connection. receivedByTheClient finishes the greeting
// first, then times each frame from the write until the store raises its part list event.
// putThroughTheLibraries sends the sealed reply without the outer frame and calls OpenSSL, zlib
// and decode directly.
constexpr const char* sessionKey = "0123456789abcdef";

// A push of this many owned parts, as the server sends it after a login.
std::string push(int64_t rows) {
  RobotPartsInsList list{.ownerUID = 7};
  // The values follow from the row number alone, so both benchmarks get identical records. From
  // the third row on, at 3,000,000,021, the UIDs no longer fit into a signed 32-bit integer.
  for (int64_t i = 0; i < rows; ++i)
    list.robotInsList.push_back(make<RobotPartsInstance>({.UID = 1'000'000'007 * (i + 1),
                                                          .robotPartsID = static_cast<int32_t>(i * 37 % 900),
                                                          .ownerID = 7,
                                                          .LV = static_cast<int32_t>(i * 13 % 60)}));
  return encode(list);
}

void receivedByTheClient(benchmark::State& state) {
  engine::Engine engine(CONTENT_DIR);
  engine::TcpListener listener;
  Common::serverIP = "127.0.0.1";
  Common::serverPort = listener.port();
  NetworkManager::StartConnection();
  engine::TcpSocket server = *listener.accept();
  server.write(Framing::greeting(sessionKey));
  while (!NetClient::instance()->isReady()) engine.step(0);

  const std::string frame =
      Framing::cipherFrame(Framing::sealReply("RobotPartsInsList", push(state.range(0)), true, sessionKey));
  int64_t merged = 0;
  struct : engine::Tracked {
  } counter;
  // The event is the sign that a push has arrived in the store; the loop below waits for this
  // count to change.
  DataManager::robotPartListUpdatedEvent.add(&counter, [&] { ++merged; });
  for (auto _ : state) {
    server.write(frame);
    // Steps until the event has come, so that an iteration covers the whole way of one frame; a
    // step of 0 lets no game time pass.
    for (const int64_t before = merged; merged == before;) engine.step(0);
  }
  state.SetItemsProcessed(merged);
}

void putThroughTheLibraries(benchmark::State& state) {
  const std::string payload = push(state.range(0));
  const std::string cipherText = Framing::sealReply("RobotPartsInsList", payload, true, sessionKey);
  // The stream for zlib begins behind 9 bytes and the type name: with the 17 letters of this name,
  // at offset 26.
  const size_t head = 9 + std::string("RobotPartsInsList").size();
  std::string received(cipherText.size(), '\0'), plain = received, inflated(payload.size(), '\0');
  engine::TcpListener listener;
  engine::TcpSocket client(engine::TcpSocket::Family::IPv4);
  client.connect("127.0.0.1", listener.port());
  client.wait();
  engine::TcpSocket server = *listener.accept();
  const auto* key = reinterpret_cast<const unsigned char*>(sessionKey);
  for (auto _ : state) {
    server.write(cipherText);
    client.read(received.data(), received.size());
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    int written = 0;
    // The same 16 bytes serve as key and as initialization vector, which must match what sealReply
    // used, or the first block would come out garbled.
    EVP_DecryptInit_ex(context, EVP_aes_128_cbc(), nullptr, key, key);
    // With padding on, OpenSSL would hold back the last block until a final call. With it off, the
    // update hands out every block, and uncompress stops by itself at the end of its stream.
    EVP_CIPHER_CTX_set_padding(context, 0);
    EVP_DecryptUpdate(context, reinterpret_cast<unsigned char*>(plain.data()), &written,
                      reinterpret_cast<const unsigned char*>(received.data()),
                      static_cast<int>(received.size()));
    EVP_CIPHER_CTX_free(context);
    // uncompress reads the room from length and overwrites it with the size that it wrote, so it
    // is set anew in each pass.
    uLongf length = inflated.size();
    if (uncompress(reinterpret_cast<Bytef*>(inflated.data()), &length,
                   reinterpret_cast<const Bytef*>(plain.data()) + head, plain.size() - head) != Z_OK)
      state.SkipWithError("the stream is broken");
    benchmark::DoNotOptimize(decode<RobotPartsInsList>(inflated));
  }
  // An item is a whole push, whether it holds 100 or 2000 rows.
  state.SetItemsProcessed(state.iterations());
}

BENCHMARK(receivedByTheClient)->Arg(100)->Arg(2000)->Unit(benchmark::kMicrosecond);
BENCHMARK(putThroughTheLibraries)->Arg(100)->Arg(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
