/*
 * Takes in connections at three listeners and carries bytes between them and the server. A TCP or
 * WebSocket client has a session, which is fed what arrives and asked for what is to go out. A
 * page reader has none: its request is gathered until the server's pages have an answer, which is
 * then written out. poll() drives it all: it admits newcomers, serves the clients, drops those
 * that are done, broken or strangers for too long, and then polls the server.
 */
#include "devserver/Sockets.h"

#include "devserver/bundles.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "engine/text/text.h"
#include "wire/master/events.h"
#include "wire/master/home.h"
#include "wire/master/shop.h"

namespace devserver {

constexpr size_t mostUnsent = 64 << 20;  // a client that never reads is given up

struct Sockets::TcpClient : Client {
  TcpClient(Server& server, engine::TcpSocket accepted)
      : socket(std::move(accepted)), session(server.connect(Session::Transport::tcp)) {}

  bool serve() override {
    // What is still in unsent has not even reached the socket, so a delivery counts only when
    // nothing is left there.
    if (unsent.empty() && socket.hasDelivered()) session->noteDelivery();
    if (socket.hasEnded()) return false;
    // At most 65536 bytes are taken in one poll; the rest waits in the socket while others are
    // served.
    std::string heard(std::min<size_t>(socket.available(), 1 << 16), '\0');
    socket.read(heard.data(), heard.size());
    session->receive(heard);
    while (auto bytes = session->nextOutgoing()) unsent += *bytes;
    // The socket may take only a part. What it leaves stays at the front for the next poll, ahead
    // of newer bytes.
    unsent.erase(0, socket.writeSome(unsent));
    return !session->isClosed() && unsent.size() <= mostUnsent;
  }
  bool isStranger() const override { return !session->isLoggedIn() && !session->owesAnswers(); }

  engine::TcpSocket socket;
  std::shared_ptr<Session> session;
  std::string unsent;
};

struct Sockets::WebSocketClient : Client {
  // The session is declared before the socket, so it is built first and destroyed last: the
  // socket's callbacks use it. They also capture this, so the client must stay at its address, as
  // the unique_ptr in the list ensures.
  WebSocketClient(Server& server, engine::TcpSocket accepted)
      : session(server.connect(Session::Transport::webSocket)), socket(std::move(accepted), events()) {}

  engine::WebSocket::Events events() {
    engine::WebSocket::Events events;
    events.closed = [this](const std::string&) { session->close(); };
    events.text = [this](const std::string& text) { session->receiveText(text); };
    events.binary = [this](const std::string& bytes) { session->receive(bytes); };
    return events;
  }

  bool serve() override {
    if (socket.hasDelivered()) session->noteDelivery();
    socket.poll();
    while (auto bytes = session->nextOutgoing()) socket.sendBinary(*bytes);
    return !session->isClosed() && socket.unsent() <= mostUnsent;
  }
  bool isStranger() const override { return !session->isLoggedIn() && !session->owesAnswers(); }

  std::shared_ptr<Session> session;
  engine::WebSocket socket;
};

// Of the pages: one request, one answer.
struct Sockets::Reader : Client {
  Reader(Server& owner, engine::TcpSocket accepted) : server(owner), socket(std::move(accepted)) {}

  bool serve() override {
    if (unsent.empty()) {
      if (socket.hasEnded()) return false;
      std::string more(std::min<size_t>(socket.available(), 1 << 16), '\0');
      socket.read(more.data(), more.size());
      heard += more;
      const auto answer = server.pages.answer(heard);
      if (!answer) return true;
      unsent = *answer;
    }
    const size_t taken = socket.writeSome(unsent);
    // A reader remains a stranger to the end, so progress has to renew its patience: a long
    // download goes on, a stalled one is dropped.
    if (taken > 0) since = server.utcNow();
    unsent.erase(0, taken);
    return !unsent.empty();
  }
  bool isStranger() const override { return true; }

