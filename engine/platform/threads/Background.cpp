#include "engine/platform/threads/Background.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace engine::Background {
namespace {

constexpr int kThreads = 2;

class Workers {
 public:
  Workers() {
    for (int i = 0; i < kThreads; i++) threads_.emplace_back([this] { Work(); });
  }

  // Called when the process ends: finishes the work that has begun and drops the work that waits.
  ~Workers() {
    {
      std::lock_guard guard(lock_);
      ending_ = true;
    }
    arrived_.notify_all();
    for (auto& thread : threads_) thread.join();
  }

  void Add(std::function<void()> work) {
    {
      std::lock_guard guard(lock_);
      waiting_.push_back(std::move(work));
    }
    arrived_.notify_one();
  }

 private:
  void Work() {
    std::unique_lock guard(lock_);
    while (true) {
      arrived_.wait(guard, [this] { return ending_ || !waiting_.empty(); });
      if (ending_) return;
      std::function<void()> work = std::move(waiting_.front());
      waiting_.pop_front();
      guard.unlock();
      work();
      work = nullptr;
      guard.lock();
    }
  }

  std::mutex lock_;
  std::condition_variable arrived_;
  std::deque<std::function<void()>> waiting_;
  bool ending_ = false;
  std::vector<std::thread> threads_;
};

}  // namespace

void Run(std::function<void()> work, std::function<void(std::exception_ptr)> done) {
  static Workers workers;
  workers.Add([work = std::move(work), done = std::move(done)]() mutable {
    std::exception_ptr thrown;
    try {
      work();
    } catch (...) {
      thrown = std::current_exception();
      if (!done) LogException("Background.Run");
    }
    // Destroys what `work` has captured before `done` runs.
    work = nullptr;
    // Moves the exception over, so that it is destroyed on the main thread.
    if (done) MainThread::Post([done = std::move(done), thrown = std::move(thrown)] { done(thrown); });
  });
}

}  // namespace engine::Background
