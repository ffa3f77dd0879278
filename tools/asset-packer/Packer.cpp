/*
 * Turns folders of assets into archives and a manifest. ReadFolders makes a Source of each
 * subfolder and gives its files the names and kinds under which they are packed. Write joins
 * sources of the same name, packs them, notes each archive's hash, crc, size and number of
 * dependencies, and finally removes archives that nothing produced. Archives and manifest both go
 * through WriteIfChanged, so a run without changes leaves their times as they were.
 */
#include "tools/asset-packer/Packer.h"

#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <map>
#include <set>
#include <stdexcept>

namespace packer {
namespace {

constexpr std::string_view kExtension = ".ttrs";
constexpr std::string_view kManifest = "Meta.json";

}  // namespace

void WriteIfChanged(const std::string& path, const std::string& bytes) {
  if (engine::Files::Read(path) != bytes) engine::Files::Write(path, bytes);
}

std::string KindOf(std::string_view name) { return std::string(engine::AssetMakers::KindOfFile(name)); }

std::string AssetName(const std::string& archive, std::string_view file) {
  // Splits at the last underscore: prop_3 gives the type prop and the number 3, which is written
  // as prop_003. Without an underscore the whole name is the type.
  std::size_t line = archive.rfind('_');
  std::string type = archive.substr(0, line);
  int number = 0;
  if (line != archive.npos) {
    const char* end = archive.data() + archive.size();
    auto [last, error] = std::from_chars(archive.data() + line + 1, end, number);
    // The digits must reach the end of the name. For prop_3a the 3 has been read already, so the
    // number is reset and the whole name becomes the type.
    if (error != std::errc() || last != end) type = archive, number = 0;
  }
  // Number 0 is another name for the archive without a number.
  return number > 0 ? fmt::format("Assets/Abs/{}_{:03}/{}", type, number, file)
                    : fmt::format("Assets/Abs/{}/{}", type, file);
}

std::vector<Source> ReadFolders(const std::string& folder) {
  // The map gathers the files of a folder even if they are not listed together, and returns the
  // sources sorted by name.
  std::map<std::string, Source> sources;
  for (const std::string& path : engine::Files::List(folder)) {
    // Only the first slash separates the archive from its file: prop_3/Misc/Bell.png belongs to
    // prop_3 and is called Misc/Bell.png there.
    std::size_t slash = path.find('/');
    if (slash == path.npos) throw std::runtime_error(path + " lies beside the archives' folders, not in one.");
    std::string name = path.substr(0, slash), file = path.substr(slash + 1);
    Source& source = sources[name];
    source.Name = name;
    source.Files.push_back({AssetName(name, file), KindOf(file), engine::Files::Read(folder + "/" + path).value()});
  }
  std::vector<Source> all;
  for (auto& [name, source] : sources) all.push_back(std::move(source));
  return all;
}

void Write(std::vector<Source> sources, const std::string& folder) {
  std::map<std::string, Source> merged;
  for (Source& source : sources) {
    Source& whole = merged[source.Name];
    std::move(source.Files.begin(), source.Files.end(), std::back_inserter(whole.Files));
    whole.Dependencies.insert(whole.Dependencies.end(), source.Dependencies.begin(), source.Dependencies.end());
  }
  std::set<std::string> written;
  nlohmann::json archives = nlohmann::json::object();
  for (auto& [name, source] : merged) {
    std::string file = name + std::string(kExtension);
    // The files are moved into the archive and must not be used afterwards. The dependencies are
    // untouched and are read below.
    std::string bytes = engine::PackArchive(std::move(source.Files));
    auto version = engine::ArchiveVersion::Of(bytes);
    // Joined sources may name the same archive, and the set counts it once: two sources that both
    // refer to prop_3 give 1.
    std::set<std::string> dependencies(source.Dependencies.begin(), source.Dependencies.end());
    archives[file] = {
        {"hash", version.Hash}, {"crc", version.Crc}, {"size", version.Size}, {"deps", dependencies.size()}};
    WriteIfChanged(engine::Files::Join(folder, file), bytes);
    written.insert(file);
  }
  WriteIfChanged(folder + "/" + std::string(kManifest), nlohmann::json{{"AssetBundles", archives}}.dump(1) + "\n");
  // Runs after everything is written and looks only at files with the archives' extension, so the
  // manifest and other files stay. Without any sources, it removes all the archives in the folder.
  for (const std::string& file : engine::Files::List(folder)) {
    if (file.ends_with(kExtension) && !written.contains(file)) engine::Files::Remove(folder + "/" + file);
  }
}

}  // namespace packer
