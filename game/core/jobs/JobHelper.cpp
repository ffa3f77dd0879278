#include "game/core/jobs/JobHelper.h"

#include "game/core/GameManager.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/LambdaJob.h"
#include "game/core/jobs/UIJobManager.h"
#include "game/core/jobs/WrapperJob.h"

#include <utility>

namespace JobHelper {
namespace {

// A limit, because no frame passes meanwhile: a job that waits for something to happen would never end.
constexpr int kMostStepsAtOnce = 100'000;

// Runs a routine without its waiting times. Routines that it calls are run in the same way.
void StepToEnd(engine::Routine& routine, int& stepsLeft) {
  while (--stepsLeft > 0 && routine.Step()) {
    std::shared_ptr<engine::Routine> called = routine.CurrentRoutine();
    if (!called) continue;
    try {
      StepToEnd(*called, stepsLeft);
    } catch (...) {  // the caller receives the exception at its next step
    }
  }
}

void RunToEnd(engine::Routine& routine) {
  int stepsLeft = kMostStepsAtOnce;
  StepToEnd(routine, stepsLeft);
  if (!routine.IsDone())
    throw std::logic_error("A job that is run at once does not end: push it, so that it can wait.");
}

}  // namespace

void Push(std::shared_ptr<IJob> job, bool ignoreLock) { JobManager::Instance().Enqueue(std::move(job), ignoreLock); }

void Push(engine::Routine routine, bool ignoreLock) {
  Push(std::make_shared<WrapperJob>(std::move(routine)), ignoreLock);
}

void Push(Core::Action<> jobHandler) {
  if (jobHandler) JobManager::Instance().Enqueue(std::move(jobHandler));
}

void Push(GOAction<>::Pointer jobHandler) {
  if (jobHandler) Push([action = std::move(jobHandler)] { action->Do(); });
}

void PushIf(Condition condition, engine::Routine routine) {
  if (condition) Push(std::move(routine));
}

void PushIf(Condition condition, Core::Action<> jobHandler) {
  if (condition) Push(std::move(jobHandler));
}

void PushTown(engine::Routine routine) {
  auto shared = std::make_shared<engine::Routine>(std::move(routine));
  PushTown([shared] { RunToEnd(*shared); });
}

void PushTown(Core::Action<> jobHandler) {
  if (!GameManager::IsTownJobReady()) return JobManager::Instance().TownNews.push_back(std::move(jobHandler));
  Push([action = std::move(jobHandler)] {
    if (GameManager::IsTownJobReady()) Run(action);
  });
}

void PushTownIf(Condition condition, engine::Routine routine) {
  if (condition) PushTown(std::move(routine));
}

void PushTownIf(Condition condition, Core::Action<> jobHandler) {
  if (condition) PushTown(std::move(jobHandler));
}

void Run(engine::Routine routine) { RunToEnd(routine); }

void Run(const Core::Action<>& jobHandler) {
  if (jobHandler) jobHandler();
}

void RunIf(Condition condition, engine::Routine routine) {
  if (condition) Run(std::move(routine));
}

void RunIf(Condition condition, const Core::Action<>& jobHandler) {
  if (condition) Run(jobHandler);
}

void PushUI(bool viaJob, std::shared_ptr<IJob> job) {
  auto enqueue = [job = std::move(job)] { UIJobManager::Instance().Enqueue(job); };
  viaJob ? Push(enqueue) : enqueue();
}

void PushUI(bool viaJob, engine::Routine routine) { PushUI(viaJob, std::make_shared<WrapperJob>(std::move(routine))); }

void PushUI(bool viaJob, Core::Action<> jobHandler) {
  if (jobHandler) PushUI(viaJob, std::make_shared<LambdaJob>(std::move(jobHandler)));
}

void Lock() { JobManager::Instance().Lock(); }
void Unlock() { JobManager::Instance().Unlock(); }
void Pause() { JobManager::Instance().Pause(); }
void Resume() { JobManager::Instance().Resume(); }
void Clear() { JobManager::Instance().Clear(); }

}  // namespace JobHelper
