#include "engine/platform/threads/MainThread.h"

#include "engine/platform/log/Log.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

namespace engine::MainThread {
namespace {

struct Queue {
  std::mutex Lock;
  std::condition_variable Arrived;
  std::deque<std::function<void()>> Work;
  // How many pieces of work were ever taken from the queue.
  std::uint64_t Taken = 0;
};

// Never destroyed: other threads may still post while the process ends.
Queue& TheQueue() {
  static Queue& queue = *new Queue;
  return queue;
}

std::atomic<std::thread::id> owner;

}  // namespace

void Claim() { owner = std::this_thread::get_id(); }

bool Is() {
  std::thread::id nobody;
  owner.compare_exchange_strong(nobody, std::this_thread::get_id());
  return owner == std::this_thread::get_id();
}

void Post(std::function<void()> work) {
  Queue& queue = TheQueue();
  {
    std::lock_guard guard(queue.Lock);
    queue.Work.push_back(std::move(work));
  }
  queue.Arrived.notify_one();
}

void RunPosted() {
  Queue& queue = TheQueue();
  std::unique_lock guard(queue.Lock);
  // Takes the work one by one up to this count, so that the order is kept if the work itself calls RunPosted.
  std::uint64_t end = queue.Taken + queue.Work.size();
  while (queue.Taken < end) {
    std::function<void()> work = std::move(queue.Work.front());
    queue.Work.pop_front();
    queue.Taken++;
    guard.unlock();
    try {
      work();
    } catch (...) {
      LogException("MainThread.RunPosted");
    }
    work = nullptr;
    guard.lock();
  }
}

bool WaitAndRunPosted(double seconds) {
  Queue& queue = TheQueue();
  {
    std::unique_lock guard(queue.Lock);
    auto arrived = [&] { return !queue.Work.empty(); };
    if (!queue.Arrived.wait_for(guard, std::chrono::duration<double>(seconds), arrived)) return false;
  }
  RunPosted();
  return true;
}

}  // namespace engine::MainThread
