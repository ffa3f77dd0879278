/*
 * Gathers the settings, the connection, the asset archives and the account into one text with
 * colour marks for labels. Both functions fill a Report of their own, and GetGameInfo() appends
 * the result of GetAccountInfo() to its own. Values are read afresh at each call and nothing is
 * kept. GameManager's EntryMeta, Connection and Account and the DataManager's Local are used
 * without a test, so they must exist before a report is asked for.
 */
#include "game/console/GameInfo.h"

#include "game/core/GameManager.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/ConnectionInfo.h"
#include "game/data/DataHelper.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/town/TownData.h"

#include <fmt/format.h>

namespace {

// Collects the text. Line() ends each entry with a line break, and GameInfoConsole relies on that
// when it splits the report.
class Report {
 public:
  template <class... Args>
  void Line(fmt::format_string<Args...> format, Args&&... args) {
    fmt::format_to(std::back_inserter(Text), format, std::forward<Args>(args)...);
    Text += '\n';
  }
  // Section("Entry") gives "[FF9900][Entry][-]": the first and last brackets are colour marks, the
  // middle ones are shown.
  void Section(std::string_view name) { Line("[FF9900][{}][-]", name); }

  std::string Text;
};

}  // namespace

std::string GameInfo::GetGameInfo() {
  Report report;
  auto& data = DataManager::Instance();

  report.Section("Version");
  report.Line("Version={}", GameConfig::GetVersionString());

  report.Section("Entry");
  // The presence of the key alone decides about the grey line and its mark; the address comes from
  // GameConfig in both cases.
  if (data.Local->Contains(PlayerLocalData::Key::Dev_EntryMetaUrl)) {
    report.Line("[CCCCCC]EntryMetaUrl={}[-] [FFCC00](Overriden)[-]", GameConfig::GetEntryMetaUrl());
  } else {
    report.Line("EntryMetaUrl={}", GameConfig::GetEntryMetaUrl());
  }
  // This call gets the text itself and not Line(), so it has to end its own lines, or the next
  // section would start in the middle of one.
  GameManager::EntryMeta->FillGameInfo(report.Text);

  auto& connection = *GameManager::Connection;
  report.Section("Session");
  report.Line("DispatchUrl={}", connection.DispatchUrl);
  report.Line("DispatchPort={}", connection.DispatchPort);
  report.Line("TownUrl={}", connection.TownUrl);
  report.Line("TownPort={}", connection.TownPort);
  report.Line("ProfileImageUploadUrl={}", connection.ProfileImageUploadUrl);
  report.Line("ProfileImageDownloadUrl={}", connection.ProfileImageDownloadUrl);
  // Town is null until one is loaded, so it is tested before its ID is read.
  if (GameManager::IsTownActive() && data.Town) {
    report.Line("TownID={} ({})", data.Town->ID, DataHelper::ChangeLongToBase32(data.Town->ID));
  }

  auto& loader = AssetBundleLoader::Instance();
  report.Section("AssetBundle");
  report.Line("Source={}", GameConfig::GetAssetBundleSource());
  report.Line("Type={}", loader.GetCurrentAssetBuildType());
  report.Line("MetaFile={}", GameConfig::GetAssetBundleMetaFilename());
  report.Line("Url={}", loader.GetCurrentUrl());
  report.Line("ABPath={}", loader.GetCurrentABPath());

  return report.Text + GetAccountInfo();
}

std::string GameInfo::GetAccountInfo() {
  Report report;
  auto& account = *GameManager::Account;
  auto& local = *DataManager::Instance().Local;
  report.Section("Account");
  report.Line("UserID={} ({})", account.UserID(), DataHelper::ChangeLongToBase32(account.UserID()));
  if (local.Contains(PlayerLocalData::Key::Dev_ExternalID)) {
    // The stored ID is in the Base32 form. It is converted so that this line, like UserID, has the
    // number first and the Base32 form in brackets.
    std::string externalID = local.Get(PlayerLocalData::Key::Dev_ExternalID);
    report.Line("[CCCCCC]ExternalID={} ({})[-]", DataHelper::ChangeBase32ToLong(externalID), externalID);
  }
  report.Line("DeviceCountryCode={}", account.DeviceCountryCode());
  report.Line("MccCountryCode={}", account.MccCountryCode());
  report.Line("IpCountryCode={}", account.IpCountryCode());
  report.Line("DeviceLanguage={}", account.DeviceLanguage());
  return report.Text;
}
