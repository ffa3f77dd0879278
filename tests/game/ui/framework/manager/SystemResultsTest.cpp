/*
 * Checks what becomes of a SystemResult: PrecheckSystemResult() writes it to the log, and
 * ProcessSystemResult() turns it, together with the wanted action, into a dialog, a brief warning
 * or nothing. Report() sends a result and waits for the dialog; Message(), IsSeen() and Press()
 * then work on the last system message, which has to exist for the latter two. Some tests also
 * change static state of the game, such as the time of the last focus.
 */
#include "game/data/SystemResult.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "tests/support/Fingers.h"
#include "tests/support/OtherThreads.h"
#include "tests/support/game/TownWidgetTest.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

namespace {

using Code = SystemResultCode;
using Action = UIManager::ResultAction;
using testing::ElementsAre;
using testing::IsEmpty;

class SystemResultsTest : public TownWidgetTest {
 protected:
  SystemResultsTest() {
    tables.Set("L10N.SystemString", R"({"DS_BannedAccount": "Locked out ({$0}).",
                                        "LudrinHub_LoginFailed": "No sign-in ({$0}).",
                                        "TS_CannotVisitTown": "No visit ({$0})."})");
  }

  // Gives the dialog time to open, then discards the log lines written for the result, which only
  // the first test looks at.
  void Report(const std::shared_ptr<SystemResult>& result, Action action = Action::Default) {
    ui.ProcessSystemResult(result, action);
    Run(0.8);
    TakeComplaints();
  }
  void Report(Code code, Action action = Action::Default) { Report(SystemResult::New(code), action); }

  // Returns the text of the message that is shown, or an empty string.
  std::string Message() const { return widgets.lastSysMessage ? widgets.lastSysMessage->text : std::string(); }
  bool IsSeen(std::string_view part) const {
    const SceneObject* found = widgets.lastSysMessage->object->Find(part);
    return found && found->IsActive();
  }
  void Press(std::string_view part) {
    Fingers::Click(widgets.lastSysMessage->object->Find(part));
    Run(0.8);
  }

  using SceneObject = engine::SceneObject;
};

TEST_F(SystemResultsTest, WritesDownWhatIsKnown) {
  // Builds an exception "failed" with "no route" nested in it. The log line expected below names
  // the innermost one, as that is the actual cause.
  auto inner = [] {
    try {
      try {
        throw std::runtime_error("no route");
      } catch (...) {
        std::throw_with_nested(std::runtime_error("failed"));
      }
    } catch (...) {
      return std::current_exception();
    }
  };
  // An empty line stands for a result that is no failure: the check returns false and writes
  // nothing. The other cases show what is appended when known: message, HTTP status, exception,
  // log text and address. Code 77 has no name, so its number is written.
  const std::pair<std::shared_ptr<SystemResult>, std::string> cases[] = {
      {SystemResult::Success, ""},
      {std::make_shared<SystemResultWithMessage>(Code::DS_BannedAccount, "Go away"), "DS_BannedAccount ==> Go away"},
      {SystemResult::New("http://x/", Code::Meta_HttpFailed)->SetHttpError(404),
       "Meta_HttpFailed ==> [HttpStatus:404] @http://x/"},
      {SystemResult::New("lake", 7, Code::Network_ConnectionFailed)->SetException(inner()),
       "Network_ConnectionFailed ==> no route @lake:7"},
      {SystemResult::New(static_cast<Code>(77))->SetLog("Odd"), "77 ==> Odd @"},
  };
  for (auto& [result, line] : cases) {
    EXPECT_EQ(ui.PrecheckSystemResult(*result), !line.empty());
    auto written = TakeComplaints();
    if (line.empty()) {
      EXPECT_THAT(written, IsEmpty());
    } else {
      EXPECT_THAT(written, ElementsAre(testing::HasSubstr("[ERR] " + line)));
    }
  }
}

