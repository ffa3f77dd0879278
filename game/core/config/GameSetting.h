#pragma once

#include "engine/math/Color.h"
#include "game/core/config/WalletSetting.h"

#include <nlohmann/json_fwd.hpp>

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What operators and developers set without building anything: the servers that there are, switches for trying things
// out, and the values that GameConfig keeps out of the program. It comes from assets/resources/GameSetting.json, or
// from ~GameSetting.json beside it, which is a developer's own and the place for secrets. What the file does not name
// stays as it is here.
class GameSetting {
 public:
  // A name, and the address of its entry metadata.
  using Server = std::pair<std::string, std::string>;

  GameSetting();

  // Reads the file at the first call.
  static GameSetting& Instance();
  // Reads it again. Nothing when there is none.
  static std::shared_ptr<GameSetting> LoadAsset();

  // Whether the client talks to the servers on which everybody plays.
  bool IsPrd() const;
  bool IsEditorConnectPrd() const;
  bool IsPhoneAndPrdEntryUrl() const;
  // Whether wallets are those of the service's real users.
  bool WalletProduction() const;

  // An unknown name is an error, and has no address.
  std::string GetServerByName(std::string_view name) const;
  std::string GetServerUrlByName(std::string_view name) const;
  // "unknown" when no server has the address.
  std::string GetServerNameByUrl(std::string_view url) const;

  // For developers: connects to another server from the next start on.
  void SetIPSerratStg() { EntryMetaUrl = GetServerByName("serrat_stg"); }
  void SetIPCDStg() { EntryMetaUrl = GetServerByName("cd_stg"); }
  void SetIPTamberloStg() { EntryMetaUrl = GetServerByName("tstg"); }
  void SetIPPrd() { EntryMetaUrl = GetServerByName("prd"); }
  void SetIPApl() { EntryMetaUrl = GetServerByName("apl"); }
  void SetIPStgQA() { EntryMetaUrl = GetServerByName("stg_qa"); }
  void SetIPDev() { EntryMetaUrl = GetServerByName("cd_dev1"); }

  std::vector<Server> servers;
  std::string EntryMetaUrl;
  bool Tutorial = true;
  // The main screen has a button for game masters.
  bool IsGM = false;
  // The title screen lets developers choose the server and who they are.
  bool GuestLogin = false;

  // Of the elements, by their numbers: on what stands in the town, and in texts.
  std::array<engine::Color, 8> ElementColor, ElementUIColor;

  // Whom developers sign in as. With the key, the client signs for that wallet itself.
  std::string WalletAddress, WalletPrivateKey;

  // By the numbers of GameWallet::SettingEnvironment.
  std::array<WalletSetting, 2> Wallet;
  TestChainSetting TestChain;

 private:
  void Read(const nlohmann::json& file);
  // False for the address of a server that nobody has set up.
  bool Is(std::string_view server, std::string_view url) const;
  // What the title screen's menu for developers connects to.
  std::string DevelopersUrl() const;
};
