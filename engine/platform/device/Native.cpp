/*
 * Plays the part of a phone's system on a computer: pictures become files, sharing goes through
 * the clipboard, and photos and the permission come from the Pretence that was set last. Text that
 * is copied or shared is also kept in lastNativeText, so that it can be pasted without a window.
 * StorePicture() writes to PicturesFolder(), which prefers the pretended folder, then the user's
 * own, and uses the data folder if no window is open.
 */
#include "engine/platform/device/Native.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"

#include <fmt/format.h>

#include <cstdlib>
#include <fstream>
#include <stdexcept>

namespace engine::Native {

static Pretence nativePretence;
static std::string lastNativeText;

System GetSystem() { return nativePretence.Kind; }

std::string ExternalStorageFolder() {
  if (nativePretence.Folder.empty()) throw std::runtime_error("This device has no external storage");
  return nativePretence.Folder;
}

std::string ApplicationDataFolder() { return Files::DataFolder(); }

// Returns the picture folder that the user has chosen on the desktop, or an empty string. It is stored as
// XDG_PICTURES_DIR="$HOME/Bilder", with a backslash before special characters.
static std::string ChosenPicturesFolder(const std::string& home) {
  constexpr std::string_view kHome = "$HOME";
  const char* settings = std::getenv("XDG_CONFIG_HOME");
  // A file that cannot be read counts as missing.
  std::ifstream lines((settings && *settings ? settings : home + "/.config") + "/user-dirs.dirs");
  std::string chosen;
  for (std::string line; std::getline(lines, line);) {
    std::size_t quote = line.find('"');
    // Without a quote, this is the whole line, which the check below rejects. A line that starts
    // with # fails there, too, because the # stays in the name.
    std::string name = line.substr(0, quote);
    std::erase_if(name, [](char c) { return c == ' ' || c == '\t'; });
    if (quote == std::string::npos || name != "XDG_PICTURES_DIR=") continue;
    std::string_view rest = std::string_view(line).substr(quote + 1);
    std::string folder;
    // If the home folder is /home/u, "$HOME/Bilder" becomes /home/u/Bilder.
    if (rest.starts_with(kHome)) {
      folder = home;
      rest.remove_prefix(kHome.size());
    }
    for (std::size_t i = 0; i < rest.size() && rest[i] != '"'; i++) {
      // Skips the backslash and takes the next character as it is, so an escaped quote does not
      // end the folder.
      if (rest[i] == '\\' && i + 1 < rest.size()) i++;
      folder += rest[i];
    }
    // A relative folder is ignored. If several lines fit, the last one counts.
    if (folder.starts_with('/')) chosen = folder;
  }
  while (chosen.ends_with('/')) chosen.pop_back();
  return chosen;
}

std::string PicturesFolder() {
  if (!nativePretence.Folder.empty()) return nativePretence.Folder;
  // Without a window, no player sits at this computer, so pictures do not go to the user's own folder.
  const char* home = Window::IsOpen() ? std::getenv("HOME") : nullptr;
  if (!home) return Files::DataFolder() + "/Pictures";
  const char* wanted = std::getenv("XDG_PICTURES_DIR");
  // If the variable is set but empty, the settings file is not read, and the folder is "Pictures"
  // in the home folder.
  std::string chosen = wanted ? wanted : ChosenPicturesFolder(home);
  return chosen.empty() ? home + std::string("/Pictures") : chosen;
}

bool HasStoragePermission() { return nativePretence.HasPermission; }
void RequestStoragePermission() {}

std::string StorePicture(std::string_view png) {
  std::string path;
  // The empty path lets the first round run. If the name with stamp 500 is taken, the next round
  // tries 501, and so on until a name is free.
  for (auto stamp = Clock::LocalNow().Ticks; path.empty() || Files::Exists(path); stamp++) {
    path = fmt::format("{}/Screenshot_{}.png", PicturesFolder(), stamp);
  }
  Files::Write(path, png);
  return path;
}

void TransferToCameraRoll(const std::string& path) { Log("To the camera roll: {}", path); }
void SharePhoto(const std::string& path, const std::string& message) { CopyToClipboard(message + "\n" + path); }
void ShareText(const std::string& message) { CopyToClipboard(message); }

void CopyToClipboard(const std::string& text) {
  lastNativeText = text;
  Window::SetClipboard(text);
}

// With a window, the clipboard is asked, because another program may have changed it since the
// last copy.
std::string TextToPaste() { return Window::IsOpen() ? Window::GetClipboard() : lastNativeText; }

void GetPhoto(PhotoSource source, const std::string& path, PhotoAnswer answer) {
  // Copies the path and the answer, which the caller may have destroyed by then. The pretence is
  // read only when this runs, so a Pretend() in between counts.
  MainThread::Post([=] {
    if (nativePretence.Photo.empty()) return answer(false, source == PhotoSource::Camera ? "No camera" : "No album");
    Files::Write(path, nativePretence.Photo);
    answer(true, path);
  });
}

void Pretend(Pretence pretence) { nativePretence = std::move(pretence); }
const std::string& LastText() { return lastNativeText; }

}  // namespace engine::Native
