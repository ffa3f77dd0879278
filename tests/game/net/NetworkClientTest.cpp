/*
 * Runs the client against a peer on a local socket and checks how answers, notices and failures
 * come out at its two callbacks. The first writes arrived records into told, together with the
 * Note of the request they answer; the second collects result codes. A request that gets no answer
 * ends with its Note in disposed. Most waiting is done by running the game until a condition
 * holds, while the tests on slow answers turn the clock. Set port before Open, since the second
 * callback compares each result with it.
 */
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/net/NetworkManager.h"
#include "game/net/transport/MessageHash.h"
#include "game/net/transport/NetweorkClient.h"
#include "schema/Registry.h"
#include "schema/wire/Login.h"
#include "schema/wire/Peer.h"
#include "schema/wire/Town.h"
#include "tests/support/game/GamePeer.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

#include <atomic>
#include <stdexcept>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The user data of a request. Notes when it is disposed of.
class Note final : public IDisposable {
 public:
  explicit Note(std::string text, std::vector<std::string>& disposed) : text(std::move(text)), disposed(disposed) {}
  void Dispose() override { disposed.push_back(text); }

  std::string text;
  std::vector<std::string>& disposed;
};

class NetworkClientTest : public GameTest {
 protected:
  NetworkClientTest() {
    NetworkManager::Instance().IsOffline(TSocketType::TS);  // registers the messages that NetStats counts
    for (auto* type : Kivra::ArrivingTypes()) messages[MessageHash::ToId(*type)] = type;
    client = std::make_unique<NetweorkClient>(
        messages,
        [this](auto& record, auto& userData) {
          auto note = std::dynamic_pointer_cast<Note>(userData);
          told.push_back(std::string(record->GetRecordType().ShortName()) + (note ? " to " + note->text : ""));
          // The exchange empties then before calling it, so it runs once even if it throws or
          // sends a request. The record is already in told by that time.
          if (then) std::exchange(then, nullptr)();
        },
        [this](auto result) {
          // Codes and HasReported take the same lock, so a result may come in from another thread.
          // There is no lock for told, which relies on records being handed over while the game
          // runs.
          std::lock_guard guard(lock);
          codes.push_back(static_cast<int>(result->ResultCode));
          EXPECT_EQ(std::dynamic_pointer_cast<SystemResultWithNetwork>(result)->ServerPort, port);
        });
  }

  void Connect() {
    port = peer.Port();
    client->Open("127.0.0.1", port);
    // Both ends must know of the connection, since a test may let the peer send at once. A failed
    // ASSERT leaves only this function, and the test goes on.
    ASSERT_TRUE(WaitFor(ConnectionState::Connected));
    ASSERT_TRUE(RunGameUntil([this] { return peer.ConnectionCount() > 0; }));
  }
  bool WaitFor(ConnectionState state) {
    return RunGameUntil([&] { return client->GetConnectionState() == state; });
  }
  void Send(std::string name) {
    client->Send(std::make_shared<Kivra::TownSelectReq>(), std::make_shared<Note>(std::move(name), disposed));
  }
  bool HasTold(std::size_t count) {
    return RunGameUntil([&] { return told.size() >= count; });
  }
  std::vector<int> Codes() {
    std::lock_guard guard(lock);
    return std::exchange(codes, {});
  }
  bool HasReported() {
    return RunGameUntil([this] {
      std::lock_guard guard(lock);
      return !codes.empty();
    });
  }

  std::atomic<int> answered = 0;
  GamePeer peer;
  int port = 0;
  NetweorkClient::MessageMap messages;
  std::vector<std::string> told, disposed;
  std::function<void()> then;
  std::mutex lock;
  std::vector<int> codes;
  // Declared last and so destroyed first: its callbacks use the members above.
  std::unique_ptr<NetweorkClient> client;
};

