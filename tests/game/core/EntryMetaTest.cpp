/*
 * Checks how the entry meta is read from JSON, downloaded, kept for a while and turned into result
 * codes. Download starts a local server with a prepared answer, points the configuration to it and
 * calls Run, which subscribes to the download and waits for its end. A good answer is stored in
 * the global EntryMeta together with its time, and later calls use it instead of asking again. The
 * fixture therefore resets these globals after each test.
 */
#include "engine/platform/files/Preferences.h"
#include "engine/platform/time/Clock.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaDownload.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/data/SystemResult.h"
#include "tests/support/EngineTest.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include <atomic>

using GameManager::EntryMeta;
using nlohmann::json;
using testing::HasSubstr;
using enum SystemResultCode;

namespace {

class EntryMetaTest : public engine::EngineTest {
 protected:
  ~EntryMetaTest() override {
    EntryMeta = std::make_shared<EntryMetaInfo>();
    // Without this the next test could take the entry meta for freshly downloaded and never ask
    // its server.
    GameManager::EntryMetaUpdatedAt = {};
    GameConfig::Build::EntryMetaUrl.clear();
    GameConfig::Network::TarvelWebRequestTimeOuInSec = 15;
    GameSetting::Instance().GuestLogin = false;
  }

  // Returns a successful answer of the operators with this content.
  static std::string Accept(const json& content) {
    // The content is JSON written as a string inside JSON, so the reader has to parse twice. An
    // answer can thus be well formed outside and still fail inside.
    return json{{"Code", 200}, {"Data", {{"Content", content.dump()}}}}.dump();
  }

  // Returns the result of the download when the server answers with this body and status.
  SystemResultCode Download(const std::string& body, int status = 200) {
    std::string answer = HttpServer::Answer(status, body);
    HttpServer server([&](const HttpServer::Request& request) {
      asked_ = request.Method + " " + request.Body;
      return answer;
    });
    GameConfig::Build::EntryMetaUrl = server.Url("/query") + "/";
    if (!custom_.empty()) engine::Preferences::Instance().SetString("Cumstom_Server_Address", server.Url(custom_));
    SystemResultCode code = Run();
    // Adds up the requests over several servers. A call that is answered without the network
    // leaves the sum as it was.
    count_ += server.RequestCount();
    return code;
  }

  SystemResultCode Run() {
    SystemResultCode code = UnknownResult;
    bool isDone = false;
    // The result comes either as a value or as an exception with a SystemResult inside, and both
    // end up in the code. A failure must set isDone too, or the wait below would go on until it
    // gives up.
    auto subscription = GameObservable::GetObservable_DownloadEntryMeta().Subscribe(
        [&](const std::shared_ptr<SystemResult>& result) { code = result->ResultCode; },
        [&](std::exception_ptr failure) {
          try {
            std::rethrow_exception(failure);
          } catch (const SystemResultException& e) {
            code = e.SystemResult->ResultCode;
            log_ = e.SystemResult->LogMessage;
          }
          isDone = true;
        },
        [&] { isDone = true; });
    EXPECT_TRUE(RunUntil([&] { return isDone; }));
    return code;
  }

  std::string asked_, log_, custom_;
  int count_ = 0;
};

}  // namespace

TEST_F(EntryMetaTest, TakesOverWhatTheAnswerHas) {
  EntryMetaInfo meta;
  // Text is accepted for other types where it can be read as such: "TRUE" gives true and "7" gives
  // 7.
  meta.FromJson({{"EntryUrl", "here"}, {"AplVersion", 1}, {"CBT", 1}, {"HideWallet", "TRUE"}, {"Revision", "7"}});
  EXPECT_EQ(meta.GetEntryUrl(), "here");
  EXPECT_FALSE(meta.CBT) << "a number is neither yes nor no";
  EXPECT_TRUE(meta.HideWallet);
  EXPECT_EQ(meta.Revision, 7);

  // Values that do not fit leave the earlier ones alone: 15.5 is no whole number, and null does
  // not clear the address. The timeout goes straight into the global configuration.
  meta.FromJson({{"Revision", 15.5}, {"EntryUrl", nullptr}, {"CBT", true}, {"TarvelWebRequestTimeOuInSec", 40}});
  EXPECT_EQ(meta.Revision, 7);
  EXPECT_EQ(meta.EntryUrl, "here");
  EXPECT_TRUE(meta.CBT);
  EXPECT_EQ(GameConfig::Network::TarvelWebRequestTimeOuInSec, 40);

  std::string text;
  meta.FillGameInfo(text);
  EXPECT_THAT(text, HasSubstr("EntryUrl=here [00FFFF]# Url for entry server[-]\n"));
  EXPECT_THAT(text, HasSubstr("CBT=True [00FFFF]# CBT[-]\n"));
  // AppVersion was in neither answer, and the text lists just the values that have come.
  EXPECT_THAT(text, Not(HasSubstr("AppVersion")));
}

