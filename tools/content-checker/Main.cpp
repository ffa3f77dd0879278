#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "tools/content-checker/Assets.h"
#include "tools/content-checker/Scripts.h"
#include "tools/content-checker/Tables.h"

#include <cstdio>
#include <memory>
#include <set>
#include <string>
#include <vector>

// Reports, with file and line, faults that the game would notice only later: when a screen is opened, or somebody
// talks.
int main(int count, char** arguments) {
  if (count != 4) return std::fputs("content-checker ASSETS RESOURCES ARCHIVES\n", stderr), 2;
  std::set<std::string> faults;
  auto tell = [&](const std::string& fault) {
    if (faults.insert(fault).second) std::fprintf(stderr, "%s\n", fault.c_str());
  };
  try {
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder(arguments[2]));
    // A template may refer to anything in the archives, including stand-ins.
    std::vector<std::shared_ptr<engine::AssetSource>> archives;
    for (const std::string& file : engine::Files::List(arguments[3])) {
      if (!file.ends_with(".ttrs")) continue;
      archives.push_back(engine::AssetSource::OpenArchive(std::string(arguments[3]) + "/" + file));
    }
    CheckAssets(arguments[1], tell);
    CheckScripts(arguments[1], tell);
    CheckTables(arguments[1], tell);
  } catch (const std::exception& error) {
    tell(error.what());
  }
  std::fflush(stderr);
  std::_Exit(faults.empty() ? 0 : 1);  // ends without destroying what was loaded
}
