#include "tests/support/OtherThreads.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <optional>
#include <string>
#include <thread>

#include <dirent.h>
#include <fcntl.h>
#include <unistd.h>

namespace {

// How often each of the other threads has left the processor; nothing while one of them is awake.
std::optional<std::string> SleepingThreads() {
  static DIR* const threads = ::opendir("/proc/self/task");
  ::rewinddir(threads);
  std::string all;
  while (const dirent* thread = ::readdir(threads)) {
    int id = std::atoi(thread->d_name);
    if (id == 0 || id == ::gettid()) continue;
    int file = ::openat(::dirfd(threads), (std::string(thread->d_name) + "/status").c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;  // it has just ended
    char bytes[8192];
    ssize_t length = ::read(file, bytes, sizeof bytes);
    ::close(file);
    std::string_view status(bytes, length > 0 ? length : 0);
    if (status.find("State:\tS") == status.npos) return std::nullopt;
    all += status.substr(status.rfind("\nvoluntary_ctxt_switches"));
  }
  return all;
}

}  // namespace

void WaitForOtherThreads() {
  using namespace std::chrono_literals;
  // One look is not enough: a thread may wake one that was already looked at, and fall asleep before its own turn.
  static std::optional<std::string> before;
  auto end = std::chrono::steady_clock::now() + 120s;
  while (std::chrono::steady_clock::now() < end) {
    std::optional<std::string> now = SleepingThreads();
    if (now && now == before) return;
    if (!now) std::this_thread::sleep_for(50us);
    before = std::move(now);
  }
  ADD_FAILURE() << "Another thread works without end";
}
