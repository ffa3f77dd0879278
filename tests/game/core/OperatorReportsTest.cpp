/*
 * Checks two reports that the game sends over HTTP: error messages to a hook and the push token to
 * the entry server. A local server keeps the latest request in `asked_` and answers with
 * `status_`, and the tests wait for the request before they decode its body. Addresses, token and
 * account are global, so the destructor resets them for the tests that follow.
 */
#include "game/core/OperatorReports.h"

#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/wire/Push.h"
#include "tests/support/EngineTest.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

namespace {

class OperatorReportsTest : public engine::EngineTest {
 protected:
  ~OperatorReportsTest() override {
    GameConfig::Build::ErrorReportUrl.clear();
    DataManager::Instance().FrieBaseToken.clear();
    GameManager::Account->Reset();
    *GameManager::EntryMeta = {};
  }

  bool Arrives(int count) {
    return RunUntil([&] { return server_.RequestCount() >= count; });
  }

  // `asked_` and `status_` stand before `server_`, so the server, whose handler uses both, is
  // destroyed first.
  HttpServer::Request asked_;
  int status_ = 200;
  HttpServer server_{[this](const HttpServer::Request& request) {
    asked_ = request;
    return HttpServer::Answer(status_, "");
  }};
};

}  // namespace

TEST_F(OperatorReportsTest, WhateverWentWrongIsValidJson) {
  // No address is set yet, so this message goes nowhere, and the first request to arrive is the
  // one about "no".
  GameObservable::SendToLark("There is no chat room.");
  GameConfig::Build::ErrorReportUrl = server_.Url("/hook");
  GameManager::Account->SetUserID(5);
  // Quotes, a line break and a byte that is not valid UTF-8 would each spoil JSON that was pasted
  // together unescaped.
  GameObservable::SendToLark("said \"no\"\n\xff");
  ASSERT_TRUE(Arrives(1));
  auto body = nlohmann::json::parse(asked_.Body);
  EXPECT_EQ(asked_.Headers["content-type"], "application/json");
  EXPECT_EQ(body["msg_type"], "text");
  EXPECT_THAT(body["content"]["text"].get<std::string>(),
              testing::MatchesRegex("time: ....:..:..:..:..:.., UserID: 50000, Error: said \"no\"\n.*"));

  status_ = 500;
  GameObservable::SendToLark("again");
  EXPECT_TRUE(RunUntil([&] { return !TakeComplaints().empty(); }));
}

TEST_F(OperatorReportsTest, ThePushTokenBelongsToAPlayer) {
  GameManager::EntryMeta->EntryUrl = server_.Url("/entry");
  GameManager::EntryMeta->AplVersion = 1;
  DataManager::Instance().FrieBaseToken = "token";
  // Setting 0 must not send the token: the request that arrives first has to carry the player's
  // ID, 50000 for the 5 set next.
  GameManager::Account->SetUserID(0);
  GameManager::Account->SetUserID(5);
  ASSERT_TRUE(Arrives(1));
  auto request = ProtocolSerializerFactory::Create()->Deserialize<Kivra::FirebaseUpdateReq>(asked_.Body);
  EXPECT_EQ(request->AvatarId(), 50000);
  EXPECT_EQ(request->Token(), "token");
}
