/*
 * Signs the player in to their own town as a chain of answers: the dispatch server accepts the
 * account, a place in the town is booked, the town server accepts the account, and the visit's
 * answer brings the data to load. A handler that sees success starts the next step, and the last
 * one applies the player's data before it sets up the town. Other results end the chain: the
 * authentication sessions are released and PayloadJobDispatcher gets the answer.
 */
#include "game/net/signin/AuthCtxRecoverToMyTown.h"

#include "game/core/jobs/JobHelper.h"
#include "game/foundation/Debug.h"
#include "game/jobs/GuildJobs.h"
#include "game/jobs/LoginJobs.h"
#include "game/jobs/town/ConfigureTownJob.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/requests/SessionRequests.h"
#include "schema/wire/Association.h"
#include "schema/wire/Login.h"

void AuthCtxRecoverToMyTown::OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) {
  if (ack->Result() == Kivra::DSAccountAuthResult::Success) {
    return NetworkHelper::SendTownBooking(TownID(), shared_from_this());
  }
  NetworkManager::Instance().ReleaseAuthSessions();
  PayloadJobDispatcher::OnDSAccountAuthAck(*ack, false);
}

void AuthCtxRecoverToMyTown::OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) {
  if (ack->Result() == Kivra::DSTownBookingResult::Success) {
    SetBooked(*ack);
    return BeginTownSession();
  }
  NetworkManager::Instance().ReleaseAuthSessions();
  PayloadJobDispatcher::OnDSTownBooking(*ack, false);
}

void AuthCtxRecoverToMyTown::OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) {
  using Result = Kivra::TSAccountAuthResult;
  // The && asks for a retry only after a duplicated session. Once the retry has been used up, the
  // call returns false and the answer falls through to the failure path below.
  if (ack->Result() == Result::DuplicatedSession && RetryAfterDuplicatedSession()) {
    return LCon::LogWarning("TSAccountAuthResult.DuplicatedSession");
  }
  if (ack->Result() == Result::Success) {
    return JobHelper::Push(Jobs::VisitTown(AvatarID(), TownID(), shared_from_this()));
  }
  NetworkManager::Instance().ReleaseAuthSessions();
  PayloadJobDispatcher::OnTSAccountAuth(*ack, false);
}

engine::Routine AuthCtxRecoverToMyTown::OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) {
  NetworkManager::Instance().ReleaseAuthSessions();
  if (ack->Result() != Kivra::AvatarTownLoginVisitResult::Success) {
    PayloadJobDispatcher::OnAvatarTownLoginVisit(*ack, false);
    co_return;
  }
  JobHelper::Run(Jobs::ApplyMyData(ack->AvatarBag(), TownID()));
  // An answer without association data is replaced by an empty bag, so the job does not get a null
  // pointer.
  JobHelper::Run(Jobs::ApplyMyAssoicaData(ack->AssociationBag() ? ack->AssociationBag()
                                                                : std::make_shared<Kivra::AssociationBag>()));
  ConfigureTownJob configure(TownID(), 0, ack->TownBag(), false, nullptr);
  co_yield configure.Do();
}
