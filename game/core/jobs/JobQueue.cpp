/*
 * Collects jobs in one of two queues while a routine on a scene object empties the other. Drain()
 * takes jobs until its queue is empty, then swaps the two roles and waits a frame, so a job that
 * adds itself again cannot keep one round going forever. Adding, taking, clearing and swapping
 * share one mutex, but the jobs run outside it and can therefore add more jobs. UnloadGame()
 * restarts the routine only if Awake() has created the runner.
 */
#include "game/core/jobs/JobQueue.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobRunner.h"
#include "game/core/jobs/LambdaJob.h"
#include "game/world/CachedSceneObjects.h"

void JobQueue::Enqueue(std::shared_ptr<IJob> job, bool ignoreLock) {
  std::lock_guard guard(guard_);
  if (ignoreLock || !locked_) jobQueue_[writeQueue_].push(std::move(job));
}

void JobQueue::Enqueue(Core::Action<> jobHandler) { Enqueue(std::make_shared<LambdaJob>(std::move(jobHandler))); }

void JobQueue::Clear() {
  // The jobs are destroyed after the lock is released, because their destructors may add jobs.
  std::queue<std::shared_ptr<IJob>> dropped[2];
  {
    std::lock_guard guard(guard_);
    for (int i : {0, 1}) dropped[i].swap(jobQueue_[i]);
  }
  Log("Cleared");
}

void JobQueue::Pause() {
  isPaused_ = true;
  Log("Paused");
}

void JobQueue::Resume() {
  isPaused_ = false;
  Log("Resumed");
}

void JobQueue::Lock() {
  {
    std::lock_guard guard(guard_);
    locked_ = true;
  }
  Log("Locked");
}

void JobQueue::Unlock() {
  {
    std::lock_guard guard(guard_);
    locked_ = false;
  }
  Log("Unlocked");
}

void JobQueue::Awake() {
  if (runner_) return;
  auto* object = engine::SceneObject::New(runnerName_);
  GameManager::Scene->AttachRunner(object);
  runner_ = object->AddComponent<JobRunner>();
  StartDrain();
}

void JobQueue::UnloadGame() {
  Clear();
  if (!runner_) return;
  // Clear() reaches only the waiting jobs. Stopping the routines ends the running job, and the
  // drain with it, so a new drain has to start.
  runner_->StopAllRoutines();
  StartDrain();
}

// The number rises with each start, so an older drain that is still resumed finds itself outdated
// after its current job and ends.
void JobQueue::StartDrain() { runner_->StartRoutine(Drain(++drain_)); }

engine::Routine JobQueue::Drain(int drain) {
  while (IsCurrent(drain)) {
    // During a pause, an empty round may still swap, but no job is taken.
    if (isPaused_ && HasNext()) {
      co_yield nullptr;
      continue;
    }
    std::shared_ptr<IJob> job = Take();
    if (!job) {
      SwapQueues();
      co_yield nullptr;
      continue;
    }
    engine::Routine routine = Begin(*job);
    while (Step(routine)) co_yield engine::SamePause(routine);
  }
}

std::shared_ptr<IJob> JobQueue::Take() {
  std::lock_guard guard(guard_);
  auto& jobs = jobQueue_[updateQueue_];
  if (jobs.empty()) return nullptr;
  std::shared_ptr<IJob> next = std::move(jobs.front());
  jobs.pop();
  return next;
}

bool JobQueue::HasNext() {
  std::lock_guard guard(guard_);
  return !jobQueue_[updateQueue_].empty();
}

void JobQueue::SwapQueues() {
  std::lock_guard guard(guard_);
  std::swap(writeQueue_, updateQueue_);
}

engine::Routine JobQueue::Begin(IJob& job) {
  try {
    return job.Do();
  } catch (...) {
    engine::LogException("a job");
    return {};
  }
}

bool JobQueue::Step(engine::Routine& job) {
  try {
    return job.Step();
  } catch (...) {
    engine::LogException("a job");
    return false;
  }
}

void JobQueue::Log(const char* what) const {
  if (!logName_.empty()) engine::Log("{} => {}", logName_, what);
}
