/*
 * Drives the sign-in against two scripted peers, a dispatch server and a town server, and checks
 * what they receive, what state is left and which codes the player is told. The fixture gives both
 * peers answers that succeed, and a test replaces those it is about through Answer or On. A
 * sign-in begins with BeginDSAuthSession and moves on only while the game loop is run, by RunLogin
 * or RunToFailure. The manager is a single shared instance, so changes to it last beyond one
 * sign-in. The table at the end goes without the network and hands refusals straight to the
 * handlers.
 */
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/JobRunner.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/requests/SessionRequests.h"
#include "game/net/signin/AuthCtxRecoverToMyTown.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/net/signin/LoginManager.h"
#include "game/net/transport/EntryPointClient.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Common.h"
#include "schema/wire/Login.h"
#include "schema/wire/Town.h"
#include "tests/support/HttpServer.h"
#include "tests/support/game/GamePeer.h"
#include "tests/support/game/GameTest.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>
#include <asio.hpp>

#include <atomic>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using enum UIManager::ResultAction;
using Record = engine::thrift::Record;

// Casts to whatever type Result() returns, so a plain number serves for each ack, even one like 99
// that the tables use as an unknown result.
template <class Ack, class Result>
std::shared_ptr<Ack> Make(Result result) {
  auto ack = std::make_shared<Ack>();
  ack->SetResult(static_cast<decltype(ack->Result())>(result));
  return ack;
}

// A dispatch server and a town server that let everybody in.
class LoginTest : public GameTest {
 protected:
  // The peers are members and exist before this body runs, so their ports can be read here. The
  // booking names the port of the town peer and thereby leads the client from one server to the
  // other.
  LoginTest() {
    PayloadJobDispatcher::Initialize();
    GameManager::Account->SetUserID(kPlayer);
    auto account = Make<Kivra::DSAccountAuthAck>(0);
    account->SetMyTownId(kTown);
    account->SetLevelPoint(12);
    dispatch.Answer<Kivra::DSAccountAuthReq>(account);
    auto booking = Make<Kivra::DSTownBookingAck>(0);
    booking->SetTownServerIp("127.0.0.1");
    booking->SetTownServerPort(town.Port());
    dispatch.Answer<Kivra::DSTownBookingReq>(booking);
    auto session = Make<Kivra::TSAccountAuthAck>(0);
    session->SetServerTime(kServerTime);
    session->Setseconds(32400);
    town.Answer<Kivra::TSAccountAuthReq>(session);
    town.Answer<Kivra::AvatarTownLoginPrepareReq>(Make<Kivra::AvatarTownLoginPrepareAck>(0));
    town.Answer<Kivra::AvatarTownLoginVisitReq>(Make<Kivra::AvatarTownLoginVisitAck>(0));
    manager.SetDispatchServerAddress({"127.0.0.1", dispatch.Port()});
  }
  // The manager outlives the fixture, and a shifted clock would carry over into the next test.
  ~LoginTest() override { manager.Diff = {}; }

  // Runs the game until the condition holds. Game time passes meanwhile, because the sign-in waits between its steps.
  bool RunLogin(const std::function<bool()>& condition) {
    // Gives up after 3000 rounds of 0.05, which is 150 seconds of game time. The condition is
    // asked before each round, so one that already holds costs no time.
    for (int i = 0; i < 3000; i++) {
      if (condition()) return true;
      RunGame(0.05);
    }
    return false;
  }
  // Returns what the player is told at the end of a sign-in that fails.
  Shown RunToFailure(std::shared_ptr<IAuthContext> context) {
    manager.BeginDSAuthSession(context);
    Shown shown;
    // TakeResults hands each result over once, so the condition itself has to keep what it finds.
    EXPECT_TRUE(RunLogin([&] { return !(shown = TakeResults()).empty(); }));
    // Runs on for a second to catch a further message. A caller that expects a single pair thereby
    // also checks that the player is told just once.
    RunGame(1);
    for (auto& more : TakeResults()) shown.push_back(more);
    EXPECT_EQ(manager.GetAuthContext(), nullptr);
    return shown;
  }

  // Both ids need 64 bits, so one that is cut short on its way would not compare equal.
  static constexpr std::int64_t kPlayer = 2'000'000'000'000'000'000, kTown = 3'000'000'000'000'000'000;
  const engine::DateTime kServerTime{2031, 5, 1, 12};
  GamePeer dispatch, town;
  NetworkManager& manager = NetworkManager::Instance();
};