TEST_F(SystemResultsTest, TellsThePlayerWhatIsWrong) {
  // The number in brackets replaces {$0}. For a hub failure, the hub's own code follows after S,
  // so 1001 and -3 give 1001-S-3. TS_BadTownId takes the general text about failed visits, the
  // version message brings its own text, and a code without name or text is shown as its bare
  // number.
  const struct {
    std::shared_ptr<SystemResult> result;
    Action action;
    std::string message;
  } cases[] = {
      {SystemResult::New(Code::DS_BannedAccount), Action::Default, "Locked out (6011)."},
      {SystemResult::New(Code::DS_BannedAccount), Action::RemainTown, "Locked out (6011)."},
      {SystemResult::New(Code::TS_BadTownId), Action::BackToMyTown, "No visit (6605)."},
      {std::make_shared<SystemResultOnLudrinHub>(Code::LudrinHub_LoginFailed, -3, "?"), Action::Default,
       "No sign-in (1001-S-3)."},
      {std::make_shared<SystemResultOnLudrinHub>(Code::LudrinHub_ClientVersionMessage, 1, "There is a new one."),
       Action::Default, "There is a new one."},
      {SystemResult::New(static_cast<Code>(77)), Action::Default, "77"},
  };
  for (auto& c : cases) {
    Report(c.result, c.action);
    EXPECT_EQ(Message(), c.message);
    EXPECT_TRUE(IsSeen("Child/B1/Yes"));
    // Removes the dialog, so that the next case cannot be answered by the text of this one.
    widgets.lastSysMessage->object->DestroyNow();
  }
}

TEST_F(SystemResultsTest, OnlyWhoCanTryAgainIsAskedTo) {
  std::string texts = engine::Files::Read("assets/data/en/SystemString.json").value();
  tables.Set("L10N.SystemString", texts);
  auto lines = nlohmann::json::parse(texts);
  int asked = 0;
  for (int code = 1; code < 10000; code++) {
    auto line = lines.find(NameOf(static_cast<Code>(code)));
    // Only codes whose text in the real English table offers another try are reported. The missing
    // entry has to be tested first, since line may not be read at the end.
    if (line == lines.end() || line->get<std::string>().find("try again") == std::string::npos) continue;
    Report(static_cast<Code>(code));
    Press("Child/B1/Yes");
    EXPECT_FALSE(engine::Window::IsEnding()) << line.key();
    engine::Window::Close();
    if (widgets.lastSysMessage) widgets.lastSysMessage->object->DestroyNow();
    TakeComplaints();  // there is no server to connect to
    asked++;
  }
  // Guards against a pass without a single check, for instance if the wording in the table changed
  // and no line matched.
  EXPECT_GT(asked, 0);
  // Waits for connections that are still being tried, so that they do not fail in the next test.
  FinishWithOtherThreads();
  Run(0.8);
  TakeComplaints();
}

TEST_F(SystemResultsTest, AFailedVisitForWantOfANetworkIsOnlyMentioned) {
  Report(Code::EntryPoint_NetworkFailed, Action::RemainTown);
  // The missing network leads to a short warning, and no system dialog may open beside it.
  EXPECT_EQ(widgets.lastWarningMessage, "alert_cannot_visit_town");
  EXPECT_EQ(Message(), "");
}

TEST_F(SystemResultsTest, WhoPlaysElsewhereIsNotToldOfTheLostConnectionToo) {
  Report(Code::TS_DuplicatedLogin);
  std::string message = Message();
  // The lost connection follows from the sign-in elsewhere, so the dialog has to keep the first
  // explanation.
  Report(Code::Network_Disconnected);
  EXPECT_EQ(Message(), message);
}

TEST_F(SystemResultsTest, WhoComesBackIsNotToldOfTheLostConnection) {
  // Pretends that the game came to the front just now, while the player is in the Avatar scene. A
  // lost connection is then passed over in silence, but more than three seconds later the same
  // report has to bring up a message.
  GameManager::applicationFocusedAt = engine::Clock::UtcNow();
  GameManager::CurrentScene = SceneType::Avatar;
  Report(Code::Network_Disconnected);
  EXPECT_EQ(Message(), "");
  engine::Scenes::Run(3);
  Report(Code::Network_Disconnected);
  EXPECT_NE(Message(), "");
}

TEST_F(SystemResultsTest, AGameThatIsTooOldLeavesNoChoice) {
  Report(Code::Appversion_Low);
  // Without the closing button the player cannot dismiss the message and go on playing.
  EXPECT_FALSE(IsSeen("Child/Close"));
  LookAt("TooOld");
}

TEST_F(SystemResultsTest, ANewerGameCanWait) {
  Report(std::make_shared<SystemResultOnLudrinHub>(Code::LudrinHub_ClientVersionMessage, -1, "There is a new one."));
  Press("Child/B2/No");
  // Declining the update has to set this static flag. The exchange reads it and resets it at once,
  // so that it does not carry over into another test.
  EXPECT_TRUE(std::exchange(FrontendSceneMain::continueOnCheckVersion, false));
}

}  // namespace
