#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace sandbox {

// The asset archives that clients download: the build's, and newer editions of them.
class Archives {
 public:
  // The folder holds the manifest Meta.json and the archives that it lists.
  explicit Archives(std::string folder) : folder_(std::move(folder)) {}

  // What lies at an address below the assets' own, as in "Android_ETC1/1005201/gamedata.ttrs".
  std::optional<std::string> Find(std::string_view path) const;

  // An asset of the build's archives, as in Read("gamedata", "Maps/Map01.Estate.bytes"). Throws when it is not there.
  std::string Read(const std::string& archive, const std::string& asset) const;

  // From now on there is a new edition under this version, with other game data.
  void Renew(const std::string& version);

 private:
  std::string folder_;
  // By version, what differs from the folder, by its file name.
  std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> editions_;
};

}  // namespace sandbox