TEST_F(LoginTest, GoesFromTheDispatchServerIntoTheTown) {
  // The test keeps its own pointer, because it asks the context for the town after the manager has
  // let go of it.
  auto context = std::make_shared<AuthCtxStart>();
  manager.BeginDSAuthSession(context);
  ASSERT_TRUE(RunLogin([&] { return context->IsTownReady(); }));
  EXPECT_THAT(dispatch.Received(), ElementsAre("DSAccountAuthReq", "DSTownBookingReq"));
  // No AvatarTownLoginPrepareReq comes here, as the player leaves no town. A visit from a town
  // sends one first.
  EXPECT_THAT(town.Received(), ElementsAre("TSAccountAuthReq", "AvatarTownLoginVisitReq"));
  EXPECT_EQ(context->TownID(), kTown);
  EXPECT_EQ(GameManager::Account->Level, 12);
  EXPECT_EQ(manager.DiffSeconds, 32400);
  // Game time runs on while the sign-in waits between its steps, hence the tolerance of a minute.
  EXPECT_NEAR((manager.Now() - kServerTime).TotalSeconds(), 0, 60);
  // The sign-in is over, and the player stays connected to the town server.
  EXPECT_EQ(manager.GetAuthContext(), nullptr);
  EXPECT_EQ(manager.GetConnectionState(TSocketType::DS), ConnectionState::Disconnected);
  EXPECT_EQ(manager.GetConnectionState(TSocketType::TS), ConnectionState::Connected);
  EXPECT_THAT(TakeResults(), IsEmpty());

  manager.CloseTownServer();
  // Closing is not silent: the town server has to hear a goodbye as the last message.
  EXPECT_TRUE(RunGameUntil([&] { return town.Received().back() == "TSAccountByeReq"; }));
}

