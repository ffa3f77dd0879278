#include "tests/support/OtherThreads.h"

#include "engine/platform/threads/MainThread.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <thread>

#include <dirent.h>
#include <fcntl.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace {

int Open(const std::string& path) { return ::open(("/proc/self/task/" + path).c_str(), O_RDONLY | O_CLOEXEC); }

std::string_view ReadFromStart(int file, std::span<char> bytes) {
  ssize_t length = ::pread(file, bytes.data(), bytes.size(), 0);
  return {bytes.data(), static_cast<std::size_t>(std::max<ssize_t>(length, 0))};
}

// The system's files about one thread. They stay open because they are read in each frame, and opening a file takes
// longer than reading it.
struct ThreadFiles {
  explicit ThreadFiles(const std::string& thread) : call(Open(thread + "/syscall")), state(Open(thread + "/stat")) {}
  ~ThreadFiles() {
    ::close(call);
    ::close(state);
  }

  int call, state;
  long lastLook = 0;
};

// Returns whether a thread waits until another one wakes it. `call` names the system call that it waits in, as "7
// 0x7f2cdf73ceb0 0x1 0xffffffff", or is "running". In `stateFile` the state stands behind the thread's name, as in
// "4711 (worker) S 4700".
bool IsAsleep(std::string_view call, int stateFile) {
  constexpr long kMoment = 50;
  long number = 0, milliseconds = 0;
  int known = std::sscanf(std::string(call).c_str(), "%ld %*x %*x %lx", &number, &milliseconds);
  if (known < 1) return false;
  // The library for web requests sleeps for a millisecond in the middle of its work, so a short poll does not count as
  // sleep.
  if (number == SYS_poll && static_cast<int>(milliseconds) >= 0 && milliseconds < kMoment) return false;
  // A thread in a system call may also be waiting for the disk, or have just been woken. Only the state "S" is sleep.
  char bytes[1024];
  std::string_view state = ReadFromStart(stateFile, bytes);
  return state.substr(state.rfind(')') + 1).starts_with(" S");
}

// Returns how often all other threads together have gone to sleep so far, or an empty optional if one of them is awake.
std::optional<long> SleepsOfOtherThreads() {
  static DIR* const threads = ::opendir("/proc/self/task");
  static std::map<int, ThreadFiles> files;
  static long look = 0;
  look++;
  int self = ::gettid();
  ::rewinddir(threads);
  while (const dirent* thread = ::readdir(threads)) {
    int id = std::atoi(thread->d_name);
    if (id == 0 || id == self) continue;
    auto known = files.try_emplace(id, thread->d_name).first;
    known->second.lastLook = look;
    char bytes[256];
    std::string_view call = ReadFromStart(known->second.call, bytes);
    if (call.empty()) {  // the thread has ended, and a new one may get its number
      files.erase(known);
      return std::nullopt;
    }
    if (!IsAsleep(call, known->second.state)) return std::nullopt;
  }
  // Removes threads that have ended.
  std::erase_if(files, [](const auto& known) { return known.second.lastLook != look; });
  rusage all{}, own{};
  ::getrusage(RUSAGE_SELF, &all);
  ::getrusage(RUSAGE_THREAD, &own);
  return all.ru_nvcsw - own.ru_nvcsw;
}

}  // namespace

void WaitForOtherThreads() {
  using namespace std::chrono_literals;
  // Looking once is not enough: a thread may wake another one that was already looked at, and fall asleep before it is
  // looked at itself. So the count of sleeps has to be the same twice.
  static std::optional<long> before;
  auto end = std::chrono::steady_clock::now() + 120s;
  while (std::chrono::steady_clock::now() < end) {
    std::optional<long> now = SleepsOfOtherThreads();
    if (now && now == before) return;
    if (!now) std::this_thread::sleep_for(50us);
    before = now;
  }
  ADD_FAILURE() << "Another thread works without end";
}

void FinishWithOtherThreads() {
  do {
    WaitForOtherThreads();
  } while (engine::MainThread::WaitAndRunPosted(0));
}
