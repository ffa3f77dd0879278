#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace sandbox {

// The asset archives that clients download: those of the build, and newer editions of them.
class Archives {
 public:
  // The folder holds the manifest Meta.json and the archives that it lists.
  explicit Archives(std::string folder) : folder_(std::move(folder)) {}

  // Returns the file at a path below the address of the assets, such as "Android_ETC1/1005201/gamedata.ttrs". Empty
  // optional if there is none.
  std::optional<std::string> Find(std::string_view path) const;

  // Returns an asset from the build's archives, as in Read("gamedata", "Maps/Map01.Estate.bytes"). Throws if there is
  // no such asset.
  std::string Read(const std::string& archive, const std::string& asset) const;

  // Publishes a new edition with other game data under this version.
  void Renew(const std::string& version);

 private:
  std::string folder_;
  // The files of each edition that differ from those in the folder: by version, then by file name.
  std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> editions_;
};

}  // namespace sandbox
