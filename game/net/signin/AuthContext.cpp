/*
 * Guards the way into a town and decides what happens when a connection drops or arriving fails.
 * Sessions are ended or released through NetworkManager, and messages to the player go through
 * SysJobManager. A booking must be stored with SetBooked() before BeginTownSession() uses its
 * address. The context hands itself on as a shared pointer, so it must be owned by one.
 */
#include "game/net/signin/AuthContext.h"

#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/data/AccountInfo.h"
#include "game/data/SystemResult.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/Login.h"

using ResultAction = UIManager::ResultAction;

// Tells the player that the connection is lost, unless they know already.
static void ReportLoss(ResultAction action) {
  if (NetworkManager::Instance().IsLossReported()) return;
  SysJobManager::Instance().Enqueue([action] {
    UIManager::Instance().ProcessSystemResult(SystemResult::New(SystemResultCode::Network_Disconnected), action);
  });
}

engine::Routine AuthContext::Arrive(engine::Routine job) {
  std::exception_ptr failure;
  try {
    co_yield std::move(job);
  } catch (...) {
    // Keeps the exception beyond the catch block, so that the queued message can still carry it.
    failure = std::current_exception();
  }
  if (!failure) co_return;
  // The town is incomplete, so no further jobs may change it.
  JobHelper::Lock();
  // Jobs that were already waiting are thrown away too. The message below uses SysJobManager, as
  // the ordinary queue is now locked.
  JobHelper::Clear();
  NetworkManager::Instance().EndAuthSessions();
  SysJobManager::Instance().Enqueue([failure] {
    auto result = SystemResult::New(SystemResultCode::Network_NetweorkError)->SetException(failure);
    UIManager::Instance().ProcessSystemResult(result, ResultAction::Default);
  });
}

// Keeps the job alive until it has ended.
static engine::Routine Do(std::shared_ptr<IJob> job) { co_yield job->Do(); }
engine::Routine AuthContext::Arrive(std::shared_ptr<IJob> job) { return Arrive(Do(std::move(job))); }

std::int64_t AuthContext::UserID() const { return GameManager::Account->UserID(); }
std::int64_t AuthContext::AvatarID() const { return GameManager::Account->UserID(); }

void AuthContext::OnDSDisconnected() {
  // Within a town the sessions are only released and the player may remain there. Before that
  // there is nothing to stay in, so the sessions are ended.
  if (NetworkManager::Instance().IsInTown()) {
    NetworkManager::Instance().ReleaseAuthSessions();
    ReportLoss(ResultAction::RemainTown);
  } else {
    NetworkManager::Instance().EndAuthSessions();
    ReportLoss(ResultAction::Default);
  }
}

void AuthContext::OnTSDisconnected() {
  NetworkManager::Instance().EndAuthSessions();
  ReportLoss(ResultAction::Default);
}

void AuthContext::SetBooked(const Kivra::DSTownBookingAck& ack) {
  townServerIp_ = ack.TownServerIp();
  townServerPort_ = ack.TownServerPort();
}

void AuthContext::BeginTownSession() {
  NetworkManager::Instance().BeginTSAuthSession(townServerIp_, townServerPort_, shared_from_this());
}

bool AuthContext::RetryAfterDuplicatedSession() {
  if (authRetry_ >= GameConfig::Network::AuthMaxRetry) return false;
  NetworkManager::Instance().ReleaseAuthSessions();  // the server may hang up now
  // The count rises before it is passed on. Starting from 0 with a limit of 3, three calls queue a
  // wait with 1, 2 and 3, and the fourth returns false, leaving the failure to the caller.
  JobHelper::Push(Jobs::WaitAndReconnect(++authRetry_, shared_from_this()));
  return true;
}