TEST_F(NetworkClientTest, SendsOneRequestAtATimeAndPairsTheAnswers) {
  peer.On<Kivra::TownSelectReq>([this](auto&) -> std::shared_ptr<GamePeer::Record> {
    // If the client had sent more than one request at a time, more would have arrived by now.
    EXPECT_EQ(peer.Received().size(), answered + 1u);
    peer.Send(Kivra::TSAccountSessionDuplicateNoti());
    // Counted before the choice below, so 2 stands for the second request, b. Its ErrorAck must be
    // paired with b although it is not the usual type of answer.
    answered++;
    return answered == 2 ? std::shared_ptr<GamePeer::Record>(std::make_shared<Kivra::ErrorAck>())
                         : std::make_shared<Kivra::TownSelectAck>();
  });
  Connect();
  for (auto name : {"a", "b", "c"}) Send(name);
  ASSERT_TRUE(HasTold(6));
  EXPECT_THAT(told, ElementsAre("TSAccountSessionDuplicateNoti", "TownSelectAck to a", "TSAccountSessionDuplicateNoti",
                                "ErrorAck to b", "TSAccountSessionDuplicateNoti", "TownSelectAck to c"));
  EXPECT_THAT(disposed, IsEmpty());
  // An answer that no request waits for is ignored.
  peer.Send(Kivra::TownSelectAck());
  // This notice arrives behind the stray answer, so once it is told, that one has been read too.
  // The six records from before and this one make seven.
  peer.Send(Kivra::TSAccountSessionDuplicateNoti());
  ASSERT_TRUE(HasTold(7));
  EXPECT_EQ(told.back(), "TSAccountSessionDuplicateNoti");
}

TEST_F(NetworkClientTest, RoutesDoNotWait) {
  Connect();
  Send("a");
  Send("b");
  // Request a gets no answer and holds b back, but a route does not queue: the peer receives a and
  // the route, not b.
  client->SendRouteTo(std::make_shared<Kivra::EmotionRoute>(), P2POption::UnreliableSend);
  ASSERT_TRUE(RunGameUntil([this] { return peer.Received().size() == 2; }));
  EXPECT_THAT(peer.Received(), ElementsAre("TownSelectReq", "EmotionRoute"));
  peer.Send(Kivra::EmotionRoute());
  ASSERT_TRUE(HasTold(1));
  EXPECT_THAT(told, ElementsAre("EmotionRoute"));
}

TEST_F(NetworkClientTest, DealsWithAnswersThatCameBeforeTheEnd) {
  peer.On<Kivra::TownSelectReq>([this](auto&) {
    peer.Send(Kivra::TownSelectAck());
    peer.HangUp();
    return nullptr;
  });
  Connect();
  Send("a");
  Send("b");
  ASSERT_TRUE(RunGameUntil([this] { return !disposed.empty() && !told.empty(); }));
  EXPECT_THAT(told, ElementsAre("TownSelectAck to a"));
  // Only b is left to dispose of, as a was answered before the line was cut. A request sent
  // without a connection, like c below, is disposed of at once.
  EXPECT_THAT(disposed, ElementsAre("b"));
  EXPECT_EQ(client->GetConnectionState(), ConnectionState::Disconnected);
  EXPECT_FALSE(client->IsOffline());
  Send("c");
  EXPECT_THAT(disposed, ElementsAre("b", "c"));
  EXPECT_THAT(Codes(), IsEmpty());
}

TEST_F(NetworkClientTest, ReportsWhatItCannotRead) {
  struct {
    // A payload begins with four bytes of id. "abc" is too short for one and gives 4001, as does a
    // known id with an unreadable body; an id missing from the map gives 4002. The connection must
    // outlive these errors, as all cases use the same one.
    std::string payload;
    int code;
  } cases[] = {
      {"abc", 4001},
      {"abcd and more", 4002},
      {GamePeer::Payload(Kivra::TownSelectAck()).substr(0, 4) + "\x15\x02\x19\xFC\xFF\xFF\xFF\xFF\x07", 4001},
      {GamePeer::Payload(Kivra::TownSelectReq()), 4002},  // a server never sends a request
  };
  Connect();
  for (auto& c : cases) {
    peer.SendBytes(GamePeer::Frame(c.payload));
    ASSERT_TRUE(HasReported()) << c.code;
    EXPECT_THAT(Codes(), ElementsAre(c.code));
  }
  // In this mode an unknown id is passed over without a code, and the notice sent behind it shows
  // that it has been read. The setting is shared, so it is reset below.
  GameManager::EntryMeta->CompatibilityMode = true;
  peer.SendBytes(GamePeer::Frame("abcd and more"));
  peer.Send(Kivra::TSAccountSessionDuplicateNoti());
  ASSERT_TRUE(HasTold(1));
  *GameManager::EntryMeta = {};
  EXPECT_THAT(Codes(), IsEmpty());
}

