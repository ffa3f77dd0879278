#pragma once

#include "engine/platform/net/Http.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine {

class Archive;

// Downloaded archives on this device. An archive is identified by the file name at the end of its address and by its
// hash, so that an unchanged archive is not downloaded again from another mirror. Several processes may share the
// folder.
class ArchiveCache {
 public:
  struct Answer {
    // nullptr if loading has failed.
    std::shared_ptr<const Archive> Opened;
    // Why loading has failed. `Status` is the server's HTTP status, or 0 if the connection or the archive itself was
    // the cause.
    std::string Error;
    int Status = 0;
  };

  // The application's own cache, in its cache folder.
  static ArchiveCache& Instance();

  explicit ArchiveCache(std::string folder);

  // IsReady() returns false at first, while expired archives are being removed.
  bool IsReady() const;
  bool IsCached(const std::string& address, const std::string& hash) const;

  // Opens the archive, after downloading it if it is not cached, and calls `done` on the main thread. The archive is
  // compared with the hash each time, and with `crc` unless that is 0. An interrupted download goes on where it
  // stopped. `address` may also be a path on this device; then the file is copied. If `size` is known (not 0), no more
  // bytes than that are downloaded.
  Transfer Load(const std::string& address, const std::string& hash, std::uint32_t crc, double timeOut,
                std::function<void(Answer)> done, std::int64_t size = 0);

  // Notes that the archive is in use, so that it does not expire. Load() does so, too.
  void MarkAsUsed(const std::string& address, const std::string& hash);
  // Removes all versions of an archive but the one with this hash. Stops without an error at one that cannot be
  // removed. `name` is the archive's file name without its extension.
  void RemoveOtherVersions(const std::string& name, const std::string& hash);
  // Removes archives that were not used for this time. When a cache is created, it removes those not used for 150 days.
  void SetExpiry(std::int64_t seconds);
  // Removes all archives. Those that are open can still be read.
  void Clear();

 private:
  struct State;
  std::shared_ptr<State> state_;
};

}  // namespace engine
