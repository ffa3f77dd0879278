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

// Settings that operators and developers can change without a new build: the list of servers, switches for tests, and
// the values that GameConfig leaves empty. They are read from assets/resources/GameSetting.json, or from
// ~GameSetting.json beside it, which is a developer's own file and the place for secrets. Settings that the file does
// not name keep the values below.
class GameSetting {
 public:
  // The name of a server, and the address of its entry metadata.
  using Server = std::pair<std::string, std::string>;

  GameSetting();

  // Reads the file at the first call.
  static GameSetting& Instance();
  // Reads the file again. Returns nullptr if there is no file.
  static std::shared_ptr<GameSetting> LoadAsset();

  // IsPrd() returns whether the client uses the public servers, on which everybody plays.
  bool IsPrd() const;
  bool IsEditorConnectPrd() const;
  bool IsPhoneAndPrdEntryUrl() const;
  // Returns whether the wallets belong to real users of the wallet service.
  bool WalletProduction() const;

  // Both return an empty string for an unknown name. GetServerByName() also logs an error.
  std::string GetServerByName(std::string_view name) const;
  std::string GetServerUrlByName(std::string_view name) const;
  // Returns "unknown" if no server has this address.
  std::string GetServerNameByUrl(std::string_view url) const;

  // For developers: these set EntryMetaUrl to the address of a server.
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
  // Whether the main screen has a button for game masters.
  bool IsGM = false;
  // Whether developers can choose the server and their account on the title screen.
  bool GuestLogin = false;

  // Colours of the elements by their numbers: for things in the town, and for texts.
  std::array<engine::Color, 8> ElementColor, ElementUIColor;

  // The wallet with which developers sign in. If there is a key, the client signs for the wallet itself.
  std::string WalletAddress, WalletPrivateKey;

  // Indexed by GameWallet::SettingEnvironment.
  std::array<WalletSetting, 2> Wallet;
  TestChainSetting TestChain;

 private:
  void Read(const nlohmann::json& file);
  // Returns whether `url` is the address of this server.
  bool Is(std::string_view server, std::string_view url) const;
  // Returns the address that was chosen in the title screen's menu for developers, or that of the build if none was
  // chosen.
  std::string DevelopersUrl() const;
};
