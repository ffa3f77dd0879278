/*
 * Loads the settings file, spreads its values over GameSetting and the variables of GameConfig,
 * and answers which server the client is aimed at. Instance() triggers the loading on first use;
 * LoadAsset() parses the file and Read() passes its parts to Section objects, which refuse names
 * that nobody asked for. Because Read() writes straight into GameConfig, the file has to be loaded
 * before other code reads those addresses. The questions at the end compare the address in use
 * with the named servers.
 */
#include "game/core/config/GameSetting.h"

#include "engine/platform/files/Preferences.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/WebShop.h"
#include "game/data/local/PlayerLocalData.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

using nlohmann::json;

namespace {

// Several names may have the same address.
constexpr std::string_view kServers[] = {"serrat_stg", "cd_stg", "prd", "apl", "cd_dev2", "cd_dev1", "tstg", "stg_qa"};

// The values of GameConfig that the file may set.
constexpr std::pair<std::string_view, std::string*> kOfGameConfig[] = {
    {"Build.EntryMetaUrl", &GameConfig::Build::EntryMetaUrl},
    {"Build.BundleIDForiOS", &GameConfig::Build::BundleIDForiOS},
    {"Build.BundleIDForAndroid", &GameConfig::Build::BundleIDForAndroid},
    {"Build.AppleAppID", &GameConfig::Build::AppleAppID},
    {"Build.CustomerMailAddress", &GameConfig::Build::CustomerMailAddress},
    {"Build.SendMailAddress", &GameConfig::Build::SendMailAddress},
    {"Build.SMTPServer", &GameConfig::Build::SMTPServer},
    {"Build.mailCode", &GameConfig::Build::mailCode},
    {"Build.SiteUrl", &GameConfig::Build::SiteUrl},
    {"Build.HelpCentreUrl", &GameConfig::Build::HelpCentreUrl},
    {"Build.ErrorReportUrl", &GameConfig::Build::ErrorReportUrl},
    {"WebShop.BlueStarPackUrl", &GameConfig::WebShop::BlueStarPackUrl},
    {"WebShop.GoldenSeedPackUrl", &GameConfig::WebShop::GoldenSeedPackUrl},
    {"SignIn.MessageSuffix", &GameConfig::SignIn::MessageSuffix},
    {"Translation.Url", &GameConfig::Translation::Url},
    {"Translation.Key", &GameConfig::Translation::Key},
    {"Adverts.ApplicationKey", &GameConfig::Adverts::ApplicationKey},
    {"Attribution.GateSuccess", &GameConfig::Attribution::GateSuccess},
    {"Attribution.BundleMetaSuccess", &GameConfig::Attribution::BundleMetaSuccess},
    {"Attribution.LoginWalletStart", &GameConfig::Attribution::LoginWalletStart},
    {"Attribution.LoginWalletSuccess", &GameConfig::Attribution::LoginWalletSuccess},
    {"Attribution.RegisterWallet", &GameConfig::Attribution::RegisterWallet},
    {"Attribution.CompletePasscode", &GameConfig::Attribution::CompletePasscode},
    {"Attribution.AvatarStart", &GameConfig::Attribution::AvatarStart},
    {"Attribution.AvatarSuccess", &GameConfig::Attribution::AvatarSuccess},
    {"Attribution.StartTutorial", &GameConfig::Attribution::StartTutorial},
    {"Attribution.RecordReachLevel5", &GameConfig::Attribution::RecordReachLevel5},
    {"Attribution.RecordReachLevel13", &GameConfig::Attribution::RecordReachLevel13},
    {"Attribution.VipPassPurchase", &GameConfig::Attribution::VipPassPurchase},
    {"Attribution.RouletteCoin9800Purchase", &GameConfig::Attribution::RouletteCoin9800Purchase},
};

// Holds pointers to members, not addresses, so that one table serves both the production and the
// development wallet.
constexpr std::pair<std::string_view, std::string WalletSetting::*> kOfWallet[] = {
    {"domain", &WalletSetting::domain},
    {"clientId", &WalletSetting::clientId},
    {"userPoolId", &WalletSetting::userPoolId},
    {"identityPoolId", &WalletSetting::identityPoolId},
    {"cognitoRegion", &WalletSetting::cognitoRegion},
    {"apiEndpoint", &WalletSetting::apiEndpoint},
    {"fusionauthUrl", &WalletSetting::fusionauthUrl},
    {"commonUiBaseUrl", &WalletSetting::commonUiBaseUrl},
    {"emailAuthDomain", &WalletSetting::emailAuthDomain},
    {"emailAuthRealm", &WalletSetting::emailAuthRealm},
    {"termsOfServiceUrl", &WalletSetting::termsOfServiceUrl},
    {"privacyPolicyUrl", &WalletSetting::privacyPolicyUrl},
    {"identityUrl", &WalletSetting::identityUrl},
    {"storageUrl", &WalletSetting::storageUrl},
    {"redirectUri", &WalletSetting::redirectUri},
    {"logoutUri", &WalletSetting::logoutUri},
};

// Set only once a file has been read completely, or when no file exists. After a failed load it is
// unchanged, so Instance() tries again at its next call.
std::shared_ptr<GameSetting> instance;

// A part of the file. Each setting is removed when it is read, so that Finish() can report misspelt ones.
class Section {
 public:
  // Throws if the content is not an object. The entries are copied, so removing them does not
  // touch the parsed file.
  explicit Section(const json& content) : left_(content.get<json::object_t>()) {}

