/*
 * Finds files for download by the last two parts of their path, the version and the file name.
 * Editions that Renew has made are kept in memory and come first; everything else is read from the
 * folder, which is never written to. Renew packs the game data again and brings the manifest in
 * line with the new bytes.
 */
#include "sandbox/Archives.h"

#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"

#include <nlohmann/json.hpp>

#include <stdexcept>

namespace sandbox {
namespace {

constexpr const char* kManifest = "Meta.json";
constexpr const char* kGameData = "gamedata.ttrs";

}  // namespace

std::optional<std::string> Archives::Find(std::string_view path) const {
  std::size_t slash = path.rfind('/');
  std::string_view file = slash == path.npos ? path : path.substr(slash + 1);
  std::string_view version = path.substr(0, slash == path.npos ? 0 : slash);
  // "Android_ETC1/1005201/gamedata.ttrs" gives the version 1005201. Without a further slash, rfind
  // returns npos, and adding 1 wraps to 0, so the whole text is kept.
  version = version.substr(version.rfind('/') + 1);
  if (file.empty()) return std::nullopt;
  if (auto edition = editions_.find(version); edition != editions_.end()) {
    if (auto newer = edition->second.find(file); newer != edition->second.end()) return newer->second;
  }
  // The version plays no part here: a version without an edition gets the build's file.
  return engine::Files::Read(engine::Files::Join(folder_, file));
}

std::string Archives::Read(const std::string& archive, const std::string& asset) const {
  auto opened = engine::Archive::Open(folder_ + "/" + archive + ".ttrs");
  const engine::Archive::Entry* entry = opened->Find(asset);
  if (!entry) throw std::runtime_error("The archive " + archive + " has no " + asset);
  return opened->Read(*entry);
}

void Archives::Renew(const std::string& version) {
  auto archive = engine::Archive::Open(folder_ + "/" + kGameData);
  // The version is packed as an extra file, so the bytes differ from those of the build.
  std::vector<engine::ArchiveFile> files{{"Assets/Abs/gamedata/Edition.txt", "text", version}};
  for (const engine::Archive::Entry& entry : archive->Entries()) {
    files.push_back({std::string(entry.Name), std::string(entry.Kind), archive->Read(entry)});
  }
  std::string bytes = engine::PackArchive(std::move(files));
  auto now = engine::ArchiveVersion::Of(bytes);

  auto manifest = nlohmann::json::parse(engine::Files::Read(folder_ + "/" + kManifest).value());
  // Hash, crc and size must describe the packed bytes, so they are taken before the bytes are
  // moved into the edition.
  manifest.at("AssetBundles").at(kGameData).update({{"hash", now.Hash}, {"crc", now.Crc}, {"size", now.Size}});
  editions_[version] = {{kManifest, manifest.dump()}, {kGameData, std::move(bytes)}};
}

}  // namespace sandbox
