/*
 * Checks how EntryPointClient turns the answers of a web server into result codes, and what it
 * stores when the entry succeeds. Run serves one prepared answer from a local server, drives the
 * chosen exchange as a routine until it ends, and returns code and message as one string. It also
 * keeps the request and the result, so a test can look at them after the call. Well-formed answers
 * come from the same serializer that the game uses, and broken ones are put together by hand.
 */
#include "engine/scene/SceneObject.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/jobs/JobRunner.h"
#include "game/data/AccountInfo.h"
#include "game/data/ConnectionInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/net/transport/EntryPointClient.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/services/ImageUploader.h"
#include "schema/wire/Login.h"
#include "tests/support/HttpServer.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

namespace {

using testing::HasSubstr;
using EntryResult = Kivra::ESEntryPointResult;
using WalletResult = Kivra::WalletAddressAuthResult;

// The body holds just the record. Which type it is stands in the X-MessageId header, taken from
// the type of the ack.
template <class Ack>
std::string Answer(const Ack& ack) {
  std::string body;
  ProtocolSerializerFactory::Create()->Serialize(body, ack);
  return HttpServer::Answer(200, body, "X-MessageId: " + std::to_string(Ack::kRecordType.messageId) + "\r\n");
}

class EntryPointClientTest : public GameTest {
 protected:
  enum Exchange { Nonce, Wallet, Entry };

  EntryPointClientTest() {
    engine::SceneObject* tools = engine::SceneObject::New("tools");
    // A successful entry writes picture addresses into the tools and the uploader, so both have to
    // exist before a client runs.
    GameManager::Tools = tools->AddComponent<InGameTools>();
    GameManager::Tools->profileHQUploader = tools->AddComponent<ImageUploader>();
  }

  // Returns the code and the text of the result.
  std::string Run(Exchange exchange, std::string answer) {
    // The handler refers to locals of Run, which is enough because the server ends with the same
    // call.
    HttpServer server([&](auto& request) {
      asked = request;
      return answer;
    });
    EntryPointClient client;
    std::string url = server.Url("/entry");
    engine::Routine routine = exchange == Nonce    ? client.RequestNonce(url)
                              : exchange == Wallet ? client.RequestWalletAuth(url)
                                                   : client.RequestEntryServer(url, 77);
    auto running = engine::SceneObject::New("host")->AddComponent<JobRunner>()->StartRoutine(std::move(routine));
    EXPECT_TRUE(RunGameUntil([&] { return !running.IsRunning(); }));
    last = client.GetResult();
    // Clears away what this exchange complained about, as many callers provoke a failure on
    // purpose.
    TakeComplaints();
    // The space stays when the message is empty, which is why the expected strings look like "0 "
    // or "1501 ".
    return std::to_string(static_cast<int>(last->ResultCode)) + " " + last->LogMessage;
  }

