/*
 * Finds the application's three folders and reads, replaces, lists and removes files through POSIX
 * calls. A folder is worked out when it is first asked for and then kept in one locked object, so
 * a value from SetFolders() takes precedence over the environment. Write() makes the folder, fills
 * a draft beside the target and renames it, while Overwrite() gives up that protection to reuse
 * the file's own space. Fail() turns the errno value of a failed call into an exception.
 */
#include "engine/platform/files/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <stdexcept>
#include <utility>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine::Files {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view kApplication = "/kivra";

struct Folders {
  std::mutex Lock;
  std::string Data, Cache, Assets;
};

// The object is never deleted, so that code which runs while the program exits can still ask for a
// folder.
Folders& TheFolders() {
  static Folders& folders = *new Folders;
  return folders;
}

std::string Variable(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// Returns the game's folder below the one that `variable` names, or else below `usual` in the home folder.
std::string UserFolder(const char* variable, const char* usual) {
  // With XDG_DATA_HOME unset or empty and HOME=/home/u, DataFolder() gets
  // /home/u/.local/share/kivra. Without HOME, the system's temporary folder takes its place.
  std::string folder = Variable(variable);
  if (folder.empty()) {
    std::string home = Variable("HOME");
    folder = (home.empty() ? fs::temp_directory_path().string() : home) + usual;
  }
  return folder + std::string(kApplication);
}

std::string AssetsBesideProgram() {
  std::error_code error;
  // For a program /opt/game/bin/run, /opt/game/assets is taken only if /opt/game/bin/assets is no
  // folder. If neither exists, the path beside the program is returned without an error.
  fs::path program = fs::read_symlink("/proc/self/exe", error).parent_path();
  if (!fs::is_directory(program / "assets", error) && fs::is_directory(program.parent_path() / "assets", error)) {
    program = program.parent_path();
  }
  return (program / "assets").string();
}

[[noreturn]] void Fail(const char* what, const std::string& path, int reason) {
  throw std::runtime_error(fmt::format("Cannot {} {}: {}", what, path, std::strerror(reason)));
}

// An open file. If Close() fails, some bytes may not have been written.
class Descriptor {
 public:
  explicit Descriptor(int number) : number_(number) {}
  ~Descriptor() {
    if (number_ >= 0) ::close(number_);
  }
  Descriptor(const Descriptor&) = delete;
  operator int() const { return number_; }
  // Gives up the number along with the call, so that the destructor cannot close it again after
  // another thread has been given the same number.
  int Close() { return ::close(std::exchange(number_, -1)); }

 private:
  int number_;
};

// write() may take only a part, such as 4096 of 10000 bytes; the remaining 5904 are then offered
// again. On false, errno holds the reason.
bool WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    ssize_t written = ::write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) return false;
    bytes.remove_prefix(static_cast<std::size_t>(written));
  }
  return true;
}

}  // namespace

std::string DataFolder() {
  Folders& folders = TheFolders();
  std::lock_guard guard(folders.Lock);
  if (folders.Data.empty()) folders.Data = Variable("KIVRA_DATA");
  if (folders.Data.empty()) folders.Data = UserFolder("XDG_DATA_HOME", "/.local/share");
  return folders.Data;
}

std::string CacheFolder() {
  Folders& folders = TheFolders();
  std::lock_guard guard(folders.Lock);
  if (folders.Cache.empty()) folders.Cache = Variable("KIVRA_CACHE");
  if (folders.Cache.empty()) folders.Cache = UserFolder("XDG_CACHE_HOME", "/.cache");
  return folders.Cache;
}

std::string AssetFolder() {
  Folders& folders = TheFolders();
  std::lock_guard guard(folders.Lock);
  if (folders.Assets.empty()) folders.Assets = Variable("KIVRA_ASSETS");
  if (folders.Assets.empty()) folders.Assets = AssetsBesideProgram();
  return folders.Assets;
}

void SetFolders(const std::string& data, const std::string& cache, const std::string& assets) {
  Folders& folders = TheFolders();
  std::lock_guard guard(folders.Lock);
  if (!data.empty()) folders.Data = data;
  if (!cache.empty()) folders.Cache = cache;
  if (!assets.empty()) folders.Assets = assets;
}