// A request that contains itself and therefore cannot be written.
#pragma GCC diagnostic ignored "-Winvalid-offsetof"
class EndlessReq final : public Kivra::ReqBase {
 public:
  static std::shared_ptr<EndlessReq> Make() {
    auto request = std::make_shared<EndlessReq>();
    // The request now owns itself, so it can be freed only after Inner has been set to null again.
    request->Inner = request;
    return request;
  }
  const engine::thrift::RecordType& GetRecordType() const override { return kRecordType; }
  static const engine::thrift::Field kFields[];
  static const engine::thrift::RecordType kRecordType;

  std::shared_ptr<EndlessReq> Inner;
  struct {
    bool Inner : 1 = true;
  } isset;
};
const engine::thrift::Field EndlessReq::kFields[] = {
    {"Inner", 1, offsetof(EndlessReq, Inner), engine::thrift::ValueType(EndlessReq::kRecordType)}};
const engine::thrift::RecordType EndlessReq::kRecordType = {
    "Kivra.EndlessReq",  1,      engine::thrift::Role::Request, sizeof(EndlessReq), offsetof(EndlessReq, isset),
    EndlessReq::kFields, nullptr};

TEST_F(NetworkClientTest, GoesOnWithTheNextRequestWhenOneCannotBeWritten) {
  peer.Answer<Kivra::TownSelectReq>(std::make_shared<Kivra::TownSelectAck>());
  Connect();
  std::shared_ptr<EndlessReq> endless = EndlessReq::Make();
  Send("a");
  client->Send(endless, std::make_shared<Note>("endless", disposed));
  Send("b");
  ASSERT_TRUE(HasTold(2));
  EXPECT_THAT(told, ElementsAre("TownSelectAck to a", "TownSelectAck to b"));
  EXPECT_THAT(disposed, ElementsAre("endless"));
  // The failure is reported for the one request and does not end the connection, or b would have
  // had no answer.
  EXPECT_THAT(Codes(), ElementsAre(4000));
  engine::Clock::Turn(20);
  client->Update();
  EXPECT_FALSE(client->IsHighLatency());  // the request that could not be written does not count as waiting
  endless->Inner = nullptr;
}

TEST_F(NetworkClientTest, GoesOnAfterAHandlerThatFails) {
  peer.Answer<Kivra::TownSelectReq>(std::make_shared<Kivra::TownSelectAck>());
  Connect();
  then = [] { throw std::runtime_error("no hands"); };
  Send("a");
  Send("b");
  ASSERT_TRUE(HasTold(2));
  // The handler failed, so the client disposes of the user data, which it leaves alone after a
  // handler that succeeds.
  EXPECT_THAT(disposed, ElementsAre("a"));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[the handler of Kivra.TownSelectAck] no hands"));
}

TEST_F(NetworkClientTest, WatchesHowLongAnswersTake) {
  GameManager::applicationFocusedAt = {};
  Connect();
  Send("a");
  // The time without an answer adds up over the turns: 4.9 s is still fine, 5.1 s is high latency,
  // 15.1 s is offline, and at 119.1 s the connection still stands.
  engine::Clock::Turn(4.9);
  client->Update();
  EXPECT_FALSE(client->IsHighLatency());
  engine::Clock::Turn(0.2);
  client->Update();
  EXPECT_TRUE(client->IsHighLatency());
  EXPECT_FALSE(client->IsOffline());
  engine::Clock::Turn(10);
  client->Update();
  EXPECT_TRUE(client->IsOffline());
  engine::Clock::Turn(104);
  client->Update();
  EXPECT_EQ(client->GetConnectionState(), ConnectionState::Connected);
  // After a pause in the background the client waits a little longer for the answer.
  engine::Clock::Turn(10);
  GameManager::applicationFocusedAt = engine::Clock::LocalNow();
  client->Update();
  EXPECT_EQ(client->GetConnectionState(), ConnectionState::Connected);
  // The return to the foreground at 129.1 s kept the connection alive, although the next test
  // loses its own after 121 s. Six seconds later, at 135.1 s, the client gives up with 4007.
  engine::Clock::Turn(6);
  client->Update();
  EXPECT_EQ(client->GetConnectionState(), ConnectionState::Disconnected);
  EXPECT_THAT(Codes(), ElementsAre(4007));
  EXPECT_THAT(disposed, ElementsAre("a"));
  EXPECT_FALSE(client->IsOffline());
}