TEST_F(LoginTest, ComesFromTheEntryPointWithAWallet) {
  WalletPage::Install();
  LoginManager::Instance().SetupLoginTop(nullptr);
  WalletPage::Finish("0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  auto nonce = Make<Kivra::NonceAck>(0);
  nonce->SetNonce("a nonce");
  nonce->SetToken("a token");
  auto wallet = Make<Kivra::WalletAddressAuthAck>(0);
  wallet->SetAvatarId(kPlayer);
  auto entrance = Make<Kivra::ESEntryPointAck>(0);
  entrance->SetDispatchServerIp("127.0.0.1");
  entrance->SetDispatchServerPort(dispatch.Port());
  entrance->SetAvatarId(kPlayer);
  entrance->SetGlobalSessionKey(4711);
  entrance->SetImageServerUrl("http://127.0.0.1/");
  entrance->SetImageDownloadUrl("http://127.0.0.1/");
  // One web server plays all three exchanges. It picks the record by the message id in the
  // request's header, and an id that is not listed here makes the lookup throw.
  std::map<std::string, std::shared_ptr<Record>> answers = {
      {std::to_string(Kivra::NonceReq::kRecordType.messageId), nonce},
      {std::to_string(Kivra::WalletAddressAuthReq::kRecordType.messageId), wallet},
      {std::to_string(Kivra::ESEntryPointReq::kRecordType.messageId), entrance},
  };
  HttpServer entry([&](const HttpServer::Request& request) {
    std::string id = request.Headers.at("x-messageid"), body;
    // The proof has to bring back the nonce and the token of the first answer. The 132 characters
    // of the signature are "0x" and two digits for each of 65 bytes.
    if (answers.at(id) == wallet) {
      auto proof =
          ProtocolSerializerFactory::Create()->Deserialize<Kivra::WalletAddressAuthReq>(std::string_view(request.Body));
      EXPECT_EQ(proof->Nonce(), "a nonce");
      EXPECT_EQ(proof->Token(), "a token");
      EXPECT_EQ(proof->Signature().size(), 132u);
    }
    ProtocolSerializerFactory::Create()->Serialize(body, *answers.at(id));
    return HttpServer::Answer(200, body, fmt::format("X-MessageId: {}\r\n", answers.at(id)->GetRecordType().messageId));
  });

  // Takes back what the fixture has filled in, so the player's id and the dispatch server's
  // address can only come from the entry answer.
  GameManager::Account->SetUserID(0);
  manager.SetDispatchServerAddress({});
  EntryPointClient client;
  std::string url = entry.Url("/entry");
  auto* host = engine::SceneObject::New("start")->AddComponent<JobRunner>();
  using Exchange = std::function<engine::Routine()>;
  // Wrapped in functions, so that a routine is made only when the one before it has succeeded. All
  // three use the same client, which carries the nonce and the token from one exchange to the
  // next.
  for (const Exchange& exchange :
       {Exchange([&] { return client.RequestNonce(url); }), Exchange([&] { return client.RequestWalletAuth(url); }),
        Exchange([&] { return client.RequestEntryServer(url, 0); })}) {
    engine::RoutineHandle running = host->StartRoutine(exchange());
    ASSERT_TRUE(RunGameUntil([&] { return !running.IsRunning(); }));
    ASSERT_EQ(client.GetResult()->ResultCode, SystemResultCode::Success);
  }
  std::atomic<int> key = 0;
  // Replaces the fixture's answer to catch the key: the 4711 from the entry answer has to arrive
  // in the first request to the dispatch server. The new answer must name the home town again,
  // since nothing of the old one is kept.
  dispatch.On<Kivra::DSAccountAuthReq>([&](const Kivra::DSAccountAuthReq& request) {
    key = request.GlobalSessionKey();
    auto account = Make<Kivra::DSAccountAuthAck>(0);
    account->SetMyTownId(kTown);
    return account;
  });
  auto context = std::make_shared<AuthCtxStart>();
  manager.BeginDSAuthSession(context);
  EXPECT_TRUE(RunLogin([&] { return context->IsTownReady(); }));
  EXPECT_EQ(key, 4711);
}

TEST_F(LoginTest, TriesOnceMoreWhenTheLastSessionIsStillThere) {
  std::atomic<int> refused = 0;
  auto duplicated = Make<Kivra::TSAccountAuthAck>(9);
  town.On<Kivra::TSAccountAuthReq>([&](auto&) -> std::shared_ptr<Record> {
    refused++;
    // Refuses each new session, because the player's last one still exists.
    town.Send(*duplicated);
    town.HangUp();
    // Nothing is left to answer, as the refusal went out before the connection was closed.
    return nullptr;
  });
  auto context = std::make_shared<AuthCtxStart>();
  manager.BeginDSAuthSession(context);
  ASSERT_TRUE(RunLogin([&] { return refused == 1; }));
  // During these 2.5 seconds there is neither a second try nor a message. The dispatch server
  // still counts the two requests of the first try.
  RunGame(2.5);
  EXPECT_EQ(dispatch.Received().size(), 2u);
  EXPECT_THAT(TakeResults(), IsEmpty());
  ASSERT_TRUE(RunLogin([&] { return refused == 2; }));
  // The second try starts over at the dispatch server, so two requests for each try make four.
  EXPECT_EQ(dispatch.Received().size(), 4u);
  Shown shown;
  ASSERT_TRUE(RunLogin([&] { return !(shown = TakeResults()).empty(); }));
  EXPECT_THAT(shown, ElementsAre(Pair(6509, Default)));
  // Waits longer than before the second try, to see that no third one follows and that nothing
  // more is told.
  RunGame(5);
  EXPECT_EQ(refused, 2);
  EXPECT_THAT(TakeResults(), IsEmpty());
}

TEST_F(LoginTest, ANewPlayerMakesAnAvatar) {
  // This answer names no home town, unlike the fixture's. That is what makes the player a new one.
  dispatch.Answer<Kivra::DSAccountAuthReq>(Make<Kivra::DSAccountAuthAck>(0));
  // Results 7 and 8 let a new player go on, although the table at the end of the tests expects
  // 9999 and 6508 for them when the handler is called directly.
  struct {
    int result;
    int code;  // 0 if the player goes on to make an avatar
  } cases[] = {{0, 0}, {8, 0}, {7, 0}, {1, 6500}, {6, 6506}, {10, 6510}};
  for (auto& c : cases) {
    auto session = Make<Kivra::TSAccountAuthAck>(c.result);
    // Marks the answer of this case. With result 8 the wait below ends at 108, so it cannot be
    // satisfied by what an earlier case has left behind.
    session->Setseconds(c.result + 100);
    town.Answer<Kivra::TSAccountAuthReq>(session);
    auto context = std::make_shared<AuthCtxStart>();
    manager.BeginDSAuthSession(context);
    ASSERT_TRUE(RunLogin([&] { return manager.DiffSeconds == c.result + 100; }));
    RunGame(1);
    if (c.code) {
      EXPECT_THAT(TakeResults(), ElementsAre(Pair(c.code, Default))) << c.result;
    } else {
      EXPECT_THAT(TakeResults(), IsEmpty()) << c.result;
      EXPECT_EQ(manager.GetAuthContext(), context) << c.result;
    }
    // After a case with code 0 the context is still active, so it is ended before the next sign-in
    // begins.
    manager.EndAuthSessions();
  }
}

TEST_F(LoginTest, RegistersAnAvatar) {
  auto context = std::make_shared<AuthCtxStart>();
  // There is no sign-in in this test, so the peer has to take the place of the connected town
  // server before anything is sent.
  town.BecomeTownServer();
  town.Answer<Kivra::AvatarRegisterReq>(Make<Kivra::AvatarRegisterAck>(6));
  bool isTold = false;
  NetworkHelper::SendAvatarRegister(
      kPlayer, {}, std::make_shared<Kivra::AvatarOutfit>(), {}, {}, context, [&] { isTold = true; }, 3);
  // The callback comes for a refusal as well. Result 6 is told to the player as 6805, for which
  // the game runs a little longer.
  ASSERT_TRUE(RunGameUntil([&] { return isTold; }));
  RunGame(0.1);
  EXPECT_THAT(TakeResults(), ElementsAre(Pair(6805, Default)));
}

// The cases build on each other: a peer keeps the handler it was given last, and whether the
// player is in a town follows from the case before. Moving a case can therefore change the action
// that is expected.
TEST_F(LoginTest, TellsThePlayerWhenAServerIsGone) {
  DataManager::Instance().MyAvatar = std::make_shared<MyAvatarData>(kPlayer);
  auto start = [] { return std::make_shared<AuthCtxStart>(); };
  auto visit = [] { return std::make_shared<AuthCtxVisitTown>(5, 0, false, 0); };
  auto hangUp = [](GamePeer& peer) {
    // Refers to the peer that was passed in and not to a local, so the handler stays valid after
    // hangUp has returned.
    return [&peer](auto&) -> std::shared_ptr<Record> {
      peer.HangUp();
      return nullptr;
    };
  };
  dispatch.On<Kivra::DSTownBookingReq>(hangUp(dispatch));
  EXPECT_THAT(RunToFailure(start()), ElementsAre(Pair(4501, Default)));
  // The code is the same as for the start above, but a player who is connected to a town can
  // remain there. Only the action differs.
  town.BecomeTownServer();
  EXPECT_THAT(RunToFailure(visit()), ElementsAre(Pair(4501, RemainTown)));
  // The dispatch server sends the reason before it closes the connection.
  dispatch.On<Kivra::DSTownBookingReq>([&](auto&) -> std::shared_ptr<Record> {
    dispatch.Send(*Make<Kivra::DSTownBookingAck>(2));
    dispatch.HangUp();
    return nullptr;
  });
  // The reason wins over the lost connection: result 2 gives 6101 and not 4501.
  EXPECT_THAT(RunToFailure(start()), ElementsAre(Pair(6101, Default)));

  // Books a place again, so that the following cases get as far as the town server.
  auto booking = Make<Kivra::DSTownBookingAck>(0);
  booking->SetTownServerIp("127.0.0.1");
  booking->SetTownServerPort(town.Port());
  dispatch.Answer<Kivra::DSTownBookingReq>(booking);
  town.On<Kivra::AvatarTownLoginVisitReq>(hangUp(town));
  EXPECT_THAT(RunToFailure(start()), ElementsAre(Pair(4501, Default)));
  // The server of the town that the player leaves closes the connection. At the second visit there is none from the
  // beginning.
  town.BecomeTownServer();
  town.On<Kivra::AvatarTownLoginPrepareReq>(hangUp(town));
  EXPECT_THAT(RunToFailure(visit()), ElementsAre(Pair(4501, Default)));
  manager.SetInTown();
  EXPECT_THAT(RunToFailure(visit()), ElementsAre(Pair(4501, Default)));
  // The player is still in a town, and stays there if the dispatch server cannot be reached.
  town.BecomeTownServer();
  manager.SetDispatchServerAddress({"127.0.0.1", 1});
  EXPECT_THAT(RunToFailure(visit()), ElementsAre(Pair(4501, RemainTown)));
  manager.SetDispatchServerAddress({"127.0.0.1", dispatch.Port()});
  // The town server stops before the dispatch server does. The other way round this case could not
  // be reached, because the way into a town leads through a booking.
  town.Stop();
  EXPECT_THAT(RunToFailure(start()), ElementsAre(Pair(4501, Default)));
  // The dispatch server cannot be reached. The manager itself reports that.
  dispatch.Stop();
  EXPECT_THAT(RunToFailure(start()), ElementsAre(Pair(4500, Default)));
  TakeComplaints();
}

TEST_F(LoginTest, TellsOfALostConnectionWhoseTurnWasClearedAway) {
  JobManager& jobs = JobManager::Instance();
  dispatch.On<Kivra::DSAccountAuthReq>([&](auto&) -> std::shared_ptr<Record> {
    dispatch.HangUp();
    return nullptr;
  });
  // Static, so that the lambda below needs no capture. The lambda object is gone once Push has
  // been called, while its coroutine goes on and would still read captures from it.
  static bool isBusy;
  isBusy = true;
  // Occupies the job queue, so that the report of the lost connection has to wait behind it.
  JobHelper::Push([]() -> engine::Routine {
    while (isBusy) co_yield nullptr;
  }());
  manager.BeginDSAuthSession(std::make_shared<AuthCtxStart>());
  ASSERT_TRUE(RunLogin([&] {
    return !dispatch.Received().empty() && manager.GetConnectionState(TSocketType::DS) == ConnectionState::Disconnected;
  }));
  RunGame(1);
  // Throws away the waiting jobs, the report among them. The player has to be told of the lost
  // connection all the same.
  jobs.Clear();
  isBusy = false;
  RunGame(1);
  EXPECT_THAT(TakeResults(), ElementsAre(Pair(4501, Default)));
  TakeComplaints();
}

TEST_F(LoginTest, GivesUpAfterAWhile) {
  // A server that never accepts a connection: its queue has room for one, which is taken.
  asio::io_context context;
  asio::ip::tcp::acceptor server(context);
  server.open(asio::ip::tcp::v4());
  // Port 0 lets the system choose a free one, which is read back from the acceptor below.
  server.bind({asio::ip::address_v4::loopback(), 0});
  server.listen(0);
  // Never accepted, so it holds the one place in the queue and has to live until the test ends.
  asio::ip::tcp::socket first(context);
  first.connect(server.local_endpoint());
  manager.SetDispatchServerAddress({"127.0.0.1", server.local_endpoint().port()});
  manager.BeginDSAuthSession(std::make_shared<AuthCtxStart>());
  RunGame(0.2);
  // Turns the clock instead of waiting. After about 29.4 seconds nothing may be told yet, and the
  // next turn takes the attempt past 30 seconds, where it is given up with 4500.
  engine::Clock::Turn(29);
  RunGame(0.2);
  EXPECT_THAT(TakeResults(), IsEmpty());
  engine::Clock::Turn(1);
  RunGame(0.2);
  EXPECT_THAT(TakeResults(), ElementsAre(Pair(4500, Default)));
  manager.EndAuthSessions();
  TakeComplaints();
}

TEST_F(LoginTest, VisitsAnotherTown) {
  DataManager::Instance().MyAvatar = std::make_shared<MyAvatarData>(kPlayer);
  Me().HomeTownID = kTown;
  town.BecomeTownServer();
  // Neither value is expected below, so a 0 found there must have come from a request.
  std::atomic<std::int64_t> townId = -1, guild = -1;
  town.On<Kivra::AvatarTownLoginVisitReq>([&](const Kivra::AvatarTownLoginVisitReq& request) {
    townId = request.TownId(), guild = request.AssociationId();
    return Make<Kivra::AvatarTownLoginVisitAck>(2);
  });
  // The refusal comes when the player has already left the old town, so the action leads back home
  // and not to the town before.
  EXPECT_THAT(RunToFailure(std::make_shared<AuthCtxVisitTown>(88, 1, true, 0)), ElementsAre(Pair(6605, BackToMyTown)));
  // One peer plays both towns. The first two messages go to the town that is left, the other two
  // to the one that is visited.
  EXPECT_THAT(town.Received(), ElementsAre("AvatarTownLoginPrepareReq", "TSAccountByeReq", "TSAccountAuthReq",
                                           "AvatarTownLoginVisitReq"));
  EXPECT_EQ(townId, 88);
  EXPECT_EQ(guild, 0);
  RunToFailure(std::make_shared<AuthCtxVisitTown>(88, 1, true, 5));
  // With 5 as the last argument the request names the association and sends 0 for the town,
  // although 88 was given. Without it, as above, the town is sent and the association is 0.
  EXPECT_EQ(townId, 0);
  EXPECT_EQ(guild, 5);
  EXPECT_THAT(RunToFailure(std::make_shared<AuthCtxRecoverToMyTown>()), ElementsAre(Pair(6605, Default)));
  // The way home asks for the player's own id and not for HomeTownID, which is kTown here.
  EXPECT_EQ(townId, kPlayer);
}

TEST_F(LoginTest, NeedsTheDispatchServerOnlyUntilAPlaceIsBooked) {
  DataManager::Instance().MyAvatar = std::make_shared<MyAvatarData>(kPlayer);
  // Sends the booking by hand, because the connection has to close after it and not before.
  dispatch.On<Kivra::DSTownBookingReq>([&](auto&) -> std::shared_ptr<Record> {
    auto booking = Make<Kivra::DSTownBookingAck>(0);
    booking->SetTownServerIp("127.0.0.1");
    booking->SetTownServerPort(town.Port());
    dispatch.Send(*booking);
    dispatch.HangUp();
    return nullptr;
  });
  town.BecomeTownServer();
  // Without an answer the sign-in stands still at this step, and the test decides when it goes on.
  town.Answer<Kivra::AvatarTownLoginPrepareReq>(nullptr);
  town.Answer<Kivra::AvatarTownLoginVisitReq>(nullptr);
  manager.BeginDSAuthSession(std::make_shared<AuthCtxVisitTown>(88, 1, false, 0));
  ASSERT_TRUE(RunLogin([&] { return !town.Received().empty(); }));
  RunGame(1);
  // The dispatch server is gone by now, but the place is booked, so its loss must not be reported.
  EXPECT_THAT(TakeResults(), IsEmpty());
  town.Send(*Make<Kivra::AvatarTownLoginPrepareAck>(0));
  EXPECT_TRUE(RunLogin([&] { return town.Received().back() == "AvatarTownLoginVisitReq"; }));
}

TEST_F(LoginTest, SetsTheClockByTheServer) {
  town.BecomeTownServer();
  manager.UpdateServerTime(kServerTime);
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(1));
  // Compared exactly, as no game time has passed since the server's time was set.
  EXPECT_EQ(manager.Now(), kServerTime) << "summer time has begun";
  engine::Clock::SetTimeZone({});
  RunGame(10);
  EXPECT_NEAR((manager.Now() - kServerTime).TotalSeconds(), 10, 0.001);
  auto time = Make<Kivra::AvatarQueryTimeAck>(0);
  time->SetDate(kServerTime.AddMinutes(3));
  time->Setseconds(60);
  town.Answer<Kivra::AvatarQueryTimeReq>(time);
  manager.Diff = engine::TimeSpan::FromHours(1);  // pretends that the device's clock was set
  JobHelper::Pause();                             // as while a town is loaded
  manager.OnApplicationFocus(true);
  // Coming back into focus undoes the false hour at once, even before the server is heard: the
  // clock again reads ten seconds after kServerTime.
  EXPECT_NEAR((manager.Now() - kServerTime).TotalSeconds(), 10, 0.001) << "until the server answers";
  ASSERT_TRUE(RunGameUntil([&] { return manager.Now() == kServerTime.AddMinutes(3); }));
  // Resumed only now, which shows that the server's time takes effect while the jobs are paused.
  JobHelper::Resume();
  EXPECT_EQ(manager.DiffSeconds, 60);
}

