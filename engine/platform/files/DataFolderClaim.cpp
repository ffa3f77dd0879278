#include "engine/platform/files/DataFolderClaim.h"

#include <cerrno>
#include <filesystem>
#include <stdexcept>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

// What a client leaves behind that is killed while it saves.
static void RemoveDrafts(const std::string& folder) {
  namespace fs = std::filesystem;
  std::error_code unimportant;
  for (const char* part : {"", "/sandbox"}) {
    for (const auto& file : fs::directory_iterator(folder + part, unimportant)) {
      if (file.path().extension() == ".new") fs::remove(file.path(), unimportant);
    }
  }
}

DataFolderClaim::DataFolderClaim(const std::string& folder) {
  std::error_code toldWhenSaving;
  std::filesystem::create_directories(folder, toldWhenSaving);
  folder_ = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder_ < 0) return;
  if (::flock(folder_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    ::close(folder_);
    throw std::runtime_error("The game is running already, with its data in " + folder + ".");
  }
  // A folder for everybody, such as /tmp, stays one.
  struct stat about{};
  if (::fstat(folder_, &about) != 0 || about.st_mode & S_ISVTX) return;
  ::fchmod(folder_, about.st_mode & S_IRWXU);
  RemoveDrafts(folder);
}

DataFolderClaim::~DataFolderClaim() {
  if (folder_ >= 0) ::close(folder_);
}

}  // namespace engine
