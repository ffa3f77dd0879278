#pragma once

#include "engine/routine/Routine.h"
#include "game/core/jobs/IJob.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"

#include <memory>

// How the rest of the game hands work to the queues. Whatever goes to the game's own queue is dropped while that is
// locked, unless that is to be ignored; an empty action is no job.
namespace JobHelper {

// Anything that is there or not: a truth value, a pointer, a callback.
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

// For news of the town. While the player is on the way into one, it waits until that is there; anywhere else without a
// town it is dropped. A routine runs to its end at once.
void PushTown(engine::Routine routine);
void PushTown(Core::Action<> jobHandler);
void PushTownIf(Condition condition, engine::Routine routine);
void PushTownIf(Condition condition, Core::Action<> jobHandler);

// At once, without a queue. A routine runs to its end, whatever it waits for.
void Run(engine::Routine routine);
void Run(const Core::Action<>& jobHandler);
void RunIf(Condition condition, engine::Routine routine);
void RunIf(Condition condition, const Core::Action<>& jobHandler);

// To the interface's queue; or, via a job, when the game's queue has come so far.
void PushUI(bool viaJob, std::shared_ptr<IJob> job);
void PushUI(bool viaJob, engine::Routine routine);
void PushUI(bool viaJob, Core::Action<> jobHandler);

// These act on the game's own queue only.
void Lock();
void Unlock();
void Pause();
void Resume();
void Clear();

}  // namespace JobHelper
