/*
 * Signs the player in when the game starts and splits on whether the account has a town. The
 * dispatch server's answer sets townID_, which later steps rely on: with a town, the chain runs on
 * through booking and authentication to the visit; with 0, it stops after authentication and leads
 * to making an avatar. The visit's answer is only stored here, and LoadTown() uses it later, so
 * LoadTown() must come after IsTownReady() has turned true.
 */
#include "game/net/signin/AuthCtxStart.h"

#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/start/GameFlow.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/AgentLocation.h"
#include "game/jobs/GuildJobs.h"
#include "game/jobs/LoginJobs.h"
#include "game/jobs/town/ConfigureTownJob.h"
#include "game/jobs/town/HomeArrival.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/requests/SessionRequests.h"
#include "game/services/log/EventLogManager.h"
#include "schema/wire/Association.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Login.h"

#include <stdexcept>

using TSAuth = Kivra::TSAccountAuthResult;

namespace {

// Returns whether the refusal also concerns a new player. Other refusals only say that there is no avatar yet.
bool ConcernsNewPlayer(TSAuth result) {
  // The first test is a range over the enum, so it depends on the order in which
  // TSAccountAuthResult declares its values: one inserted between UnderMaintenance and BadRevision
  // would count as well. BannedAccount is tested on its own.
  return (result >= TSAuth::UnderMaintenance && result <= TSAuth::BadRevision) || result == TSAuth::BannedAccount;
}

}  // namespace

void AuthCtxStart::OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) {
  if (ack->Result() != Kivra::DSAccountAuthResult::Success) {
    NetworkManager::Instance().ReleaseAuthSessions();
    return PayloadJobDispatcher::OnDSAccountAuthAck(*ack, false);
  }
  townID_ = ack->MyTownId();
  GameManager::Account->Level = ack->LevelPoint();
  // A place is booked for an account without a town too; the request then carries town 0.
  NetworkHelper::SendTownBooking(townID_, shared_from_this());
}

void AuthCtxStart::OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) {
  if (ack->Result() != Kivra::DSTownBookingResult::Success) {
    NetworkManager::Instance().ReleaseAuthSessions();
    return PayloadJobDispatcher::OnDSTownBooking(*ack, false);
  }
  SetBooked(*ack);
  BeginTownSession();
}

void AuthCtxStart::OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) {
  TSAuth result = ack->Result();
  if (result == TSAuth::DuplicatedSession && RetryAfterDuplicatedSession()) return;
  // For townID_ 0, a result that ConcernsNewPlayer rejects leads on to making an avatar.
  // DuplicatedSession is added because it gets here only when no retry was started. For a town
  // such as 42, anything but Success is a refusal. BannedAccount is therefore refused in both
  // cases.
  bool isRefused =
      townID_ == 0 ? ConcernsNewPlayer(result) || result == TSAuth::DuplicatedSession : result != TSAuth::Success;
  if (isRefused) {
    NetworkManager::Instance().ReleaseAuthSessions();
    PayloadJobDispatcher::OnTSAccountAuth(*ack, false);
  } else if (townID_ == 0) {
    // Keeps the session open, because the new avatar is registered through it.
    GameFlow::ContinueToMakeAvatar();
  } else {
    NetworkHelper::SendAvatarTownLoginVisit(AvatarID(), townID_, shared_from_this());
  }
}

void AuthCtxStart::OnAvatarRegisterAck(std::shared_ptr<Kivra::AvatarRegisterAck> ack) {
  // Keeps the session open, because the player may change the avatar and confirm again.
  if (ack->Result() != Kivra::AvatarRegisterResult::Success) return PayloadJobDispatcher::OnAvatarRegister(*ack);
  EventLogManager::Instance().FirstTimeExperience("character_created");
  NetworkManager::Instance().ReleaseAuthSessions();
  // The next sign-in gets a context of its own, because this one still holds townID_ 0 from the
  // time before the avatar existed.
  GameFlow::VisitTownAfterRegister(std::make_shared<AuthCtxStart>());
}

engine::Routine AuthCtxStart::OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) {
  NetworkManager::Instance().ReleaseAuthSessions();
  if (ack->Result() != Kivra::AvatarTownLoginVisitResult::Success) {
    PayloadJobDispatcher::OnAvatarTownLoginVisit(*ack, false);
    co_return;
  }
  avatarBag_ = ack->AvatarBag();
  townBag_ = ack->TownBag();
  // Load() passes this bag on without a check, so a missing one becomes an empty one here.
  associationBag_ = ack->AssociationBag() ? ack->AssociationBag() : std::make_shared<Kivra::AssociationBag>();
  tutorialVersion_ = ack->TutorialVersion();
  // Set after the bags and the version are stored, so whoever sees true finds them filled in.
  isTownReady_ = true;
  GameFlow::ContinueToLoadTown(std::static_pointer_cast<AuthCtxStart>(shared_from_this()));
}

engine::Routine AuthCtxStart::LoadTown() {
  return Arrive(Load(std::static_pointer_cast<AuthCtxStart>(shared_from_this())));
}

// Static, with the context as a parameter, because a coroutine keeps its parameters but not the
// object behind `this`. The context and its bags thus live until loading ends.
engine::Routine AuthCtxStart::Load(std::shared_ptr<AuthCtxStart> self) {
  std::int64_t townID = self->townID_;
  std::shared_ptr<Kivra::TownBag> townBag = self->townBag_;
  // This goes through the Arrive() that LoadTown() puts around the routine, which ends the sign-in
  // and tells the player.
  if (!self->avatarBag_ || !townBag) throw std::runtime_error("The servers have not told of the player and the town");
  JobHelper::Run(Jobs::ApplyMyData(self->avatarBag_, townID));
  JobHelper::Run(Jobs::ApplyMyAssoicaData(self->associationBag_));
  JobHelper::Run(Jobs::ActivityBagDataJob());
  JobHelper::Run(Jobs::IndividualRankingJob());
  JobHelper::Run(Jobs::NoticeDataJob());
  JobHelper::Run(Jobs::SetVersion(self->tutorialVersion_));

  HomeArrival arrival = HomeArrival::Choose(*townBag);
  Me().SpawnLoc = arrival.location;
  // The visit is a job of its own, so it gets its own Arrive(); the one in LoadTown() wraps this
  // routine.
  if (arrival.visitJob) JobHelper::Push(Arrive(arrival.visitJob));
  // Without a location the && gives false, so the town is then set up as outdoors.
  ConfigureTownJob configure(townID, arrival.townRef, townBag, arrival.location && arrival.location->indoor, nullptr);
  co_yield configure.Do();
}
