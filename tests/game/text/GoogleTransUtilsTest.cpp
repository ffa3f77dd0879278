/*
 * Runs the translation client, and the texts and screens that use it, against an HTTPS server
 * inside the test. The fixture points the global configuration at that server, whose handler
 * records the last request and sends back whatever `answer` and `status` hold at that moment. A
 * translation is a routine that only advances when it is stepped, either by the test itself or by
 * the frames of engine::Scenes. Afterwards the tests compare the text that came back, the recorded
 * form or the number of requests.
 */
#include "game/text/GoogleTransUtils.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/config/GameConfig.h"
#include "game/text/Locale.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/shared/TranslatedText.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <fstream>
#include <mutex>

namespace {

using GoogleTrans::GoogleTransUtils;

// Runs a local translation service, and keeps its last request.
struct TranslationTest : testing::Test {
  // The server is already running when the body starts, so its certificate and address can be
  // asked for. The client must be given the certificate as an authority, or it would have no
  // reason to accept the connection.
  TranslationTest()
      : server(
            [this](const HttpServer::Request& asked) {
              std::lock_guard lock(mutex);
              request = asked;
              return HttpServer::Answer(status, answer);
            },
            true) {
    std::string file = folder.Path() + "/authority.pem";
    std::ofstream(file) << server.Certificate();
    engine::Http::SetAuthorities(file);
    GameConfig::Translation::Url = server.Url("/language/translate/v2");
    GameConfig::Translation::Key = "se-cret_Key";
  }
  // These settings are global and would otherwise send later tests to a server that is gone.
  ~TranslationTest() override {
    GameConfig::Translation::Url.clear();
    GameConfig::Translation::Key.clear();
    engine::Http::SetAuthorities("");
  }

  // Steps the routine by hand until it ends. "not called" comes back if it ends without calling
  // the callback, which differs from an empty translation.
  std::string Translate(const std::string& text) {
    std::string result = "not called";
    auto routine = GoogleTransUtils::Instance().Translate(text, "", "ko", [&](std::string t) { result = t; });
    RunUntil([&] { return !routine.Step(); });
    return result;
  }

