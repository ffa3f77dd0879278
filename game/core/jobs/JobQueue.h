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

// Runs jobs one after the other on the main thread, each to its end, which may take several frames. Jobs that are added
// meanwhile run in the next round, a frame later. Any thread may add jobs.
class JobQueue : public IManager {
 public:
  // Drops the job if the queue is locked, unless `ignoreLock` is true.
  void Enqueue(std::shared_ptr<IJob> job, bool ignoreLock = false);
  void Enqueue(Core::Action<> jobHandler);
  void Clear();

  // The running job continues, but the next one waits until Resume() is called.
  void Pause();
  void Resume();
  bool IsPaused() const { return isPaused_; }
  // Returns the component that runs the jobs, or nullptr before the first scene. Other routines can run on it too,
  // until UnloadGame() is called.
  JobRunner* Runner() const { return runner_.Get(); }
  void Lock();
  void Unlock();

  void Awake() override;
  // Drops all jobs, including the running one.
  void UnloadGame() override;

 protected:
  // `runnerName` is the name of the queue's scene object, `logName` its name in the log. If `logName` is empty, nothing
  // is logged.
  JobQueue(std::string runnerName, std::string logName)
      : runnerName_(std::move(runnerName)), logName_(std::move(logName)) {}

  // Runs the jobs until StartDrain() is called again.
  virtual engine::Routine Drain(int drain);
  bool IsCurrent(int drain) const { return drain == drain_; }

  // Returns the next job of this round, or nullptr if the round is over.
  std::shared_ptr<IJob> Take();
  bool HasNext();
  // Begins the next round, with the jobs that have been added meanwhile.
  void SwapQueues();
  // Begin() and Step() log exceptions of a job and end it, so that the next job can run.
  static engine::Routine Begin(IJob& job);
  static bool Step(engine::Routine& job);

 private:
  void StartDrain();
  void Log(const char* what) const;

  const std::string runnerName_, logName_;
  std::mutex guard_;  // protects the two queues and the lock flag
  std::queue<std::shared_ptr<IJob>> jobQueue_[2];
  int writeQueue_ = 0, updateQueue_ = 1;
  bool isPaused_ = false;
  bool locked_ = false;
  engine::Ref<JobRunner> runner_;
  int drain_ = 0;
};
