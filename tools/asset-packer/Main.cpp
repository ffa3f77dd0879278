#include "tools/asset-packer/Packer.h"

#include <cstdio>
#include <exception>

int main(int argc, char** argv) {
  if (argc != 3) {
    std::fputs("asset-packer FOLDER OUTPUT: packs each folder in FOLDER into an archive in OUTPUT\n", stderr);
    return 2;
  }
  try {
    packer::Write(packer::ReadFolders(argv[1]), argv[2]);
  } catch (const std::exception& e) {
    std::fprintf(stderr, "asset-packer: %s\n", e.what());
    return 1;
  }
  return 0;
}