std::optional<std::string> Read(const std::string& path) {
  Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
  if (file < 0) {
    if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
    Fail("read", path, errno);
  }
  struct stat about{};
  if (::fstat(file, &about) != 0) Fail("read", path, errno);
  // The size is a first guess only: it is 0 for some files, and the file may grow.
  std::string bytes(static_cast<std::size_t>(std::max<off_t>(about.st_size, 0)) + 1, '\0');
  std::size_t length = 0;
  while (true) {
    // Thanks to the one spare byte, a file of 100 bytes fills 100 of 101, and the next read()
    // returns 0 without the buffer growing. If the reported size is 0, the buffer grows from 1 to
    // 4098 bytes.
    if (length == bytes.size()) bytes.resize(bytes.size() * 2 + 4096);
    ssize_t count = ::read(file, bytes.data() + length, bytes.size() - length);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) Fail("read", path, errno);
    if (count == 0) break;
    length += static_cast<std::size_t>(count);
  }
  bytes.resize(length);
  return bytes;
}

void Write(const std::string& path, std::string_view bytes, bool isPrivate) {
  static std::atomic<int> last = 0;
  std::string folder = fs::path(path).parent_path().string();
  if (folder.empty()) folder = ".";
  MakeFolder(folder);

  // Writes to another name in the same folder, and renames the file when all bytes have reached the device.
  std::string draft = fmt::format("{}.{}.{}.new", path, ::getpid(), ++last);
  // The process id and the counter keep processes and threads from sharing a draft, and O_EXCL
  // refuses one that exists. RemoveDrafts() finds those left by a killed client by their ending
  // .new.
  Descriptor file(::open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, isPrivate ? 0600 : 0644));
  if (file < 0) Fail("write", draft, errno);
  // The order counts: with the rename last, the path never names a file whose bytes are still on
  // their way to the device. A step that fails skips the rest, and its errno is kept because
  // unlink() may change it.
  if (!WriteAll(file, bytes) || ::fsync(file) != 0 || file.Close() != 0 || ::rename(draft.c_str(), path.c_str()) != 0) {
    int reason = errno;
    ::unlink(draft.c_str());
    Fail("write", path, reason);
  }
  // Without this, the new name may be lost when the power fails. Some file systems refuse this call and do not need it.
  Descriptor above(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  if (above >= 0) ::fsync(above);
}

void Overwrite(const std::string& path, std::string_view bytes) {
  // Without O_TRUNC the old bytes are written over where they are, so a shorter text would leave
  // the old end in place. Without O_CREAT a missing file is an error.
  Descriptor file(::open(path.c_str(), O_WRONLY | O_CLOEXEC));
  if (file < 0 || !WriteAll(file, bytes) || ::fsync(file) != 0 || file.Close() != 0) Fail("write over", path, errno);
}

bool Exists(const std::string& path) {
  std::error_code error;
  return fs::exists(path, error);
}

bool Remove(const std::string& path) {
  std::error_code error;
  std::uintmax_t count = fs::remove_all(path, error);
  if (error) Fail("remove", path, error.value());
  return count > 0;
}

std::string NameForDamaged(const std::string& path) {
  std::string name = path + ".damaged";
  for (int number = 2; Exists(name); number++) name = fmt::format("{}.damaged{}", path, number);
  return name;
}

void MakeFolder(const std::string& path) {
  std::error_code error;
  fs::create_directories(path, error);
  if (error) Fail("make the folder", path, error.value());
}

std::vector<std::string> List(const std::string& folder) {
  std::vector<std::string> found;
  std::error_code error;
  fs::recursive_directory_iterator files(folder, error), end;
  if (error == std::errc::no_such_file_or_directory || error == std::errc::not_a_directory) return found;
  for (; !error && files != end; files.increment(error)) {
    // Separate from `error`, so that a file that vanishes meanwhile is left out instead of ending
    // the whole listing.
    std::error_code gone;
    if (files->is_regular_file(gone)) found.push_back(files->path().lexically_relative(folder).generic_string());
  }
  if (error) Fail("list", folder, error.value());
  std::sort(found.begin(), found.end());
  return found;
}

// Only a dot in the last part of the path counts: "a.b/c" stays whole, and "x.tar.gz" becomes
// "x.tar".
std::string_view WithoutExtension(std::string_view path) {
  auto dot = path.rfind('.');
  return dot == path.npos || path.find('/', dot) != path.npos ? path : path.substr(0, dot);
}

std::string Join(const std::string& folder, std::string_view name) {
  bool leaves = name.empty() || name.front() == '/' || name.find('\0') != name.npos || name.find('\\') != name.npos;
  // Compares whole parts between slashes: "maps/../x" is refused for its second part, while "a..b"
  // passes.
  for (std::size_t start = 0; !leaves && start <= name.size();) {
    std::size_t end = std::min(name.find('/', start), name.size());
    leaves = name.substr(start, end - start) == "..";
    start = end + 1;
  }
  if (leaves) throw std::runtime_error(fmt::format("\"{}\" names no file in {}", name, folder));
  return folder + "/" + std::string(name);
}

}  // namespace engine::Files
