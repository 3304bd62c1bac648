// Asks the gateway whether the service is open, which bundles are current, and which game servers there are.
// The chosen server is where the client connects from then on, and it is chosen again at the next start.
#pragma once

#include "core/async/Singleton.h"

#include <optional>
#include <vector>

class TitleMain : public Singleton<TitleMain> {
 public:
  struct GameServerRecord {
    std::string Server_IP, Server_Name;
    int32_t Server_Port = 0;
    std::string Server_State;
    int32_t Server_ID = 0;
  };
  struct Gateway {
    std::string MaintainMessage;  // empty while the service is open
    int32_t Version = 0;
    int64_t AssetVersion = 0;
    std::string AssetLink;
    std::vector<GameServerRecord> GameServerList;
  };
  static inline std::optional<Gateway> gateway;  // the last one read
  static inline Event<> onServersListed;         // by the gateway, for the title

  std::string gatewayURL = "http://127.0.0.1:9002/Cindergate_Gateway.php";
  static std::string& NoticationURL;  // of NotificatonService
  static inline std::string CheckInvationCodeURL = "http://127.0.0.1:9002/invite_code/openingGame.php";

  std::string GetURL() const;
  static void AddGetValue(std::string& url, std::string_view key, std::string_view value, bool isStart);

  void LoadGatewayJson();              // for the title, whose servers, tables and atlases follow
  void LoadGatewayMaintain();          // shows the players of a closed service why it is closed
  bool SetupServer(int32_t serverID);  // false for one that the gateway does not list

  static void GoToStore();
  void VerifyVersion();  // sends the player of an old client there

 private:
  using Answer = std::shared_ptr<std::optional<Gateway>>;  // nothing when the gateway could not be read

  Task ask(Answer answer);
  Task openTitle();
  Task checkMaintenance();
  Task prepareTitle();
  static bool isClosed();  // then the player has been told
};