  TemporaryFolder folder;
  std::mutex mutex;
  HttpServer::Request request;
  int status = 200;
  std::string answer = R"({"data": {"translations": [{"translatedText": "안녕"}, {"translatedText": "no"}]}})";
  // Declared last, so that it starts after the members its handler uses and is destroyed before
  // them.
  HttpServer server;
};

TEST_F(TranslationTest, SendsAFormAndReadsTheFirstTranslation) {
  std::string log;
  int listener = engine::AddLogListener([&](auto, std::string_view line) { log += line; });
  EXPECT_EQ(Translate("a b&c é"), "안녕");
  // The listener refers to the local `log`, so it must go before the test returns.
  engine::RemoveLogListener(listener);
  EXPECT_EQ(request.Method, "POST");
  EXPECT_EQ(request.Path, "/language/translate/v2");
  EXPECT_EQ(request.Headers["content-type"], "application/x-www-form-urlencoded");
  // The ampersand has to become %26, or it would end the field q; é is sent as its two UTF-8
  // bytes.
  EXPECT_EQ(request.Body, "format=text&key=se-cret_Key&model=nmt&q=a%20b%26c%20%C3%A9&target=ko");
  EXPECT_EQ(log.find("se-cret"), std::string::npos);
}

TEST_F(TranslationTest, GivesTheTextItselfWhenThereIsNoTranslation) {
  for (std::string other :
       {R"({"error": {"code": 400}})", "<html>", "[]", "7", R"({"data": 5})", "", R"({"data": {"translations": []}})",
        R"({"data": {"translations": {"0": 1}}})", R"({"data": {"translations": [{"translatedText": 5}]}})"}) {
    answer = other;
    // The empty answer stands for a failing server; the others arrive with status 200 but do not
    // hold a usable translation.
    status = other.empty() ? 503 : 200;
    EXPECT_EQ(Translate("text"), "text") << other;
  }
  // Counted after the loop, to show that the two translations below send nothing.
  int asked = server.RequestCount();
  GameConfig::Translation::Url.replace(0, 5, "http");
  EXPECT_EQ(Translate("text"), "text") << "the key must not travel in the open";
  GameConfig::Translation::Url.clear();
  EXPECT_EQ(Translate("text"), "text");
  EXPECT_EQ(server.RequestCount(), asked);
}

TEST_F(TranslationTest, LetsGoOfTheRequestWithTheRoutine) {
  answer.clear();
  bool called = false;
  {
    auto routine = GoogleTransUtils::Instance().Translate("text", "", "ko", [&](std::string) { called = true; });
    // The routine is still waiting for its answer when the block ends and destroys it.
    EXPECT_TRUE(routine.Step());
  }
  RunUntil([&] { return server.RequestCount() > 0; }, 1);
  EXPECT_FALSE(called);
}

// Translates into the player's language in a routine of a component, as screens do.
TEST_F(TranslationTest, TranslatesWhatOthersWrite) {
  engine::Scenes::Reset();
  struct Screen : engine::Component {};
  auto* screen = engine::SceneObject::New()->AddComponent<Screen>();
  Locale::Current().SetLanguage(Language::zh_t);
  std::string result;
  screen->StartRoutine(StringUtil::GetTranslateString("[FF0000]hi[-]", [&](std::string text) { result = text; }));
  // The comma runs a frame first and then tells whether the text has come. The colour tags are not
  // sent: q is only "hi".
  EXPECT_TRUE(RunUntil([&] { return engine::Scenes::RunFrame(), !result.empty(); }));
  EXPECT_EQ(result, "안녕");
  EXPECT_EQ(request.Body, "format=text&key=se-cret_Key&model=nmt&q=hi&target=zh-TW");
  Locale::Current().SetLanguage(Language::en);
  engine::Scenes::Reset();
}

TEST_F(TranslationTest, IsAskedForAgainUntilThereIsOne) {
  engine::Scenes::Reset();
  auto* text = engine::SceneObject::New()->AddComponent<TranslatedText>();
  text->Set("hi");
  auto touch = [&](const std::string& shown) {
    text->OnClickTranslate();
    EXPECT_TRUE(RunUntil([&] { return engine::Scenes::RunFrame(), text->IsTranslated() && text->Shown() == shown; }));
  };
  // Keeps the good answer aside while the server sends something that is not JSON.
  std::string translation = std::exchange(answer, "busy");
  touch("hi");
  answer = translation;
  touch("안녕");
  // The third touch goes back to the original at once, without a request, so the count stays at
  // two.
  text->OnClickTranslate();
  EXPECT_EQ(text->Shown(), "hi");
  EXPECT_EQ(server.RequestCount(), 2);
  engine::Scenes::Reset();
}

TEST_F(TranslationTest, IsNotAskedAboutNothing) {
  bool called = false;
  auto routine = StringUtil::GetTranslateString("", [&](std::string) { called = true; });
  EXPECT_FALSE(routine.Step());
  EXPECT_FALSE(called);
}

TEST(UrlEncode, EscapesWhatIsNotAllowed) {
  EXPECT_EQ(GoogleTransUtils::UrlEncode("a~b/c d[1]%", false), "a~b%2Fc%20d%5B1%5D%25");
  // The leading number decides on the tilde: 1738 escapes it, while 7 leaves it as the call
  // without a number does.
  EXPECT_EQ(GoogleTransUtils::UrlEncode(1738, "a~b", false), "a%7Eb");
  EXPECT_EQ(GoogleTransUtils::UrlEncode(7, "a~b", false), "a~b");
  EXPECT_EQ(GoogleTransUtils::UrlEncode("/a:'b'(c)!*?", true), "/a:'b'(c)!*%3F");
  EXPECT_EQ(GoogleTransUtils::SignAndBase64Encode("The quick brown fox jumps over the lazy dog", "key"),
            "97yD9DBThCSxMpjmqm+xQ+9NWaFJRhdZl0edvC0aPNg=");
}

}  // namespace
