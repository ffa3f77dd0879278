#include "engine/platform/files/DataFolderClaim.h"

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <stdexcept>
#include <thread>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

// Removes the unfinished files of a client that was killed while it saved.
static void RemoveDrafts(const std::string& folder) {
  namespace fs = std::filesystem;
  std::error_code unimportant;
  for (const char* part : {"", "/sandbox"}) {
    for (const auto& file : fs::directory_iterator(folder + part, unimportant)) {
      if (file.path().extension() == ".new") fs::remove(file.path(), unimportant);
    }
  }
}

// Locks the folder. A client that runs has an exclusive lock, a client that is ending a shared one. Waits up to 15
// seconds for the latter, and returns false if the folder stays locked.
static bool Take(int folder) {
  using namespace std::chrono_literals;
  auto isRefused = [&](int way) { return ::flock(folder, way | LOCK_NB) != 0 && errno == EWOULDBLOCK; };
  for (auto end = std::chrono::steady_clock::now() + 15s; isRefused(LOCK_EX); std::this_thread::sleep_for(20ms)) {
    if (isRefused(LOCK_SH) || std::chrono::steady_clock::now() > end) return false;
    ::flock(folder, LOCK_UN);
  }
  return true;
}

DataFolderClaim::DataFolderClaim(const std::string& folder) {
  std::error_code toldWhenSaving;
  std::filesystem::create_directories(folder, toldWhenSaving);
  folder_ = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder_ < 0) return;
  if (!Take(folder_)) {
    ::close(folder_);
    throw std::runtime_error("The game is running already, with its data in " + folder + ".");
  }
  // Folders for all users, such as /tmp, keep their access rights.
  struct stat about{};
  if (::fstat(folder_, &about) != 0 || about.st_mode & S_ISVTX) return;
  ::fchmod(folder_, about.st_mode & S_IRWXU);
  RemoveDrafts(folder);
}

DataFolderClaim::~DataFolderClaim() {
  if (folder_ >= 0) ::close(folder_);
}

void DataFolderClaim::BeginToLeave() const {
  if (folder_ >= 0) ::flock(folder_, LOCK_SH | LOCK_NB);
}

}  // namespace engine
