#pragma once

#include "engine/platform/net/Http.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine {

class Archive;

// Downloaded archives on this device. An archive is known by the file name at the end of its address and by its hash,
// so that what has not changed is not fetched again from another mirror. Several processes may share the folder.
class ArchiveCache {
 public:
  struct Answer {
    // Empty when it failed.
    std::shared_ptr<const Archive> Opened;
    // Why it failed: without a status the connection or the archive itself, else the server.
    std::string Error;
    int Status = 0;
  };

  // The application's own, in its cache folder.
  static ArchiveCache& Instance();

  explicit ArchiveCache(std::string folder);

  // False at first, while what has expired is cleared away.
  bool IsReady() const;
  bool IsCached(const std::string& address, const std::string& hash) const;

  // Opens the archive, downloaded before if need be, and tells so on the main thread. Its bytes are held against the
  // hash each time, and against the checksum unless that is 0. A broken download goes on where it stopped. The address
  // may also be a path on this device; then the file is copied. No more than the size is fetched, where it is known.
  Transfer Load(const std::string& address, const std::string& hash, std::uint32_t crc, double timeOut,
                std::function<void(Answer)> done, std::int64_t size = 0);

  // Loading counts as use too.
  void MarkAsUsed(const std::string& address, const std::string& hash);
  // Removes all versions but this one. The name is the archive's file name without its extension.
  void RemoveOtherVersions(const std::string& name, const std::string& hash);
  // Archives that nobody has used for so many seconds are removed, now and when the next cache is made. 150 days at
  // first.
  void SetExpiry(std::int64_t seconds);
  // Removes them all. Open archives stay open.
  void Clear();

 private:
  struct State;
  std::shared_ptr<State> state_;
};

}  // namespace engine