  const Server& server;
  engine::TcpSocket socket;
  std::string heard, unsent;
};

namespace {

// A port that was asked for must be free, or the exception reaches the caller; only 0 falls back
// to any free port.
engine::TcpListener listenForReaders(int port) {
  if (port != 0) return engine::TcpListener(port);
  try {
    return engine::TcpListener(Sockets::usualWebPort);
  } catch (const std::system_error&) {
    return engine::TcpListener();
  }
}

// What a client asks for first: whether the service is open, and where it finds everything.
std::string gatewayDocument(const Server& server, int tcpPort, int webSocketPort, int httpPort) {
  using engine::Json;
  const auto gameServer = [](int id, const char* name, const char* address, int port) {
    return Json::object({{"Server_IP", address},
                         {"Server_Name", name},
                         {"Server_Port", port},
                         {"Server_State", "open"},
                         {"Server_ID", id}});
  };
  return Json::object({{"MaintainMessage", server.maintenance},
                       {"Version", 1},
                       {"AssetVersion", std::to_string(server.utcNow().toUnixSeconds())},
                       {"AssetLink", "http://127.0.0.1:" + std::to_string(httpPort) + "/AssetLink.xml"},
                       {"GameServerList",
                        Json::array({gameServer(1, "Cinder Gate", "127.0.0.1", tcpPort),
                                     gameServer(2, "Ember Gate", "ws://127.0.0.1", webSocketPort)})}})
      .write();
}

}  // namespace

// The files of the world name the usual port.
static void nameOwnPort(World& world, int port) {
  if (port == Sockets::usualWebPort) return;
  // Colon and slash keep other digits out of it: for port 5000, ":9002/" becomes ":5000/", but a
  // picture called 9002.png keeps its name.
  const std::string usual = ":" + std::to_string(Sockets::usualWebPort) + "/",
                    own = ":" + std::to_string(port) + "/";
  world.change([&](DSStuff& tables) {
    for (auto& row : tables.leatletDSList) row->PicName = engine::replaceAll(row->PicName, usual, own);
    for (auto& row : tables.eventChapterList)
      row->titlePicID = engine::replaceAll(row->titlePicID, usual, own);
    for (auto& row : tables.chargeShopList) row->WebLink = engine::replaceAll(row->WebLink, usual, own);
  });
}

// The listeners are open before the body runs, so port() gives the real number even where 0 was
// asked for.
Sockets::Sockets(Server& server, int tcpPort, int webSocketPort, int httpPort)
    : server_(server), tcp_(tcpPort), webSocket_(webSocketPort), http_(listenForReaders(httpPort)) {
  server.pages.byPath["/Cindergate_Gateway.php"] = [&server, tcp = tcp_.port(), webSocket = webSocket_.port(),
                                                    http = http_.port()](const PageRequest&) {
    return gatewayDocument(server, tcp, webSocket, http);
  };
  // The path starts at the last "/banners/": world/banners/a/b.png is served as /banners/a/b.png.
  // The file is read anew for each request, and an unreadable one gives an empty page.
  for (const std::string& banner : server.world.banners())
    server.pages.byPath[banner.substr(banner.rfind("/banners/"))] = [banner](const PageRequest&) {
      return engine::readFile(banner).value_or("");
    };
  nameOwnPort(server.world, http_.port());
  offerBundles(server.pages, server.content, http_.port());
}

void Sockets::poll() {
  const engine::DateTime now = server_.utcNow();
  // When the house is full, a connection is still accepted but dropped at once, so it doesn't
  // linger in the queue. The type_identity only says which kind of client to make.
  const auto admit = [&]<class Kind>(engine::TcpListener& door, std::type_identity<Kind>) {
    while (auto socket = door.accept())
      if (clients_.size() < mostClients)
        clients_.emplace_back(std::make_unique<Kind>(server_, std::move(*socket)))->since = now;
  };
  admit(tcp_, std::type_identity<TcpClient>());
  admit(webSocket_, std::type_identity<WebSocketClient>());
  admit(http_, std::type_identity<Reader>());
  const engine::DateTime latest = now - engine::TimeSpan(0, 0, patience);
  // serve() comes first, so whoever logs in during this poll is no longer a stranger. One who came
  // at 12:00:00 and stays a stranger is dropped at the first poll after 12:00:10.
  std::erase_if(clients_, [latest](const std::unique_ptr<Client>& client) {
    try {
      return !client->serve() || (client->isStranger() && client->since < latest);
    } catch (const std::system_error&) {
      return true;  // the connection broke
    }
  });
  server_.poll();
}

}  // namespace devserver
