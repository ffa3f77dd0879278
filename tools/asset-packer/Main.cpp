#include "tools/asset-packer/Packer.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

#include <cstdio>
#include <exception>

namespace {

constexpr const char* kHelp =
    "asset-packer FOLDER OUTPUT [TABLES]\n"
    "  Packs each folder in FOLDER into an archive in OUTPUT. With the design tables it also makes stand-ins for\n"
    "  what they name and FOLDER lacks.\n"
    "asset-packer --resources FOLDER\n"
    "  Adds stand-ins to a copy of the application's own assets.\n";

void Run(const std::vector<std::string>& words) {
  if (words[0] == "--resources") return standins::FillResources(words[1]);
  auto sources = packer::ReadFolders(words[0]);
  if (words.size() == 3) standins::Fill(sources, words[2]);
  packer::Write(std::move(sources), words[1]);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 3 || argc > 4) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  try {
    Run({argv + 1, argv + argc});
  } catch (const std::exception& e) {
    std::fprintf(stderr, "asset-packer: %s\n", e.what());
    return 1;
  }
  return 0;
}
