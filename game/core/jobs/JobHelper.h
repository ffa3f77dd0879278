#pragma once

#include "engine/routine/Routine.h"
#include "game/core/jobs/IJob.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"

#include <memory>

// Adds work to the job queues. While the game's own queue is locked, jobs for it are dropped, unless `ignoreLock` is
// true. Empty actions are ignored.
namespace JobHelper {

// Converts a boolean, a pointer or a callback to whether it is set.
class Condition {
 public:
  template <class T>
  Condition(const T& value) : holds_(static_cast<bool>(value)) {}
  explicit operator bool() const { return holds_; }

 private:
  bool holds_;
};

void Push(std::shared_ptr<IJob> job, bool ignoreLock = false);
void Push(engine::Routine routine, bool ignoreLock = false);
void Push(Core::Action<> jobHandler);
void Push(GOAction<>::Pointer jobHandler);
void PushIf(Condition condition, engine::Routine routine);
void PushIf(Condition condition, Core::Action<> jobHandler);

// For changes that the servers report about the town. If no town is loaded, the work waits for the next one. It is
// dropped if the servers describe that town later, because the description then includes the change. A routine runs to
// its end at once.
void PushTown(engine::Routine routine);
void PushTown(Core::Action<> jobHandler);
void PushTownIf(Condition condition, engine::Routine routine);
void PushTownIf(Condition condition, Core::Action<> jobHandler);

// These run the work at once, without a queue. A routine runs to its end without waiting.
void Run(engine::Routine routine);
void Run(const Core::Action<>& jobHandler);
void RunIf(Condition condition, engine::Routine routine);
void RunIf(Condition condition, const Core::Action<>& jobHandler);

// These add the work to the interface's queue. With `viaJob`, they do so after the jobs that the game's queue has now.
void PushUI(bool viaJob, std::shared_ptr<IJob> job);
void PushUI(bool viaJob, engine::Routine routine);
void PushUI(bool viaJob, Core::Action<> jobHandler);

// These change only the game's own queue.
void Lock();
void Unlock();
void Pause();
void Resume();
void Clear();

}  // namespace JobHelper