  template <class T>
  void Take(std::string_view name, T& setting) {
    auto found = left_.find(std::string(name));
    // A setting that the file omits keeps its default.
    if (found == left_.end()) return;
    try {
      Read(found->second, setting);
    } catch (const std::exception& e) {
      // Each level puts its name in front, so a wrong type deep in a wallet reads like
      // "Production: clientId: ..." before LoadAsset() adds the file's name.
      throw std::runtime_error(fmt::format("{}: {}", name, e.what()));
    }
    // Only after reading, because `found` still refers to the value until then.
    left_.erase(found);
  }
  // Call this after the last Take(), since whatever is left by then counts as misspelt.
  void Finish() const {
    if (!left_.empty()) throw std::runtime_error(left_.begin()->first + " is no setting");
  }

 private:
  // The type of the setting picks the overload. Values are not converted: the text "true" is
  // refused for a boolean.
  static void Read(const json& value, bool& setting) { setting = value.get<bool>(); }
  static void Read(const json& value, std::string& setting) { setting = value.get<std::string>(); }
  // Keeps a part unread, so that Read() can open it later as a Section of its own.
  static void Read(const json& value, json& part) { part = value; }
  static void Read(const json& value, std::array<std::string, 2>& texts) {
    texts = value.get<std::array<std::string, 2>>();
  }
  static void Read(const json& value, WalletSetting& wallet) {
    // The nested section has its own Finish(), so a misspelt name inside a wallet is reported as
    // well.
    Section section(value);
    for (auto& [name, field] : kOfWallet) section.Take(name, wallet.*field);
    section.Take("buckets", wallet.buckets);
    section.Finish();
  }
  static void Read(const json& value, TestChainSetting& chain) {
    Section section(value);
    section.Take("rpc", chain.rpc);
    section.Take("privateKey", chain.privateKey);
    section.Take("contract", chain.contract);
    section.Finish();
  }
  static void Read(const json& value, std::array<engine::Color, 8>& colors) {
    // A list with fewer than eight colours throws.
    std::ranges::transform(value.get<std::array<std::string, 8>>(), colors.begin(), ReadColor);
  }
  static engine::Color ReadColor(std::string_view text) {
    // "#FF6464" has seven characters, and "FF6464" is passed on. The length is tested first, so
    // empty text never reaches text[0].
    auto color = text.size() == 7 && text[0] == '#' ? engine::Color::FromHex(text.substr(1)) : std::nullopt;
    if (!color) throw std::invalid_argument("colours are written #RRGGBB");
    return *color;
  }

  json::object_t left_;
};

}  // namespace

GameSetting::GameSetting() {
  // The names are fixed here with empty addresses. The file can only fill in addresses, and a
  // server name outside this list is an error.
  for (std::string_view name : kServers) servers.emplace_back(name, "");
}

GameSetting& GameSetting::Instance() {
  // Defaults are used only if there is no file at all. A file with errors throws instead, so a
  // typing mistake cannot silently start the game with default settings.
  if (!instance && !LoadAsset()) {
    instance = std::make_shared<GameSetting>();
    instance->EntryMetaUrl = GameConfig::Build::EntryMetaUrl;
  }
  return *instance;
}

std::shared_ptr<GameSetting> GameSetting::LoadAsset() {
  // The first file found wins and the other is not merged in, so "~GameSetting" has to be complete
  // by itself.
  for (const char* name : {"~GameSetting", "GameSetting"}) {
    auto file = engine::Resources::Load<engine::TextAsset>(name);
    if (!file) continue;
    auto setting = std::make_shared<GameSetting>();
    try {
      std::string error;
      json content = engine::Json::Parse(*file->Bytes, &error, true);
      // The parser reports bad syntax through its result; throwing here gives such errors the same
      // file name prefix as wrong settings.
      if (content.is_discarded()) throw std::runtime_error(error);
      setting->Read(content);
    } catch (const std::exception& e) {
      throw std::runtime_error(fmt::format("{}.json: {}", name, e.what()));
    }
    return instance = setting;
  }
  return nullptr;
}

