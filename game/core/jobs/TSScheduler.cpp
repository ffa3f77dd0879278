#include "game/core/jobs/TSScheduler.h"

#include "game/core/timers/TimerManager.h"
#include "game/foundation/ServerTime.h"

namespace {

// Scheduled work that is released together with its timer, so that a clock that ticks for days does not use up memory.
class TownWork final : public engine::reactive::Link {
 public:
  explicit TownWork(std::function<void()> work) : call(std::move(work)) {}
  void Run() {
    auto work = std::move(call);
    End();
    if (work) work();
  }

  TimerManager::TimerItem timer;

 private:
  void Release() override {
    call = nullptr;
    timer.Dispose();
  }

  std::function<void()> call;
};

}  // namespace

engine::DateTime TSScheduler::Now() const { return ServerNow(); }

engine::Subscription TSScheduler::Schedule(double seconds, std::function<void()> work) {
  auto scheduled = std::make_shared<TownWork>(std::move(work));
  scheduled->timer = TimerManager::Instance().RunAfter(seconds, [scheduled] { scheduled->Run(); });
  return engine::Subscription(scheduled);
}
