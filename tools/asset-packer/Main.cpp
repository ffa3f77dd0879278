#include "engine/platform/files/Files.h"
#include "tools/asset-packer/Packer.h"
#include "tools/asset-packer/stand-ins/Motifs.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

#include <cstdio>
#include <exception>

namespace {

constexpr const char* kHelp =
    "asset-packer FOLDER... OUTPUT\n"
    "  Packs each folder in the FOLDERs into an archive in OUTPUT.\n"
    "asset-packer --motifs ASSETS FILE\n"
    "  Writes down what stand-ins for missing assets are drawn from. A file that says the same is left alone.\n"
    "asset-packer --stand-ins FILE OUTPUT\n"
    "  Draws them.\n"
    "asset-packer --offers WORLD TABLES ARCHIVES OUTPUT\n"
    "  Draws the banners of the offers in the sandbox's world and in the tables.\n";

// Does what the arguments say. Returns false if it does not understand them.
bool Run(const std::vector<std::string>& words) {
  // There must be at least one word, which main makes sure of before the call.
  const std::string& first = words[0];
  if (first == "--motifs" && words.size() == 3) {
    packer::WriteIfChanged(words[2], standins::GatherMotifs(words[1]));
  } else if (first == "--stand-ins" && words.size() == 3) {
    standins::Draw(engine::Files::Read(words[1]).value(), words[2]);
  } else if (first == "--offers" && words.size() == 5) {
    standins::DrawOffers(words[1], words[2], words[3], words[4]);
  } else if (!first.starts_with('-') && words.size() > 1) {
    // The last word is the output and all before it are inputs. Their sources are gathered for a
    // single call of Write, because Write removes archives that have no source: one call for each
    // folder would delete what the folder before it had produced.
    std::vector<packer::Source> sources;
    for (std::size_t i = 0; i + 1 < words.size(); i++) {
      for (packer::Source& source : packer::ReadFolders(words[i])) sources.push_back(std::move(source));
    }
    packer::Write(std::move(sources), words.back());
  } else {
    return false;
  }
  return true;
}

}  // namespace

int main(int argc, char** argv) {
  try {
    if (argc > 1 && Run({argv + 1, argv + argc})) return 0;
    std::fputs(kHelp, stderr);
    return 2;
  } catch (const std::exception& e) {
    std::fprintf(stderr, "asset-packer: %s\n", e.what());
    return 1;
  }
}
