#include "engine/platform/files/ArchiveCache.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/Background.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"

#include <fmt/format.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <stdexcept>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

constexpr std::int64_t kDay = 86400;
constexpr std::string_view kPart = ".part";

// Returns the archive's file name without its extension, from the end of its address.
std::string NameIn(std::string_view address) {
  address = address.substr(0, address.find_first_of("?#"));
  std::string_view name = address.substr(address.rfind('/') + 1);
  return std::string(name.substr(0, name.rfind('.')));
}

void Touch(const std::string& path) {
  timespec now[2] = {{.tv_sec = Clock::UtcNow().ToUnixSeconds(), .tv_nsec = 0}, {}};
  now[1] = now[0];
  ::utimensat(AT_FDCWD, path.c_str(), now, 0);
}

// Removes archives that were not used for `expiry` seconds, and partial downloads that were not continued for a day.
void RemoveExpired(const std::string& folder, std::int64_t expiry) {
  for (const std::string& name : Files::List(folder)) {
    std::string path = folder + "/" + name;
    struct stat about{};
    if (::stat(path.c_str(), &about) != 0) continue;
    // The time of a partial file is set by the system; that of a whole one is its last use by the game's clock.
    bool isPart = name.ends_with(kPart);
    std::int64_t now = isPart ? std::time(nullptr) : Clock::UtcNow().ToUnixSeconds();
    if (now - about.st_mtime > (isPart ? kDay : expiry)) Files::Remove(path);
  }
}

// Removes a file where a folder should be, or a folder where a file should be. Otherwise the archive could never be
// stored.
void RemoveStray(const std::filesystem::path& path, std::filesystem::file_type wanted) {
  std::error_code error;
  std::filesystem::file_status there = std::filesystem::status(path, error);
  if (std::filesystem::exists(there) && there.type() != wanted) Files::Remove(path);
}

// The right to write one partial file. If another process or another download is writing it, this claims a file with
// another name.
class Claim {
 public:
  explicit Claim(const std::string& path) : path_(path) {
    while (true) {
      Release();
      file_ = ::open(path_.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
      if (file_ < 0) throw std::runtime_error(fmt::format("Cannot write {}: {}", path_, std::strerror(errno)));
      // Any other error means that this file system has no locks. Then the file is used without one.
      if (::flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        static std::atomic<int> last = 0;
        std::string_view stem = std::string_view(path).substr(0, path.size() - kPart.size());
        path_ = fmt::format("{}.{}.{}{}", stem, ::getpid(), ++last, kPart);
      } else if (IsStillThere()) {
        return;
      }
    }
  }
  ~Claim() { Release(); }
  Claim(const Claim&) = delete;

  const std::string& Path() const { return path_; }
  void Flush() const { ::fsync(file_); }

 private:
  // Returns false if the last owner renamed the file to its final name just before giving up the claim.
  bool IsStillThere() const {
    struct stat ours{}, there{};
    return ::fstat(file_, &ours) == 0 && ::stat(path_.c_str(), &there) == 0 && ours.st_ino == there.st_ino;
  }
  void Release() {
    if (file_ >= 0) ::close(file_);
    file_ = -1;
  }

  std::string path_;
  int file_ = -1;
};

}  // namespace

struct ArchiveCache::State {
  std::string Folder;
  std::atomic<std::int64_t> Expiry = 150 * kDay;
  std::atomic<bool> Ready = false;

  // Returns the path at which a version is or would be stored. Throws if the name or the hash is not valid.
  std::string PathOf(const std::string& name, const std::string& hash) const {
    auto bytes = Hash::FromHex(hash);
    if (!bytes || bytes->size() != 16) throw std::runtime_error(fmt::format("\"{}\" is no hash of an archive.", hash));
    return Files::Join(Files::Join(Folder, name), Hash::ToHex(*bytes));
  }
};

namespace {

// Loads one archive: from the cache, or else from the server into the cache.
class Loading : public std::enable_shared_from_this<Loading> {
 public:
  std::string Address, Path;
  std::string Hash;
  std::uint32_t Crc = 0;
  std::int64_t Size = 0;
  double TimeOut = 0;
  std::function<void(ArchiveCache::Answer)> Done;
  Transfer Way;

  void Begin() {
    InBackground(&Loading::Look, [this] { answer_.Opened ? End() : Download(); });
  }
  void Refuse(const std::string& error) {
    answer_.Error = error;
    MainThread::Post([self = shared_from_this()] {
      if (!self->Way.Shared()->Cancelled) self->End();
    });
  }

 private:
  // Runs `step` on another thread, then `next`. This object stays alive meanwhile; an exception in `step` ends the
  // loading.
  void InBackground(void (Loading::*step)(), std::function<void()> next) {
    auto self = shared_from_this();
    Background::Run(
        [self, step] {
          if (!self->Way.Shared()->Cancelled) (self.get()->*step)();
        },
        [self, next = std::move(next)](std::exception_ptr thrown) {
          if (self->Way.Shared()->Cancelled) return;
          if (!thrown) return next();
          try {
            std::rethrow_exception(thrown);
          } catch (const std::exception& e) {
            self->answer_ = {.Opened = nullptr, .Error = e.what()};
          }
          self->End();
        });
  }

  void Look() {
    if (OpenCached()) return;
    std::filesystem::path folder = std::filesystem::path(Path).parent_path();
    RemoveStray(folder.parent_path(), std::filesystem::file_type::directory);
    RemoveStray(folder, std::filesystem::file_type::directory);
    RemoveStray(Path + std::string(kPart), std::filesystem::file_type::regular);
    Files::MakeFolder(folder);
    claim_ = std::make_unique<Claim>(Path + std::string(kPart));
    // Another process may have finished the download meanwhile.
    OpenCached();
  }

