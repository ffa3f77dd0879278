/*
 * Takes the sign-in as far as the town server and then waits for the answer about deleting the
 * avatar. The dispatch server's answer names the town to book, and the booked address is kept
 * before the town session begins. Once the deletion succeeds, the saved user data goes, the town
 * server's connection is closed and the player returns to the front menu.
 */
#include "game/net/signin/AuthCtxUnregister.h"

#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/requests/SessionRequests.h"
#include "game/text/NameText.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Login.h"

void AuthCtxUnregister::OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) {
  if (ack->Result() != Kivra::DSAccountAuthResult::Success) {
    return PayloadJobDispatcher::OnDSAccountAuthAck(*ack, false);
  }
  NetworkHelper::SendTownBooking(ack->MyTownId(), shared_from_this());
}

void AuthCtxUnregister::OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) {
  if (ack->Result() != Kivra::DSTownBookingResult::Success) return PayloadJobDispatcher::OnDSTownBooking(*ack, false);
  SetBooked(*ack);
  BeginTownSession();
}

void AuthCtxUnregister::OnAvatarUnregisterAck(std::shared_ptr<Kivra::AvatarUnregisterAck> ack) {
  // A refusal only shows its message: the saved data and the connection stay as they are.
  if (ack->Result() != Kivra::AvatarUnregisterResult::Success) {
    return JobHelper::Run(Jobs::ErrorMessage(NameText(ack->Result()), nullptr));
  }
  DataManager::Instance().DeleteSavedUserData(true);
  NetworkManager::Instance().CloseTownServer();
  SceneHelper::BackToFrontendMenu();
}

engine::Routine AuthCtxUnregister::OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck>) {
  // The co_return makes this a coroutine that ends without loading anything.
  co_return;
}
