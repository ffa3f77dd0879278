/*
 * Moves the player to another town while the present one may still be on screen. After the
 * booking, the way splits: if the player is in a town and is not heading home, that town's server
 * must first agree in OnAvatarTownLoginPrepare; otherwise the town session begins at once. Both
 * ways meet again in OnTSAccountAuthAck, and the visit's answer then decides on which land, and
 * whether indoors, the player arrives. Failures release the authentication sessions and go to
 * PayloadJobDispatcher.
 */
#include "game/net/signin/AuthCtxVisitTown.h"

#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/GuildJobs.h"
#include "game/jobs/LoginJobs.h"
#include "game/jobs/town/ConfigureTownJob.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/jobs/town/VisitJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/requests/SessionRequests.h"
#include "schema/wire/Association.h"
#include "schema/wire/House.h"
#include "schema/wire/Login.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

#include <algorithm>

// A land that is missing from the list counts like a locked one, so an empty list gives false.
static bool HasWorkedLand(const Kivra::TownBag& bag, std::int32_t townRef) {
  return std::ranges::any_of(bag.TownRefList(),
                             [=](auto& land) { return land->TownRef() == townRef && !land->Lock(); });
}

// The home town's ID is read once, here, and serves both the choice of way after the booking and
// the player's own data after the visit.
AuthCtxVisitTown::AuthCtxVisitTown(std::int64_t townID, std::int32_t townRefID, bool tryVisitHouse,
                                   std::int32_t allianceID, std::shared_ptr<WarpContext> warpCtx)
    : townID_(townID),
      townRefID_(townRefID),
      tryVisitHouse_(tryVisitHouse),
      allianceID_(allianceID),
      homeTownID_(Me().HomeTownID),
      warpCtx_(std::move(warpCtx)) {}

void AuthCtxVisitTown::OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) {
  if (ack->Result() == Kivra::DSAccountAuthResult::Success) {
    return NetworkHelper::SendTownBooking(townID_, shared_from_this());
  }
  NetworkManager::Instance().ReleaseAuthSessions();
  PayloadJobDispatcher::OnDSAccountAuthAck(*ack, NetworkManager::Instance().IsInTown());
}

void AuthCtxVisitTown::OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) {
  if (ack->Result() != Kivra::DSTownBookingResult::Success) {
    NetworkManager::Instance().ReleaseAuthSessions();
    return PayloadJobDispatcher::OnDSTownBooking(*ack, NetworkManager::Instance().IsInTown());
  }
  SetBooked(*ack);
  if (townID_ == homeTownID_ || !NetworkManager::Instance().IsInTown()) return BeginTownSession();
  // Asks the server of the town that is shown to hand the player over.
  NetworkHelper::SendAvatarTownLoginPrepare(townID_, shared_from_this());
  NetworkManager::Instance().WatchTownServer(shared_from_this());
}

void AuthCtxVisitTown::OnAvatarTownLoginPrepare(std::shared_ptr<Kivra::AvatarTownLoginPrepareAck> ack) {
  if (ack->Result() == Kivra::AvatarTownLoginPrepareResult::Success) return BeginTownSession();
  NetworkManager::Instance().ReleaseAuthSessions();
  // The flag can be a plain true, because the request is sent only when IsInTown() held.
  PayloadJobDispatcher::OnAvatarTownLoginPrepare(*ack, true);
}

void AuthCtxVisitTown::OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) {
  using Result = Kivra::TSAccountAuthResult;
  // The retry is tried only for a duplicated session. If it returns false, the answer is reported
  // like any other failure.
  if (ack->Result() == Result::DuplicatedSession && RetryAfterDuplicatedSession()) return;
  if (ack->Result() == Result::Success) {
    return JobHelper::Push(Jobs::VisitTown(AvatarID(), townID_, shared_from_this()));
  }
  NetworkManager::Instance().ReleaseAuthSessions();
  PayloadJobDispatcher::OnTSAccountAuth(*ack, true);
}

engine::Routine AuthCtxVisitTown::OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) {
  NetworkManager::Instance().ReleaseAuthSessions();
  if (ack->Result() != Kivra::AvatarTownLoginVisitResult::Success) {
    PayloadJobDispatcher::OnAvatarTownLoginVisit(*ack, true);
    co_return;
  }
  // Takes the home town and not townID_, because this is the player's own data, whichever town
  // they visit.
  JobHelper::Run(Jobs::ApplyMyData(ack->AvatarBag(), homeTownID_));
  JobHelper::Run(Jobs::ApplyMyAssoicaData(ack->AssociationBag() ? ack->AssociationBag()
                                                                : std::make_shared<Kivra::AssociationBag>()));
  // Without a warp context, the player's present WarpCtx is left untouched.
  if (warpCtx_) Me().WarpCtx = warpCtx_;
  const std::shared_ptr<Kivra::TownBag>& bag = ack->TownBag();
  // A missing bag counts as no house, which also keeps the code below from reading through a null
  // bag. Example: the player asked for land 3, which is locked, and the house stands on land 1;
  // then townRefID_ becomes 1 even if they stay outdoors. Without a house, land 3 is kept.
  bool hasHouse = bag && !bag->House().empty();
  bool visitIndoor = tryVisitHouse_ && hasHouse;
  // The player arrives on the land with the house if they want to go inside, or if the land that they asked for is not
  // in use.
  if (hasHouse && (visitIndoor || !HasWorkedLand(*bag, townRefID_))) townRefID_ = bag->House().front()->TownRef();
  if (visitIndoor) JobHelper::Push(Arrive(std::make_shared<VisitHouseJob>(true, nullptr)));
  // A guild's town is set up under the guild's ID: allianceID_ 7 passes 7, while allianceID_ 0
  // passes townID_.
  ConfigureTownJob configure(allianceID_ != 0 ? allianceID_ : townID_, townRefID_, bag, visitIndoor, nullptr);
  co_yield configure.Do();
}
