#include "tools/asset-packer/Packer.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

#include <cstdio>
#include <exception>

int main(int argc, char** argv) {
  if (argc < 3 || argc > 4) {
    std::fputs(
        "asset-packer FOLDER OUTPUT [TABLES]\n"
        "Packs each folder in FOLDER into an archive in OUTPUT. With the design tables it also makes stand-ins for "
        "what\n"
        "they name and FOLDER lacks.\n",
        stderr);
    return 2;
  }
  try {
    auto sources = packer::ReadFolders(argv[1]);
    if (argc == 4) standins::Fill(sources, argv[3]);
    packer::Write(std::move(sources), argv[2]);
  } catch (const std::exception& e) {
    std::fprintf(stderr, "asset-packer: %s\n", e.what());
    return 1;
  }
  return 0;
}
