#pragma once

#include "engine/scene/Ref.h"
#include "game/core/jobs/IJob.h"
#include "game/foundation/Action.h"
#include "game/foundation/IManager.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <queue>
#include <string>

class JobRunner;

// Jobs that run one after the other on the main thread, each to its end, however many frames that takes. What arrives
// while they run waits for the next round, a frame later. Any thread may add.
//
// A routine works the queue off, on an object of its own that outlives the scenes.
class JobQueue : public IManager {
 public:
  // Dropped while the queue is locked, unless that is to be ignored.
  void Enqueue(std::shared_ptr<IJob> job, bool ignoreLock = false);
  void Enqueue(Core::Action<> jobHandler);
  void Clear();

  // A running job goes on; the next one waits.
  void Pause();
  void Resume();
  bool IsPaused() const { return isPaused_; }
  // Runs other routines too, which then last as long as the game; nothing before the first scene.
  JobRunner* Runner() const { return runner_.Get(); }
  void Lock();
  void Unlock();

  void Awake() override;
  // Drops everything, the running job too.
  void UnloadGame() override;

 protected:
  // The name of its scene object, and its own in the log; without one it logs nothing.
  JobQueue(std::string runnerName, std::string logName)
      : runnerName_(std::move(runnerName)), logName_(std::move(logName)) {}

  // Works the queue off until another drain has been started in its place.
  virtual engine::Routine Drain(int drain);
  bool IsCurrent(int drain) const { return drain == drain_; }

  // The next job of this round; nothing when the round is over.
  std::shared_ptr<IJob> Take();
  bool HasNext();
  // What has arrived meanwhile makes the next round.
  void SwapQueues();
  // What a job throws is logged and ends it; the next one has its turn.
  static engine::Routine Begin(IJob& job);
  static bool Step(engine::Routine& job);

 private:
  void StartDrain();
  void Log(const char* what) const;

  const std::string runnerName_, logName_;
  std::mutex guard_;  // of the two queues and the lock flag
  std::queue<std::shared_ptr<IJob>> jobQueue_[2];
  int writeQueue_ = 0, updateQueue_ = 1;
  bool isPaused_ = false;
  bool locked_ = false;
  engine::Ref<JobRunner> runner_;
  int drain_ = 0;
};