void GameSetting::Read(const json& file) {
  Section settings(file);
  settings.Take("Tutorial", Tutorial);
  settings.Take("IsGM", IsGM);
  settings.Take("GuestLogin", GuestLogin);
  settings.Take("EntryMetaUrl", EntryMetaUrl);
  settings.Take("ElementColor", ElementColor);
  settings.Take("ElementUIColor", ElementUIColor);
  settings.Take("WalletAddress", WalletAddress);
  settings.Take("WalletPrivateKey", WalletPrivateKey);
  settings.Take("TestChain", TestChain);

  // These start as empty objects because a Section accepts nothing else, and the file may leave
  // any of them out.
  json addresses = json::object(), ofGameConfig = json::object(), wallet = json::object();
  settings.Take("servers", addresses);
  settings.Take("GameConfig", ofGameConfig);
  settings.Take("Wallet", wallet);
  // Checked before the parts are opened, so a misspelt name at the top level fails before
  // GameConfig is changed.
  settings.Finish();

  Section servers(addresses);
  for (auto& [name, url] : this->servers) servers.Take(name, url);
  servers.Finish();
  // Uses the public servers, unless the file names another address below.
  if (std::string url = GetServerUrlByName("prd"); !url.empty()) GameConfig::Build::EntryMetaUrl = url;
  Section wallets(wallet);
  wallets.Take("Production", Wallet[0]);
  wallets.Take("Dev", Wallet[1]);
  wallets.Finish();
  Section game(ofGameConfig);
  // Has to stay after the lookup of "prd" above, or that address would replace the file's own
  // Build.EntryMetaUrl.
  for (auto& [name, setting] : kOfGameConfig) game.Take(name, *setting);
  game.Finish();
}

std::string GameSetting::GetServerByName(std::string_view name) const {
  // An unknown name is logged and still gives empty text. A known server without an address gives
  // empty text without a log entry.
  if (!std::ranges::count(servers, name, &Server::first)) engine::LogError("bad server name: {}", name);
  return GetServerUrlByName(name);
}

std::string GameSetting::GetServerUrlByName(std::string_view name) const {
  auto server = std::ranges::find(servers, name, &Server::first);
  return server == servers.end() ? "" : server->second;
}

std::string GameSetting::GetServerNameByUrl(std::string_view url) const {
  auto server = std::ranges::find(servers, url, &Server::second);
  // Servers without an address hold empty text, so an empty `url` would otherwise match the first
  // of them. If several names share an address, the earliest in kServers is returned.
  return url.empty() || server == servers.end() ? "unknown" : server->first;
}

bool GameSetting::Is(std::string_view server, std::string_view url) const {
  // Slashes at the end do not count, because GameConfig::GetEntryMetaUrl() removes them.
  auto bare = [](std::string_view address) { return address.substr(0, address.find_last_not_of('/') + 1); };
  // For "host//", the last other character is at index 3, so four characters remain. The views
  // point into strings that live until the end of this expression, so they must not be stored. An
  // empty `url` matches nothing, even a server without an address.
  return !url.empty() && bare(url) == bare(GetServerUrlByName(server));
}

std::string GameSetting::DevelopersUrl() const {
  // An address saved on the device goes before the one in GameConfig.
  std::string chosen = engine::Preferences::Instance().GetString(PlayerLocalData::kServerAddress);
  return chosen.empty() ? GameConfig::Build::EntryMetaUrl : chosen;
}

// The saved address counts only with GuestLogin; otherwise it is ignored, even if one is stored.
bool GameSetting::IsPrd() const { return Is("prd", GuestLogin ? DevelopersUrl() : GameConfig::GetEntryMetaUrl()); }
// Looks at this object's own EntryMetaUrl, which may differ from the one in GameConfig::Build.
bool GameSetting::IsEditorConnectPrd() const { return Is("prd", EntryMetaUrl); }
bool GameSetting::IsPhoneAndPrdEntryUrl() const {
  return GameConfig::Build::IsForPhones() && Is("prd", GameConfig::Build::EntryMetaUrl);
}

// Differs from IsPrd() in two ways: it requires a phone build, and with GuestLogin it also accepts
// "apl". If "apl" has an address of its own, a phone aimed at it therefore uses production wallets
// while IsPrd() is false.
bool GameSetting::WalletProduction() const {
  if (!GuestLogin) return IsPhoneAndPrdEntryUrl();
  std::string url = DevelopersUrl();
  return GameConfig::Build::IsForPhones() && (Is("prd", url) || Is("apl", url));
}
