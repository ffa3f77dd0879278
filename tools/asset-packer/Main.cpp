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
    "  Adds stand-ins to a copy of the application's own assets.\n"
    "asset-packer --offers WORLD TABLES ARCHIVES OUTPUT\n"
    "  Draws the banners of the offers in the sandbox's world and in the tables.\n";

void Run(const std::vector<std::string>& words) {
  if (words[0] == "--resources") return standins::FillResources(words[1]);
  if (words[0] == "--offers") return standins::DrawOffers(words[1], words[2], words[3], words[4]);
  auto sources = packer::ReadFolders(words[0]);
  if (words.size() == 3) standins::Fill(sources, words[2]);
  packer::Write(std::move(sources), words[1]);
}

}  // namespace

int main(int argc, char** argv) {
  bool isForOffers = argc > 1 && argv[1] == std::string("--offers");
  if (isForOffers ? argc != 6 : argc < 3 || argc > 4) {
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