  // Both hold the latest exchange only, as each Run overwrites them.
  HttpServer::Request asked;
  std::shared_ptr<SystemResult> last;
};

Kivra::ESEntryPointAck Entrance() {
  Kivra::ESEntryPointAck ack;
  ack.SetDispatchServerIp("127.0.0.1");
  ack.SetDispatchServerPort(4000);
  ack.SetGlobalSessionKey(31);
  ack.SetAvatarId(5'000'000'000'000'000'000);
  ack.SetImageServerUrl("http://pictures//");
  ack.SetImageDownloadUrl("http://more/");
  return ack;
}

TEST_F(EntryPointClientTest, LearnsTheDispatchServer) {
  EXPECT_EQ(Run(Entry, Answer(Entrance())), "0 ");
  EXPECT_EQ(asked.Method, "POST");
  EXPECT_EQ(asked.Headers["accept"], "application/x-thrift");
  EXPECT_EQ(asked.Headers["x-messageid"], std::to_string(Kivra::ESEntryPointReq::kRecordType.messageId));
  auto request = ProtocolSerializerFactory::Create()->Deserialize<Kivra::ESEntryPointReq>(std::string_view(asked.Body));
  // 77 is the town id that Run hands to RequestEntryServer.
  EXPECT_EQ(request->TownId(), 77);
  EXPECT_EQ(request->Version()->AssetBundle(), 1005201);

  EXPECT_EQ(GameManager::Connection->DispatchUrl, "127.0.0.1");
  EXPECT_EQ(GameManager::Connection->GlobalSessionKey, 31);
  EXPECT_EQ(GameManager::Connection->ProfileImageDownloadUrl, "http://more/");
  EXPECT_EQ(GameManager::Account->UserID(), 5'000'000'000'000'000'000);
  EXPECT_EQ(GameManager::Tools->profileHQUploader->apiUrl, "http://pictures/ProfileImage");
  EXPECT_EQ(GameManager::Tools->profileDownloadUrl, "http://more");
}

TEST_F(EntryPointClientTest, HasACodeForEveryRefusal) {
  // The codes do not follow the order of the results, for example 3 gives 1510 and 4 gives 1507,
  // so each pair is written out. Results without a code of their own give 1502 and a text: 7 is
  // shown by its name, and 99, which has none, by its number.
  struct {
    int result;
    const char* shown;
  } cases[] = {{1, "1503 "},
               {2, "1504 "},
               {3, "1510 "},
               {4, "1507 "},
               {5, "1508 "},
               {6, "1509 "},
               {8, "1512 "},
               {9, "1506 "},
               {14, "1517 "},
               {15, "1518 "},
               {7, "1502 Undefined error: BadClientInfo_unused"},
               {99, "1502 Undefined error: 99"}};
  for (auto& c : cases) {
    Kivra::ESEntryPointAck ack;
    ack.SetResult(static_cast<EntryResult>(c.result));
    EXPECT_EQ(Run(Entry, Answer(ack)), c.shown) << c.result;
  }
}

TEST_F(EntryPointClientTest, TellsBrokenAnswersApart) {
  std::string noId = HttpServer::Answer(200, std::string(1, '\0'));
  // Starts with digits on purpose: a parser that stops at the first letter would take this for 12.
  std::string letters = HttpServer::Answer(200, std::string(1, '\0'), "X-MessageId: 12ab\r\n");
  // Names the right message id, so the client gets past the header and fails at the body.
  auto broken = [](auto& type) {
    return HttpServer::Answer(200, "\x15", "X-MessageId: " + std::to_string(type.messageId) + "\r\n");
  };
  std::string error = HttpServer::Answer(500, "");
  Kivra::NonceAck badNonce;
  badNonce.SetResult(WalletResult::BadToken);
  // The same fault is told differently by each exchange. Status 500 gives 1501 without a text for
  // the entry, but 1500 with the status in the text for the nonce.
  struct {
    Exchange exchange;
    std::string answer;
    const char* shown;
  } cases[] = {
      {Entry, noId, "1502 Illegal Entrypoint Response"},
      {Entry, letters, "1502 Illegal Entrypoint Response"},
      {Entry, broken(Kivra::ESEntryPointAck::kRecordType), "1502 "},
      {Entry, Answer(Kivra::ESEntryPointAck()), "1502 "},  // required fields are missing
      {Entry, error, "1501 "},
      {Nonce, noId, "2500 Nonce proto error"},
      {Nonce, broken(Kivra::NonceAck::kRecordType), "2500 Nonce proto error"},
      {Nonce, Answer(badNonce), "2500 Nonce proto error"},
      {Nonce, error, "1500 HTTP status 500"},
  };
  for (auto& c : cases) EXPECT_EQ(Run(c.exchange, c.answer), c.shown) << c.answer;
  // The last case above was a nonce, so the entry fails once more to leave its own result in last.
  // The cast gives null unless that result is of the type that carries the HTTP status.
  Run(Entry, error);
  EXPECT_EQ(std::dynamic_pointer_cast<SystemResultWithHttp>(last)->HttpErrorCode, 500);
  // No server listens at this address.
  EntryPointClient client;
  // Run would start a server of its own, so the routine is driven by hand here.
  auto running = engine::SceneObject::New("host")->AddComponent<JobRunner>()->StartRoutine(
      client.RequestEntryServer("http://127.0.0.1:1/", 0));
  EXPECT_TRUE(RunGameUntil([&] { return !running.IsRunning(); }));
  EXPECT_EQ(client.GetResult()->ResultCode, SystemResultCode::EntryPoint_NetworkFailed);
  TakeComplaints();
}

}  // namespace