// ---- Every refusal and its code

struct Refusals {
  const char* name;
  std::function<void(int result, bool visit)> tell;
  // Expected when the handler is called for a visit. Without a visit the action is Default in each
  // row.
  UIManager::ResultAction whenVisiting;
  // The server's result and the code that the player sees: {2, 6001} in the first row means that
  // result 2 is told as 6001. Results without a code of their own share 9999.
  std::vector<std::pair<int, int>> codes;
};

// Ack is deduced from the handler, so a row of the table names just the function. The ack made
// here lives until the handler returns, and handlers get no more than a reference to it.
template <class Ack>
auto Tell(void (*handler)(const Ack&, bool)) {
  return [handler](int result, bool visit) { handler(*Make<Ack>(result), visit); };
}

TEST_F(LoginTest, HasACodeForEveryRefusal) {
  using namespace PayloadJobDispatcher;
  Refusals all[] = {
      {"DSAccountAuth",
       Tell(PayloadJobDispatcher::OnDSAccountAuthAck),
       RemainTown,
       {{1, 6000},
        {2, 6001},
        {3, 6003},
        {4, 6004},
        {5, 6005},
        {6, 6006},
        {7, 9999},
        {8, 6008},
        {9, 6009},
        {10, 6011},
        {11, 9999},
        {15, 9999},
        {99, 9999}}},
      {"DSTownBooking",
       Tell(OnDSTownBooking),
       RemainTown,
       {{1, 6100}, {2, 6101}, {3, 6103}, {4, 6102}, {5, 6104}, {6, 9999}}},
      {"TSAccountAuth",
       Tell(OnTSAccountAuth),
       BackToMyTown,
       {{1, 6500},
        {2, 6501},
        {3, 6503},
        {4, 6504},
        {5, 6505},
        {6, 6506},
        {7, 9999},
        {8, 6508},
        {9, 6509},
        {10, 6510},
        {11, 9999}}},
      {"LoginPrepare", Tell(OnAvatarTownLoginPrepare), RemainTown, {{1, 7000}, {2, 7001}, {3, 9999}}},
      {"LoginVisit",
       Tell(OnAvatarTownLoginVisit),
       BackToMyTown,
       {{1, 6602},
        {2, 6605},
        {3, 6606},
        {4, 6607},
        {5, 6608},
        {6, 6609},
        {7, 6610},
        {8, 6611},
        {9, 6612},
        {10, 6613},
        {11, 6614},
        {12, 9999},
        {13, 8200},
        {14, 1100},
        {15, 9999}}},
      {"AvatarRegister",
       [](int result, bool) { OnAvatarRegister(*Make<Kivra::AvatarRegisterAck>(result)); },
       Default,
       {{1, 6800},
        {2, 6801},
        {3, 6802},
        {4, 6803},
        {5, 6804},
        {6, 6805},
        {7, 6806},
        {8, 6807},
        {9, 6808},
        {10, 6809},
        {11, 6810},
        {12, 6811},
        {13, 6812},
        {14, 9999}}},
      {"Error",
       [](int code, bool) {
         // Built by hand, since Make sets a result and this record carries a code. Codes 1 to 3
         // pass through unchanged, 4 and 5 change places, and 6 becomes 9999.
         auto error = std::make_shared<Kivra::ErrorAck>();
         error->SetCode(static_cast<Kivra::ErrorCode>(code));
         OnError(error, nullptr);
       },
       Default,
       {{1, 1}, {2, 2}, {3, 3}, {4, 5}, {5, 4}, {6, 9999}}},
  };
  for (Refusals& refusals : all) {
    for (auto [result, code] : refusals.codes) {
      for (bool visit : {false, true}) {
        refusals.tell(result, visit);
        RunGame();
        RunGame();
        // Empties the list for the next case as well. A handler that tells the player twice would
        // show up as an extra element.
        EXPECT_THAT(TakeResults(), ElementsAre(Pair(code, visit ? refusals.whenVisiting : Default)))
            << refusals.name << " " << result;
      }
    }
  }
  // A server under maintenance is reported on a screen of its own.
  PayloadJobDispatcher::OnDSAccountAuthAck(*Make<Kivra::DSAccountAuthAck>(16), false);
  RunGame();
  RunGame();
  EXPECT_THAT(TakeResults(), IsEmpty());
  TakeComplaints();  // the complaint that there is no interface to show the pop-up
}

}  // namespace
