/*
 * Draws the named exhibits on one sheet and writes it as a PNG. The first argument is the file to
 * write; Run takes the others as options or exhibits, and AddExhibits replaces a word with a star
 * by the names that match. Errors travel as exceptions up to main, which prints them.
 */
#include "engine/platform/files/Files.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Resources.h"
#include "tools/asset-viewer/Showroom.h"

#include <cstdio>
#include <exception>
#include <filesystem>
#include <stdexcept>

namespace {

constexpr const char* kHelp =
#include "tools/asset-viewer/Help.txt"  // which tools/view prints before it builds
    ;

void AddExhibits(const Showroom& showroom, const std::string& word, std::vector<std::string>& exhibits) {
  std::size_t colon = word.rfind(':'), star = word.rfind('*');
  if (colon == word.npos || star == word.npos || star < colon) return exhibits.push_back(word);
  // Without an & before the colon, rfind gives npos, and adding 1 makes that 0, the start of the
  // word. In a&b:Tr*x the archive is b, the beginning Tr, and a&b: and x are kept around each
  // name.
  std::size_t start = word.rfind('&', colon) + 1;
  std::string archive = word.substr(start, colon - start), beginning = word.substr(colon + 1, star - colon - 1);
  std::size_t before = exhibits.size();
  // Textures are looked through just when no template matches.
  for (const char* kind : {"template", "texture"}) {
    for (const std::string& name : showroom.Names(archive, kind)) {
      if (name.starts_with(beginning)) exhibits.push_back(word.substr(0, colon + 1) + name + word.substr(star + 1));
    }
    if (exhibits.size() > before) return;
  }
  throw std::runtime_error("Nothing is called " + word);
}

void Run(const std::vector<std::string>& words) {
  // This program is in the build folder, beside the archives that the build has packed.
  std::string build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  engine::MainThread::Claim();
  engine::Clock::TurnByHand();
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder(build + "/application/resources"));
  Showroom showroom(build + "/sandbox/archives");
  Showroom::View view;
  std::vector<std::string> exhibits;
  for (std::size_t i = 1; i < words.size(); i++) {
    const std::string& word = words[i];
    // Steps on to the option's value. If that is missing or no number, at or stof throws.
    auto number = [&] { return std::stof(words.at(++i)); };
    if (word == "--columns") {
      view.columns = static_cast<int>(number());
    } else if (word == "--cell") {
      view.cell = std::max(static_cast<int>(number()), 16);
    } else if (word == "--yaw") {
      view.yaw = number();
    } else if (word == "--pitch") {
      view.pitch = number();
    } else if (word == "--reach") {
      view.reach = number();
    } else {
      AddExhibits(showroom, word, exhibits);
    }
  }
  if (exhibits.empty()) throw std::runtime_error("There is nothing to show.");
  engine::Files::Write(words[0], showroom.Sheet(exhibits, view).EncodePng());
}

}  // namespace

int main(int argc, char** argv) {
  // With fewer than two words there is no file name or nothing to show.
  if (argc < 3) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  int result = 0;
  try {
    Run({argv + 1, argv + argc});
  } catch (const std::exception& e) {
    std::fprintf(stderr, "asset-viewer: %s\n", e.what());
    result = 1;
  }
  // This is reached after a failure too, since the exception ends above.
  engine::Display::Close();
  return result;
}