  bool OpenCached() {
    if (!Files::Exists(Path)) return false;
    try {
      Open(Path);
    } catch (const std::exception& e) {
      LogWarning("[ArchiveCache] {} It is fetched again.", e.what());
      Files::Remove(Path);
      return false;
    }
    Touch(Path);
    return true;
  }

  void Open(const std::string& path) {
    auto archive = Archive::Open(path);
    ArchiveVersion version = archive->Version();
    if (version.Hash != Hash) throw std::runtime_error(fmt::format("{} has another hash than {}.", Address, Hash));
    if (Crc != 0 && version.Crc != Crc) throw std::runtime_error(Address + " has another checksum than it should.");
    answer_.Opened = std::move(archive);
    Way.Shared()->Received = Way.Shared()->Total = version.Size;
  }

  void Download() {
    if (Address.find("://") == std::string::npos) return InBackground(&Loading::Copy, [this] { End(); });
    HttpRequest request;
    request.Url = Address;
    request.TimeOut = TimeOut;
    request.File = claim_->Path();
    request.Resume = true;
    if (Size > 0) request.MaxFileLength = Size;
    auto receive = [self = shared_from_this()](HttpAnswer answer) { self->Receive(std::move(answer)); };
    Http::Send(std::move(request), receive, Way);
  }

  void Copy() {
    std::filesystem::copy_file(Address, claim_->Path(), std::filesystem::copy_options::overwrite_existing);
    Keep();
  }

  void Receive(HttpAnswer answer) {
    // The server has no more bytes to send: the partial file is either complete or of another archive.
    constexpr int kNothingLeft = 416;
    answer_.Status = answer.Status;
    if (!answer.Error.empty()) {
      answer_.Error = answer.Error;
    } else if (answer.Status >= 400 && answer.Status != kNothingLeft) {
      answer_.Error = fmt::format("The server answers with status {}.", answer.Status);
    } else {
      wasResumed_ = answer.Status != 200;
      return InBackground(&Loading::Keep, [this] { answer_.Opened ? End() : Download(); });
    }
    End();
  }

  void Keep() {
    try {
      Open(claim_->Path());
    } catch (const std::exception&) {
      Files::Remove(claim_->Path());
      if (!wasResumed_ || wasRepeated_) throw;
      // The partial file may have been of another archive, so the archive is downloaded again from the start.
      wasRepeated_ = true;
      claim_ = std::make_unique<Claim>(Path + std::string(kPart));
      return;
    }
    claim_->Flush();
    Touch(claim_->Path());
    if (std::rename(claim_->Path().c_str(), Path.c_str()) != 0) {
      throw std::runtime_error(fmt::format("Cannot write {}: {}", Path, std::strerror(errno)));
    }
  }

  void End() {
    claim_ = nullptr;
    auto done = std::move(Done);
    if (done) done(std::move(answer_));
  }

  ArchiveCache::Answer answer_;
  std::unique_ptr<Claim> claim_;
  bool wasResumed_ = false;
  bool wasRepeated_ = false;
};

}  // namespace

ArchiveCache& ArchiveCache::Instance() {
  static ArchiveCache instance(Files::CacheFolder() + "/archives");
  return instance;
}

ArchiveCache::ArchiveCache(std::string folder) : state_(std::make_shared<State>()) {
  state_->Folder = std::move(folder);
  Background::Run([state = state_] {
    try {
      RemoveExpired(state->Folder, state->Expiry);
    } catch (...) {
      LogException("ArchiveCache");
    }
    state->Ready = true;
  });
}

bool ArchiveCache::IsReady() const { return state_->Ready; }

bool ArchiveCache::IsCached(const std::string& address, const std::string& hash) const {
  try {
    return Files::Exists(state_->PathOf(NameIn(address), hash));
  } catch (const std::runtime_error&) {
    return false;
  }
}

Transfer ArchiveCache::Load(const std::string& address, const std::string& hash, std::uint32_t crc, double timeOut,
                            std::function<void(Answer)> done, std::int64_t size) {
  auto loading = std::make_shared<Loading>();
  Transfer way = loading->Way;
  loading->Address = address;
  loading->Crc = crc;
  loading->Size = size;
  loading->TimeOut = timeOut;
  loading->Done = std::move(done);
  try {
    loading->Path = state_->PathOf(NameIn(address), hash);
    loading->Hash = loading->Path.substr(loading->Path.rfind('/') + 1);
    loading->Begin();
  } catch (const std::runtime_error& e) {
    loading->Refuse(e.what());
  }
  return way;
}

void ArchiveCache::MarkAsUsed(const std::string& address, const std::string& hash) {
  if (IsCached(address, hash)) Touch(state_->PathOf(NameIn(address), hash));
}

void ArchiveCache::RemoveOtherVersions(const std::string& name, const std::string& hash) {
  std::string kept = state_->PathOf(name, hash);
  std::string folder = kept.substr(0, kept.rfind('/'));
  try {
    for (const std::string& file : Files::List(folder)) {
      std::string path = folder + "/" + file;
      if (!path.starts_with(kept)) Files::Remove(path);
    }
  } catch (const std::runtime_error& e) {
    LogWarning("[ArchiveCache] {}", e.what());  // not thrown, because what stays only takes up room
  }
}

void ArchiveCache::SetExpiry(std::int64_t seconds) {
  state_->Expiry = seconds;
  Background::Run([state = state_] { RemoveExpired(state->Folder, state->Expiry); });
}

void ArchiveCache::Clear() { Files::Remove(state_->Folder); }

}  // namespace engine
