#include "engine/platform/device/Native.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"

#include <fmt/format.h>

#include <cstdlib>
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

std::string PicturesFolder() {
  if (!nativePretence.Folder.empty()) return nativePretence.Folder;
  // Without a window nobody sits there whose folder it would be.
  const char* home = Window::IsOpen() ? std::getenv("HOME") : nullptr;
  const char* chosen = home ? std::getenv("XDG_PICTURES_DIR") : nullptr;
  return chosen ? chosen : (home ? home : Files::DataFolder()) + "/Pictures";
}

bool HasStoragePermission() { return nativePretence.HasPermission; }
void RequestStoragePermission() {}

std::string StorePicture(std::string_view png) {
  std::string path;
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

std::string TextToPaste() { return Window::IsOpen() ? Window::GetClipboard() : lastNativeText; }

void GetPhoto(PhotoSource source, const std::string& path, PhotoAnswer answer) {
  MainThread::Post([=] {
    if (nativePretence.Photo.empty()) return answer(false, source == PhotoSource::Camera ? "No camera" : "No album");
    Files::Write(path, nativePretence.Photo);
    answer(true, path);
  });
}

void Pretend(Pretence pretence) { nativePretence = std::move(pretence); }
const std::string& LastText() { return lastNativeText; }

}  // namespace engine::Native
