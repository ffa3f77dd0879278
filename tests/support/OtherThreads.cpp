#include "tests/support/OtherThreads.h"

#include "engine/platform/threads/MainThread.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <span>
#include <string>
#include <thread>

#include <dirent.h>
#include <fcntl.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace {

std::string_view Read(int threads, const std::string& path, std::span<char> bytes) {
  int file = ::openat(threads, path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return {};  // the thread has just ended
  ssize_t length = ::read(file, bytes.data(), bytes.size());
  ::close(file);
  return {bytes.data(), static_cast<std::size_t>(std::max<ssize_t>(length, 0))};
}

// The library of the web's requests goes to sleep for a millisecond in the middle of its work.
bool IsOnlyDozing(std::string_view call) {
  constexpr long kMoment = 50;
  long number = 0, milliseconds = 0;
  bool isKnown = std::sscanf(std::string(call).c_str(), "%ld %*x %*x %lx", &number, &milliseconds) == 2;
  return isKnown && number == SYS_poll && static_cast<int>(milliseconds) >= 0 && milliseconds < kMoment;
}

// How often each of the other threads has left the processor; nothing while one of them is awake.
std::optional<std::string> SleepingThreads() {
  static DIR* const threads = ::opendir("/proc/self/task");
  ::rewinddir(threads);
  std::string all;
  while (const dirent* thread = ::readdir(threads)) {
    int id = std::atoi(thread->d_name);
    if (id == 0 || id == ::gettid()) continue;
    char bytes[8192], call[256];
    std::string folder = thread->d_name;
    std::string_view status = Read(::dirfd(threads), folder + "/status", bytes);
    if (status.find("State:\tS") == status.npos) return std::nullopt;
    if (IsOnlyDozing(Read(::dirfd(threads), folder + "/syscall", call))) return std::nullopt;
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

void FinishWithOtherThreads() {
  do {
    WaitForOtherThreads();
  } while (engine::MainThread::WaitAndRunPosted(0));
}
