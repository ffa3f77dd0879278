#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "tools/content-checker/Scripts.h"

#include <cstdio>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace {

// A template may refer to what other archives hold, stand-ins too.
void CheckTemplates(const std::string& assets, const std::string& archives, const auto& tell) {
  std::vector<std::shared_ptr<engine::AssetSource>> others;
  for (const std::string& file : engine::Files::List(archives)) {
    if (file.ends_with(".ttrs")) others.push_back(engine::AssetSource::OpenArchive(archives + "/" + file));
  }
  std::map<std::string, std::shared_ptr<engine::AssetSource>> folders;
  for (const std::string& file : engine::Files::List(assets)) {
    if (!file.ends_with(".prefab")) continue;
    std::size_t slash = file.find('/');
    std::string folder = assets + "/" + file.substr(0, slash + 1);
    auto& source = folders[folder];
    if (!source) source = engine::AssetSource::OpenFolder(folder);
    try {
      source->Load<engine::Template>(file.substr(slash + 1));
    } catch (const std::exception& error) {
      tell(folder + error.what());
    }
  }
}

}  // namespace

// Tells, with file and line, what the game would stumble over later: when a screen is opened, or somebody talks.
int main(int count, char** arguments) {
  if (count != 4) return std::fputs("content-checker ASSETS RESOURCES ARCHIVES\n", stderr), 2;
  std::set<std::string> faults;
  auto tell = [&](const std::string& fault) {
    if (faults.insert(fault).second) std::fprintf(stderr, "%s\n", fault.c_str());
  };
  try {
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder(arguments[2]));
    CheckTemplates(arguments[1], arguments[3], tell);
    CheckScripts(arguments[1], tell);
  } catch (const std::exception& error) {
    tell(error.what());
  }
  std::fflush(stderr);
  std::_Exit(faults.empty() ? 0 : 1);  // nothing that was loaded needs to be taken apart
}
