/*
 * Builds names for picture files and prepares the folder in external storage. Neither function
 * keeps any state.
 */
#include "game/services/native/PictureFiles.h"

#include "engine/platform/device/Native.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/time/Clock.h"
#include "game/services/log/EventLogManager.h"

#include <fmt/format.h>

// The ticks since 1601 in local time tell the names apart: the prefix "Screenshot" gives
// "Screenshot_<ticks>.png".
std::string PictureFiles::NewName(std::string_view prefix) {
  return fmt::format("{}_{}.png", prefix, (engine::Clock::LocalNow() - engine::DateTime(1601, 1, 1)).Ticks);
}

std::string PictureFiles::MakeExternalFolder(std::string_view origin) {
  std::string folder;
  try {
    // The path is set before the folder is made, so it is still returned if MakeFolder throws.
    folder = engine::Native::ExternalStorageFolder() + "/Fenmarch";
    engine::Files::MakeFolder(folder);
  } catch (const std::exception& failure) {
    EventLogManager::Instance().OnDotNetException(failure, origin);
  }
  return folder;
}
