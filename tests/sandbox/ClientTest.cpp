/*
 * Drives the game's own sign-in code against a Sandbox that the fixture starts for each test. A
 * test first runs the entry point exchanges one by one through Run, then hands an AuthCtxStart to
 * NetworkManager and steps the game until the town is ready or a result is shown. What the client
 * reports is then compared with what the sandbox has counted and complained about.
 */
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobRunner.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/requests/SessionRequests.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/net/signin/LoginManager.h"
#include "game/net/transport/EntryPointClient.h"
#include "sandbox/Sandbox.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/TownBag.h"
#include "tests/support/game/GameTest.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

// The client signs in at the entry point and enters the town, over real sockets.
class ClientInSandbox : public GameTest {
 protected:
  ClientInSandbox() { PayloadJobDispatcher::Initialize(); }
  // NetworkManager outlives the fixture, so Diff goes back to its default here and does not reach
  // the next test.
  ~ClientInSandbox() override { NetworkManager::Instance().Diff = {}; }

  // Tries up to 3000 steps of 0.05, which makes 150 of game time. The condition is checked before
  // each step, so one that first holds after the last step still counts as a failure.
  bool RunLogin(const std::function<bool()>& condition) {
    for (int i = 0; i < 3000; i++) {
      if (condition()) return true;
      RunGame(0.05);
    }
    return false;
  }
  // Runs the exchange to its end on a JobRunner of its own and returns the code that the client
  // holds afterwards. The exchange has to leave a result, because GetResult is dereferenced here.
  SystemResultCode Run(EntryPointClient& client, engine::Routine exchange) {
    auto* host = engine::SceneObject::New("start")->AddComponent<JobRunner>();
    engine::RoutineHandle running = host->StartRoutine(std::move(exchange));
    EXPECT_TRUE(RunGameUntil([&] { return !running.IsRunning(); }));
    return client.GetResult()->ResultCode;
  }

  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  EntryPointClient client_;
};

}  // namespace

TEST_F(ClientInSandbox, SignsInWithAWalletAndEntersTheTown) {
  WalletPage::Install();
  LoginManager::Instance().SetupLoginTop(nullptr);
  WalletPage::Finish("0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  GameManager::Account->SetUserID(0);
  ASSERT_EQ(Run(client_, client_.RequestNonce(sandbox_->EntryUrl())), SystemResultCode::Success);
  ASSERT_EQ(Run(client_, client_.RequestWalletAuth(sandbox_->EntryUrl())), SystemResultCode::Success);
  ASSERT_EQ(Run(client_, client_.RequestEntryServer(sandbox_->EntryUrl(), 0)), SystemResultCode::Success);

  auto context = std::make_shared<AuthCtxStart>();
  NetworkManager::Instance().BeginDSAuthSession(context);
  ASSERT_TRUE(RunLogin([&] { return context->IsTownReady(); }));
  EXPECT_THAT(TakeResults(), IsEmpty());

  NetworkHelper::SendTownLoadFinished();
  EXPECT_TRUE(RunGameUntil([&] { return sandbox_->CountOf("TownLoadFinishedReq") == 1; }));
  // Waits for the answer, because a farewell that is queued behind an unanswered request would be lost with the
  // connection.
  EXPECT_TRUE(RunGameUntil([] { return DataManager::Instance().TownLoadFinished; }));
  NetworkManager::Instance().CloseTownServer();
  EXPECT_TRUE(RunGameUntil([&] { return sandbox_->CountOf("TSAccountByeReq") == 1; }));
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
  // Each also holds for an empty list: this complaint may come any number of times, but no other
  // may.
  EXPECT_THAT(TakeComplaints(), testing::Each("Cannot find player character")) << "no town is shown here";
}

TEST_F(ClientInSandbox, IsToldWhyItCannotComeIn) {
  GameManager::Account->SetUserID(100000000000001);
  sandbox_->Misbehave("ESEntryPointReq", {.Result = 1});
  EXPECT_EQ(Run(client_, client_.RequestEntryServer(sandbox_->EntryUrl(), 0)),
            SystemResultCode::EntryPoint_UnderMaintenance);
  EXPECT_THAT(TakeComplaints(), ElementsAre("UnderMaintenance"));
  // Misbehave spoils one answer, so the same request now succeeds.
  ASSERT_EQ(Run(client_, client_.RequestEntryServer(sandbox_->EntryUrl(), 0)), SystemResultCode::Success);

  sandbox_->Misbehave("AvatarTownLoginVisitReq", {.IsCut = true});
  NetworkManager::Instance().BeginDSAuthSession(std::make_shared<AuthCtxStart>());
  Shown shown;
  // The condition keeps what it takes in `shown`, so the results can still be checked after the
  // loop.
  ASSERT_TRUE(RunLogin([&] { return !(shown = TakeResults()).empty(); }));
  EXPECT_THAT(shown, ElementsAre(Pair(4501, UIManager::ResultAction::Default)));
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
}