TEST_F(NetworkClientTest, NoticesSilenceAlsoAfterAHandlerHasSentTheNextRequest) {
  GameManager::applicationFocusedAt = {};
  peer.On<Kivra::TownSelectReq>(
      [this](auto&) { return answered++ ? nullptr : std::make_shared<Kivra::TownSelectAck>(); });
  Connect();
  // Request b is sent while the answer to a is still being handled. Its own wait must count from
  // then on, or the silence after it would go unnoticed.
  then = [this] { Send("b"); };
  Send("a");
  ASSERT_TRUE(HasTold(1));
  engine::Clock::Turn(121);
  client->Update();
  EXPECT_THAT(Codes(), ElementsAre(4007));
  EXPECT_THAT(disposed, ElementsAre("b"));
}

TEST_F(NetworkClientTest, CountsAsBrokenWhenTooManyWait) {
  Connect();
  for (int i = 0; i < 4; i++) Send("a");
  EXPECT_FALSE(client->IsOffline());
  // Nothing is answered here, so all of them wait: four are still fine, the fifth is one too many.
  // Close disposes of the one already sent as well as the queued ones.
  Send("a");
  EXPECT_TRUE(client->IsOffline());
  client->Close();
  EXPECT_FALSE(client->IsOffline());
  EXPECT_EQ(disposed.size(), 5u);
}

TEST_F(NetworkClientTest, ReportsAnAddressThatIsNone) {
  port = 0;
  client->Open("127.0.0.1", 0);
  // Port 0 is refused within Open, so no game turn is needed. The unknown host below is reported
  // later, and the state may change after the report, hence the second wait.
  EXPECT_EQ(client->GetConnectionState(), ConnectionState::Disconnected);
  EXPECT_THAT(Codes(), ElementsAre(4500));
  port = 80;
  client->Open("no.such.server.invalid", 80);
  ASSERT_TRUE(HasReported());
  EXPECT_THAT(Codes(), ElementsAre(4500));
  EXPECT_TRUE(WaitFor(ConnectionState::Disconnected));
  TakeComplaints();
}

// Connections are made and lost while the client sends, opens and closes at any time.
TEST_F(NetworkClientTest, SurvivesDisorder) {
  peer.On<Kivra::TownSelectReq>([this](auto&) {
    if (++answered % 7 == 0) peer.HangUp();
    return std::make_shared<Kivra::TownSelectAck>();
  });
  port = peer.Port();
  std::size_t sent = 0;
  // Runs at least 300 rounds and goes on until an answer has been told, so the sum below does not
  // rest on disposed requests alone.
  for (int i = 0; i < 300 || told.empty(); i++) {
    if (client->GetConnectionState() == ConnectionState::Disconnected) client->Open("127.0.0.1", port);
    for (int j = 0; j < 3; j++, sent++) Send("a");
    if (i % 11 == 0) client->Close();
    engine::MainThread::WaitAndRunPosted(0.002);
  }
  client->Close();
  ASSERT_TRUE(RunGameUntil([&] { return told.size() + disposed.size() >= sent; }));
  // A request must end exactly once, answered or disposed of. The wait above would also accept a
  // larger sum, this line does not.
  EXPECT_EQ(told.size() + disposed.size(), sent);
  TakeComplaints();
}

TEST_F(NetworkClientTest, TakesAFloodInItsOrder) {
  constexpr int kCount = 10000;
  std::vector<int> levels;
  client = std::make_unique<NetweorkClient>(
      messages,
      [&](auto& record, auto&) {
        levels.push_back(static_cast<int>(dynamic_cast<Kivra::TSAccountSyncNFTDataNoti&>(*record).Op()));
      },
      [](auto) { ADD_FAILURE(); });
  Connect();
  std::string flood;
  for (int i = 0; i < kCount; i++) {
    Kivra::TSAccountSyncNFTDataNoti noti;
    // The frame's number travels as Op, so a lost or swapped frame shows up as a wrong number at
    // its place.
    noti.SetOp(static_cast<Kivra::SyncNFTOperate>(i));
    flood += GamePeer::Frame(GamePeer::Payload(noti));
  }
  peer.SendBytes(flood);
  ASSERT_TRUE(RunGameUntil([&] { return levels.size() >= kCount; }));
  for (int i = 0; i < kCount; i++) ASSERT_EQ(levels[static_cast<std::size_t>(i)], i);
}

}  // namespace
