#include "game/wallet/WalletABI.h"

#include "engine/platform/crypto/SecretStore.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/services/PackingManager.h"
#include "game/wallet/WalletAccount.h"
#include "sandbox/Sandbox.h"
#include "schema/wire/Nft.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/RequestTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using GameWallet::WalletABI::AskForBurned;
using GameWallet::WalletABI::Burn;

namespace {

constexpr const char* kContract = "0xA1b2C3d4E5f60718293a4B5c6D7e8F9012345678";

// A player with a wallet. The test answers for the town server.
class BurnedTokens : public RequestTest {
 protected:
  BurnedTokens() {
    engine::SecretStore::Instance().Remove("burned_tokens");
    FindNode();
    DataManager::Instance().Account->WalletAccout = std::make_shared<GameWallet::WalletAccount>(
        GameWallet::WalletAccount{"0x2c7536E3605D9C16a7a3D7b1898e529396a65c23",
                                  "4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318"});
  }
  ~BurnedTokens() override {
    DataManager::Instance().SetContractInfo(nullptr);
    DataManager::Instance().Account->WalletAccout = nullptr;
    EXPECT_THAT(sandbox->Complaints(), testing::IsEmpty());
  }

  void FindNode() {
    auto contracts = std::make_shared<Kivra::GetContractInfoAck>();
    contracts->SetSerratRPC(fmt::format("http://127.0.0.1:{}/chain", sandbox->WebPort()));
    DataManager::Instance().SetContractInfo(contracts);
  }
  // Returns the transaction that the client reports to the town server, or "alert ..." if the player is told of a
  // failure.
  std::string Outcome() {
    std::string alert;
    EXPECT_TRUE(RunUntil([&] {
      Run(0.02);
      alert = std::exchange(widgets.lastWarningMessage, {});
      return !waiting.empty() || !alert.empty();
    }));
    if (waiting.empty()) return "alert " + alert;
    auto request = std::dynamic_pointer_cast<Kivra::ItemUnPackReq>(waiting.front().first);
    return request ? request->UnpackTx() : "another request";
  }
  static sandbox::Mischief Says(const std::string& text) {
    return {.Bytes = fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\n\r\n{}", text.size(), text)};
  }
  void Accept() { Answer(RecordOf<Kivra::ItemUnPackAck>("{}")); }
  static bool IsAnyKept() { return engine::SecretStore::Instance().Get("burned_tokens") != "[]"; }
  // Expects that the client has no burned token left to report.
  void ExpectToForget() {
    AskForBurned();
    EXPECT_TRUE(RunUntil([&] { return Run(0.02), !IsAnyKept(); }));
    EXPECT_TRUE(waiting.empty());
  }

  std::unique_ptr<Sandbox> sandbox = Sandbox::Start();
};

TEST_F(BurnedTokens, AreToldToTheServerUntilItAcceptsThem) {
  Burn("171", kContract);
  std::string transaction = Outcome();
  ASSERT_EQ(transaction.size(), 66u) << transaction;
  auto request = std::static_pointer_cast<Kivra::ItemUnPackReq>(waiting.front().first);
  EXPECT_EQ(request->TokenId(), "171");
  EXPECT_EQ(request->ContractAddress(), kContract);
  EXPECT_EQ(request->UserAddress(), "0x2c7536E3605D9C16a7a3D7b1898e529396a65c23");
  Answer(RecordOf<Kivra::ItemUnPackAck>(R"({"Result": "NoCapacity"})"));

  AskForBurned();
  EXPECT_EQ(Outcome(), transaction);
  Answer(nullptr);  // the connection is lost
  AskForBurned();
  EXPECT_EQ(Outcome(), transaction);
  EXPECT_TRUE(IsAnyKept());
  Accept();
  ExpectToForget();
  EXPECT_EQ(sandbox->CountOf("eth_sendRawTransaction"), 1);
  TakeComplaints();
}

TEST_F(BurnedTokens, AreBurnedOnceWhateverBreaks) {
  // The chain has accepted the transaction, but its answer is lost.
  sandbox->Misbehave("eth_sendRawTransaction", {.IsCut = true});
  Burn("5", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  Burn("5", kContract);
  std::string transaction = Outcome();
  ASSERT_EQ(transaction.size(), 66u) << transaction;
  Accept();
  ExpectToForget();

  // The chain refuses to burn a token twice. Then the client has nothing to report.
  Burn("5", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  ExpectToForget();

  // The player tries again at once, and reaches a node that does not know the transaction yet.
  sandbox->Misbehave("eth_sendRawTransaction", {.IsCut = true});
  Burn("8", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  sandbox->Misbehave("eth_getTransactionByHash", {.Bytes = "HTTP/1.1 200 OK\r\n\r\n"
                                                           R"({"result": null})"});
  Burn("8", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  // The next node is too busy to look for the transaction.
  sandbox->Misbehave("eth_getTransactionByHash", Says(R"({"error": {"code": -32005, "message": "limit exceeded"}})"));
  AskForBurned();
  EXPECT_EQ(Outcome().size(), 66u);
  Answer(nullptr);
  AskForBurned();
  EXPECT_EQ(Outcome().size(), 66u);
  Accept();
  ExpectToForget();

  // Two tokens that are burned at the same time are reported one after the other.
  Burn("6", kContract);
  Burn("7", kContract);
  std::string first = Outcome();
  Accept();
  EXPECT_NE(Outcome(), first);
  Accept();
  EXPECT_EQ(sandbox->CountOf("eth_sendRawTransaction"), 7);
  TakeComplaints();
}

// The game ended or the connection was lost before the chain received the transaction, so no server can know of the
// burn.
TEST_F(BurnedTokens, AreAskedForOnceTheChainHasThem) {
  auto signInAgain = [this, contracts = DataManager::Instance().ContractInfo] {
    DataManager::Instance().SetContractInfo(nullptr);
    AskForBurned();
    Answer(contracts);
  };
  sandbox->Misbehave("eth_sendRawTransaction", {.Status = 500});
  Burn("5", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  signInAgain();
  EXPECT_TRUE(RunUntil([&] { return Run(0.02), sandbox->CountOf("eth_getTransactionByHash") == 1; }));
  Burn("5", kContract);
  std::string transaction = Outcome();
  ASSERT_EQ(transaction.size(), 66u) << transaction;
  Answer(nullptr);
  EXPECT_TRUE(waiting.empty()) << "it was asked for too early";
  signInAgain();
  EXPECT_EQ(Outcome(), transaction);
  EXPECT_EQ(Answer(RecordOf<Kivra::ItemUnPackAck>(R"({"Result": "InternalErr"})")), Effects());
  signInAgain();
  EXPECT_EQ(Outcome(), transaction);
  Accept();

  // Another device has burned the token first, so the chain has reverted this transaction.
  Burn("6", kContract);
  Outcome();
  Answer(nullptr);
  sandbox->Misbehave("eth_getTransactionReceipt", {.Bytes = "HTTP/1.1 200 OK\r\n\r\n"
                                                            R"({"result": {"status": "0x0"}})"});
  ExpectToForget();
  TakeComplaints();
}

TEST_F(BurnedTokens, AreTakenAfterANewStartOfTheChain) {
  TemporaryFolder folder;
  auto start = [&] {
    sandbox = nullptr;
    sandbox = Sandbox::Start({.Kept = folder.Path() + "/World.json"});
    FindNode();
  };
  start();
  sandbox->Misbehave("eth_sendRawTransaction", {.Status = 500});
  Burn("5", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  start();
  Burn("5", kContract);
  EXPECT_EQ(Outcome().size(), 66u) << "it has been signed already";
  Accept();
  ExpectToForget();
  TakeComplaints();
}

// The chain was slow, so the server gave up after accepting the transaction. The player's list has the token again,
// although it is burned.
TEST_F(BurnedTokens, AreToldAgainWhenTheServerHasAcceptedThemInVain) {
  auto list = [](const char* status) {
    auto box = fmt::format(R"([{{"TokenId": "5", "ContractAddress": "{}", "ItemId": "50102", "BoxStatus": "{}"}}])",
                           kContract, status);
    PackingManager::Instance().SetPackingDataList(true, {}, {}, {}, RecordsOf<Kivra::BoxParse>(box), {});
  };
  Burn("5", kContract);
  std::string transaction = Outcome();
  Accept();
  list("Packed");
  Burn("5", kContract);
  EXPECT_EQ(Outcome(), transaction) << "no other burn of it would count";
  Accept();
  list("Packed");
  AskForBurned();
  EXPECT_EQ(Outcome(), transaction);
  Accept();

  // The node does not know the transaction when it is asked for the first time.
  list("Packed");
  sandbox->Misbehave("eth_getTransactionByHash", Says(R"({"result": null})"));
  AskForBurned();
  EXPECT_TRUE(RunUntil([&] { return Run(0.02), sandbox->CountOf("eth_getTransactionByHash") == 3; }));
  Run(0.2);
  EXPECT_TRUE(waiting.empty());
  AskForBurned();
  EXPECT_EQ(Outcome(), transaction);
  Accept();

  list("UnPacking");
  AskForBurned();
  Run(0.2);
  EXPECT_TRUE(waiting.empty());
  EXPECT_TRUE(IsAnyKept());
  PackingManager::Instance().ClearPackingDatas();
  ExpectToForget();
}

TEST_F(BurnedTokens, GiveWhatWasInThemWhateverTheNodeSays) {
  const std::string kNonsense[] = {"",
                                   "null",
                                   "[]",
                                   "{",
                                   R"({"result": 5})",
                                   R"({"result": "0xZZ"})",
                                   R"({"result": {"status": 7}})",
                                   R"({"error": "\ud83d"})",
                                   R"({"result": []})",
                                   R"({"result": ")" + std::string(100'000, '7') + "\"}",
                                   std::string(50'000, '['),
                                   "{\"error\": \"\xff\xfe\"}"};
  const char* kQuestions[] = {"eth_chainId", "eth_gasPrice", "eth_getTransactionCount", "eth_sendRawTransaction",
                              "eth_getTransactionByHash"};
  int number = 100;
  for (const char* question : kQuestions) {
    for (const std::string& nonsense : kNonsense) {
      SCOPED_TRACE(question + (": " + nonsense.substr(0, 50)));
      std::string token = std::to_string(number++), outcome;
      sandbox->Misbehave(question, Says(nonsense));
      for (int tries = 0; tries < 3 && outcome.size() != 66; tries++) {
        Burn(token, kContract);
        outcome = Outcome();
      }
      ASSERT_EQ(outcome.size(), 66u) << outcome;
      Accept();
    }
  }
  ExpectToForget();
  TakeComplaints();
}

TEST_F(BurnedTokens, AreNotThoseThatNobodyCanName) {
  struct {
    std::string token, contract;
  } cases[] = {{"5", ""}, {"5", "0x12"}, {"", kContract}, {"five", kContract}};
  for (auto& c : cases) {
    Burn(c.token, c.contract);
    EXPECT_EQ(Outcome(), "alert MainNetDown") << c.token << " of " << c.contract;
  }
  sandbox->Misbehave("eth_chainId", {.Status = 500});
  Burn("5", kContract);
  EXPECT_EQ(Outcome(), "alert MainNetDown");
  EXPECT_EQ(sandbox->CountOf("eth_sendRawTransaction"), 0);
  TakeComplaints();
}

}  // namespace