TEST_F(EntryMetaTest, HidesTokensFromTheStoresReviewers) {
  EntryMetaInfo meta;
  // An AplVersion equal to the client's own store version switches the review mode on. It
  // overrules the false for HidePacking in the same answer and selects the other asset address.
  meta.FromJson({{"AplVersion", std::string(GameConfig::Build::StoreVersion())},
                 {"HidePacking", false},
                 {"AssetUrl", "all"},
                 {"AplAssetUrl", "reviewers"}});
  EXPECT_TRUE(meta.APL && meta.HidePacking && meta.HideORV && meta.HideWallet);
  EXPECT_EQ(meta.GetAssetUrl(), "reviewers");
}

TEST_F(EntryMetaTest, IsDownloadedOnceInHalfAnHour) {
  EXPECT_EQ(Download(Accept({{"EntryUrl", "first"}, {"AplVersion", 1}})), Success);
  EXPECT_EQ(asked_, R"(POST {"Type":"AOS"})");
  // This answer is never fetched, since the first one is still fresh. The request count stays at
  // 1.
  EXPECT_EQ(Download(Accept({{"EntryUrl", "second"}})), Success);
  EXPECT_EQ(count_, 1);
  EXPECT_EQ(EntryMeta->EntryUrl, "first");
  // Moves the time of the last download back by 31 minutes instead of waiting for the half hour to
  // pass.
  GameManager::EntryMetaUpdatedAt = GameManager::EntryMetaUpdatedAt - engine::TimeSpan::FromMinutes(31);
  EXPECT_EQ(Download(Accept({{"EntryUrl", "second"}})), Success);
  EXPECT_EQ(EntryMeta->EntryUrl, "second");
}

TEST_F(EntryMetaTest, TurnsOldClientsAway) {
  int rings = 0;
  auto subscription = GameObservable::OnAppVersionLowError.Subscribe([&] { rings++; });
  EXPECT_EQ(Download(Accept({{"AppVersion", "99999"}, {"AplVersion", 1}})), Appversion_Low);
  // The server has ended with Download, so this code has to come from the entry meta already held.
  // The event still rings a second time.
  EXPECT_EQ(Run(), Appversion_Low) << "asking again does not make the client newer";
  EXPECT_EQ(rings, 2);
  EXPECT_EQ(count_, 1);
  // A version that is no number turns nobody away, and neither does one equal to the client's own.
  for (const std::string& version : {std::string("new"), std::string(GameConfig::Build::StoreVersion())}) {
    EntryMeta->AppVersion = version;
    EXPECT_EQ(Run(), Success) << version;
  }
}

TEST_F(EntryMetaTest, FailsAndTriesAgain) {
  // With the guest login on, the server address chosen in the preferences is used instead of the
  // built-in one.
  GameSetting::Instance().GuestLogin = true;
  struct {
    std::string body;
    int status;
    SystemResultCode code;
    std::string log;
    // Tells whether the chosen address remains in the preferences after the failure. It does so
    // just for the answer with code 200 and no Data.
    bool isServerKept;
  } const kCases[] = {
      {"", 500, EntryMeta_HttpFailed, "", false},
      {"", 200, EntryMeta_Exception, "Invalid format", false},
      {"[]", 200, EntryMeta_Exception, "Invalid format", false},
      {R"({"Data":{}})", 200, EntryMeta_Exception, "Invalid format", false},
      {R"({"Code":400,"Data":{}})", 200, EntryMeta_Exception, "Invalid format", false},
      {R"({"Code":200})", 200, EntryMeta_Exception, "No matching key", true},
      {R"({"Code":"200","Data":3})", 200, EntryMeta_Exception, "Invalid format", false},
      {R"({"Code":200,"Data":{"Content":"no"}})", 200, EntryMeta_Exception, "Invalid format", false},
  };
  custom_ = "/my-own";
  for (auto& [body, status, code, log, isServerKept] : kCases) {
    // Run writes the log only on a failure, so an old text could otherwise pass for a new one.
    log_.clear();
    EXPECT_EQ(Download(body, status), code) << body;
    EXPECT_EQ(log_, log) << body;
    EXPECT_EQ(!engine::Preferences::Instance().GetString("Cumstom_Server_Address").empty(), isServerKept) << body;
  }
  // None of the failures may leave half an answer behind.
  EXPECT_EQ(EntryMeta->hasValues.size(), 0u);

  engine::Preferences::Instance().SetString("Cumstom_Server_Address", "http://127.0.0.1:1/");
  // No connection at all has a code of its own, different from a server that answers with status
  // 500.
  EXPECT_EQ(Run(), EntryMeta_NetworkFailed);
  // Download puts a working address in place of the dead one, and the failures before do not stop
  // it from succeeding.
  EXPECT_EQ(Download(Accept({{"AplVersion", 1}})), Success);
}
