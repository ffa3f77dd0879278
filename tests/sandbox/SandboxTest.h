#pragma once

#include "sandbox/Sandbox.h"
#include "schema/wire/Login.h"
#include "tests/sandbox/ScriptedClient.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>

// A test with a sandbox, and with the steps in which a client comes into the town.
class SandboxTest : public testing::Test {
 protected:
  // The account numbers of two guests' devices. The first guest plays Wren, the second Marlow.
  static constexpr std::int64_t kGuest = 1000000000000010000, kFriend = kGuest + 1;
  static constexpr std::int64_t kWren = 1000000000012340000, kMarlow = Sandbox::kNeighbour;

  static std::shared_ptr<Kivra::ClientVersion> Version(int protocol = 1, int archives = 1005201) {
    auto version = std::make_shared<Kivra::ClientVersion>();
    version->SetProtocol(protocol);
    version->SetAssetBundle(archives);
    version->SetRevision(1);
    return version;
  }

  // Makes and fills any of the three requests that open a session.
  template <class Request>
  Request SignIn() const {
    Request request;
    request.SetVersion(Version());
    request.SetMarketType(Kivra::MarketType::GooglePlayStore);
    request.SetAvatarId(avatarId_);
    request.SetGlobalSessionKey(key_);
    return request;
  }

  // Asks the entry point for the game servers. From then on uses the player's id that the answer gives, as every client
  // does.
  std::shared_ptr<Kivra::ESEntryPointAck> EnterAt(std::int64_t device = kGuest) {
    avatarId_ = device;
    auto ack = AskEntryPoint<Kivra::ESEntryPointAck>(sandbox_->WebPort(), SignIn<Kivra::ESEntryPointReq>());
    if (!ack || ack->Result() != Kivra::ESEntryPointResult::Success) return ack;
    key_ = ack->GlobalSessionKey();
    avatarId_ = ack->AvatarId();
    return ack;
  }

  // Signs in at the dispatch server and books the player's own town.
  std::shared_ptr<Kivra::DSTownBookingAck> Book() {
    ScriptedClient dispatch(sandbox_->DispatchPort());
    auto auth = dispatch.Ask<Kivra::DSAccountAuthAck>(SignIn<Kivra::DSAccountAuthReq>());
    if (!auth || auth->Result() != Kivra::DSAccountAuthResult::Success) return nullptr;
    Kivra::DSTownBookingReq booking;
    booking.SetTownId(auth->MyTownId());
    return dispatch.Ask<Kivra::DSTownBookingAck>(booking);
  }

  Kivra::AvatarTownLoginVisitReq Visit(std::int64_t townId) const {
    Kivra::AvatarTownLoginVisitReq visit;
    visit.SetAvatarId(avatarId_);
    visit.SetTownId(townId);
    visit.SetChatChannelRef(0);
    visit.SetUiLangCode("en");
    visit.SetHubCountryCode("US");
    visit.SetMarketType(Kivra::MarketType::GooglePlayStore);
    return visit;
  }

  // Returns a client that has entered the player's town on the town server.
  std::unique_ptr<ScriptedClient> EnterTown() {
    EnterAt();
    Book();
    auto town = std::make_unique<ScriptedClient>(sandbox_->TownPort());
    town->Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
    town->Ask<Kivra::AvatarTownLoginVisitAck>(Visit(avatarId_));
    return town;
  }

  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  std::int32_t key_ = 0;
  std::int64_t avatarId_ = kGuest;
};
