/*
 * Tests the console from the inside out: finding and running commands, reading their parameters,
 * and the windows that show the log. ConsoleWindow builds a small window of labels by hand, so
 * most window tests need no assets, while OpensAndCloses loads the real one. What is logged or
 * typed goes through the one ConsoleManager, and the view shows it in its rows. As the manager is
 * shared, SetUp has to empty it before each window test.
 */
#include "game/console/ConsoleManager.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/console/DevConsole.h"
#include "game/console/GameInfoConsole.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventParam.h"
#include "tests/support/EngineTest.h"

#include <gtest/gtest.h>

namespace {

using engine::InputField;
using engine::Label;
using engine::SceneObject;
using engine::Input::Key;

// A command that notes its arguments.
class Command : public IConsoleCommand {
 public:
  Command(std::string name, ConsoleCommandResult result = ConsoleCommandResult::Succeed)
      : name_(std::move(name)), result_(result) {}
  ConsoleCommandResult Execute(const EventParam& param) override {
    // Cleared first, so it holds the arguments of the last call only.
    got.clear();
    for (int i = 0; i < param.Count(); i++) got.push_back(param.GetString(i));
    // Called just for its exception: with "x" it throws out of Execute before the call is counted,
    // which lets a test see how the console reports it.
    if (name_ == "Number") param.GetInt(0);
    calls++;
    return result_;
  }
  CommandCategory GetCategory() const override { return CommandCategory::Misc; }
  std::string GetCommand() const override { return name_; }
  std::string GetDescription() const override { return "does things"; }
  std::vector<std::string> GetUsage() const override { return {"a", "b"}; }

  int calls = 0;
  std::vector<std::string> got;

 private:
  std::string name_;
  ConsoleCommandResult result_;
};

TEST(ConsoleExecutor, GivesACommandItsParameters) {
  ConsoleExecutor executor;
  auto say = std::make_shared<Command>("Say");
  executor.Add(say);
  // Names match in any case, and blanks and commas both separate parameters, so "one, two,three"
  // gives three. Quotes keep their commas and blanks: "well, good day" stays one parameter.
  struct {
    const char* line;
    std::vector<std::string> parameters;
  } cases[] = {
      {"say", {}},
      {"say ", {}},
      {"SAY one two", {"one", "two"}},
      {"say one, two,three", {"one", "two", "three"}},
      {"say \"well, good day\" 3", {"well, good day", "3"}},
  };
  for (auto& c : cases) {
    executor.Execute(c.line);
    EXPECT_EQ(say->got, c.parameters) << c.line;
  }
  EXPECT_EQ(say->calls, 5);
  // Neither an empty line nor an unknown name may reach the command, so the count stays at the
  // five from the cases.
  executor.Execute("");
  executor.Execute("xyz");
  EXPECT_EQ(say->calls, 5);
}

TEST(ConsoleExecutor, FindsTheCommandThatIsMostLikeTheName) {
  ConsoleExecutor executor;
  std::vector<std::shared_ptr<Command>> commands;
  for (auto* name : {"SpawnTree", "SpawnTrees", "SpawnFish", "spawntree"}) {
    executor.Add(commands.emplace_back(std::make_shared<Command>(name)));
  }
  // Names that differ only in case tie, and the first one added wins. A full match beats a longer
  // or shorter name, "spwnfish" is close enough despite its missing letter, and "quit" resembles
  // nothing.
  EXPECT_EQ(executor.FindBestCommand("spawntree"), commands[0]);
  EXPECT_EQ(executor.FindBestCommand("spawntrees"), commands[1]);
  EXPECT_EQ(executor.FindBestCommand("spwnfish"), commands[2]);
  EXPECT_EQ(executor.FindBestCommand("quit"), nullptr);
  executor.Reset();
  EXPECT_EQ(executor.FindBestCommand("spawntree"), nullptr);
}

TEST(EventParam, ReadsWhatIsMissingAsNothing) {
  BehaviorTree::Blackboard blackboard;
  // The second number does not fit into 32 bits, so GetLong reads it and GetInt throws.
  EventParam param(" 12, -7000000000, 1.5, True, word", blackboard);
  EXPECT_EQ(param.Count(), 5);
  EXPECT_EQ(param.GetInt(0), 12);
  EXPECT_EQ(param.GetLong(1), -7'000'000'000);
  EXPECT_EQ(param.GetFloat(2), 1.5f);
  EXPECT_TRUE(param.GetBool(3));
  EXPECT_EQ(param.GetValue(4)->ToString(), "word");
  // Indexes outside the list give an empty value and no exception, unlike parameters that are
  // there but cannot be read as the type asked for.
  for (int beyond : {-1, 5}) {
    EXPECT_EQ(param.GetString(beyond), "");
    EXPECT_EQ(param.GetInt(beyond), 0);
    EXPECT_EQ(param.GetValue(beyond), nullptr);
  }
  EXPECT_THROW(param.GetInt(1), std::exception);
  EXPECT_THROW(param.GetInt(4), std::exception);
  EXPECT_THROW(param.GetBool(0), std::exception);
}

// The console's window with the rows "0" to "4", like its template.
class ConsoleWindow : public engine::EngineTest {
 protected:
  static constexpr int kRows = 5;

  void SetUp() override {
    // Stops the clock at a known time, because log lines may begin with it, as in "05:06:07|
    // slow".
    engine::Clock::TurnByHand(engine::DateTime(2026, 3, 4, 5, 6, 7));
    for (int i = 0; i < ConsoleManager::Count; i++) manager.Clear(i);
    manager.ConsoleIndex = ConsoleManager::Cmd;
    manager.CommandHistory.Clear();
    manager.Executor.Reset();
  }

  template <class T>
  T* Open() {
    SceneObject* window = SceneObject::New("Window");
    AddLabel(SceneObject::New("Title", window), "Label");
    error = AddLabel(SceneObject::New("Error", window), "Label");
    SceneObject* lines = SceneObject::New("Lines", window);
    // The rows all get the same name here; a test later finds the third one called "2", so the
    // view numbers them itself.
    for (int i = 0; i < kRows; i++) rows.push_back(AddLabel(lines, "row"));
    SceneObject* past = SceneObject::New("History", window);
    for (auto* name : {"0", "1"}) history.push_back(AddLabel(past, name));
    input = SceneObject::New("Input", window)->AddComponent<InputField>();
    T* view = window->AddComponent<T>();
    // Has to be set before the first frame runs, as do the labels above, so that the view finds
    // its parts when it starts.
    view->commandLine = input;
    engine::Scenes::Run();
    return view;
  }
  static Label* AddLabel(SceneObject* parent, const char* name) {
    return SceneObject::New(name, parent)->AddComponent<Label>();
  }
  // Ends each row with a bar, empty ones too: two lines in five rows read "a|b||||".
  std::string Rows() const {
    std::string text;
    for (Label* row : rows) text += *row->text + "|";
    return text;
  }
  void Press(Key key) {
    engine::Input::Press(key);
    engine::Scenes::Run(0.02);
  }
  void Enter(const std::string& command, DevConsole* view) {
    input->text = command;
    view->OnSubmit();
  }

  ConsoleManager& manager = ConsoleManager::Instance();
  std::vector<Label*> rows, history;
  Label* error = nullptr;
  InputField* input = nullptr;
};

TEST_F(ConsoleWindow, ShowsTheNewestLinesAndScrollsBack) {
  auto* view = Open<DevConsole>();
  manager.Log(ConsoleManager::Cmd, "a");
  manager.Log(ConsoleManager::Cmd, "b");
  engine::Scenes::Run(0.02);
  EXPECT_EQ(Rows(), "a|b||||");
  engine::Clock::Turn(1);
  // Makes twelve lines, a to l, for five rows, so the newest page starts at h. A page moves by
  // five and stops at the ends: from b the next page up goes only to a, and from f the next page
  // down only to h.
  for (char c = 'c'; c <= 'l'; c++) manager.Log(ConsoleManager::Cmd, std::string(1, c));
  engine::Scenes::Run(0.02);
  EXPECT_EQ(Rows(), "h|i|j|k|l|");
  view->LineUp();
  EXPECT_EQ(Rows(), "g|h|i|j|k|");
  Press(Key::PageUp);
  EXPECT_EQ(Rows(), "b|c|d|e|f|");
  Press(Key::PageUp);
  EXPECT_EQ(Rows(), "a|b|c|d|e|");
  view->LineUp();
  EXPECT_EQ(Rows(), "a|b|c|d|e|");
  Press(Key::PageDown);
  EXPECT_EQ(Rows(), "f|g|h|i|j|");
  Press(Key::PageDown);
  EXPECT_EQ(Rows(), "h|i|j|k|l|");
  EXPECT_EQ(rows[2]->object->Name(), "2");
  EXPECT_EQ(rows[2]->top->offset, -40);
}

TEST_F(ConsoleWindow, CountsWhatWentWrongWhileItWasClosed) {
  manager.LogWarning(ConsoleManager::Net, "slow");
  Open<DevConsole>();
  EXPECT_FALSE(error->object->Parent()->IsActive());
  // Two presses lead from Cmd to Net, where the warning waits, and three more lead back, so the
  // round has five consoles. The error label stays hidden until the console in view has something
  // to count.
  Press(Key::Tab);
  Press(Key::Tab);
  EXPECT_EQ(Rows(), "05:06:07| slow|||||");
  EXPECT_EQ(error->text, "1/0");
  EXPECT_TRUE(error->object->Parent()->IsActive());
  for (int i = 0; i < 3; i++) Press(Key::Tab);
  EXPECT_EQ(manager.ConsoleIndex, ConsoleManager::Cmd);
}

TEST_F(ConsoleWindow, RunsCommandsAndRemembersThem) {
  auto* view = Open<DevConsole>();
  Press(Key::Down);
  EXPECT_EQ(input->text, "");
  auto say = std::make_shared<Command>("Say");
  manager.Executor.Add(say);
  Enter("say 1", view);
  // An empty command leaves no trace, neither a row nor a place in the history.
  Enter("", view);
  Enter("help", view);
  EXPECT_EQ(say->got, std::vector<std::string>{"1"});
  EXPECT_EQ(Rows(), "[FF9900]>[-] [FFCC33]say 1[-]|[FF9900]>[-] [FFCC33]help[-]||||");
  EXPECT_EQ(input->text, "");
  EXPECT_EQ(*history[0]->text + "," + *history[1]->text, "help,say 1");

  std::string seen;
  // Up goes from the newest command to older ones and, past the oldest, to an empty line where it
  // stays. Down comes back the same way and stops at the newest, "help".
  for (Key key : {Key::Up, Key::Up, Key::Up, Key::Up, Key::Down, Key::Down, Key::Down}) {
    Press(key);
    seen += input->text + "|";
  }
  EXPECT_EQ(seen, "help|say 1|||say 1|help|help|");
}

TEST_F(ConsoleWindow, SaysWhatIsWrongWithACommand) {
  manager.Executor.Add(std::make_shared<Command>("Broken", ConsoleCommandResult::SyntexError));
  manager.Executor.Add(std::make_shared<Command>("Fussy", ConsoleCommandResult::InvalidParams));
  manager.Executor.Add(std::make_shared<Command>("Number"));
  auto* view = Open<DevConsole>();
  for (auto [command, answer] : {std::pair{"broken", "[FF0000]Syntax Error."},
                                 {"fussy", "[FF0000]Invalid Parameter."},
                                 {"number x", "[FF0000]Error: "}}) {
    // Emptied for each command so that row 0 holds the typed line and row 1 the answer. Only the
    // start is compared, as the text of an exception follows "Error: ".
    manager.Clear(ConsoleManager::Cmd);
    Enter(command, view);
    EXPECT_TRUE(rows[1]->text->starts_with(answer)) << rows[1]->text;
  }
}

TEST_F(ConsoleWindow, IsUsedByTouchingItsParts) {
  engine::Screen::SetSize(1000, 800);
  for (int i = 0; i < 20; i++) manager.Log(ConsoleManager::Cmd, std::to_string(i));
  auto* view = Open<DevConsole>();
  auto& console = manager.GetConsole();
  // StartLine counts back from the newest line. The points lie in the four quarters of the 800
  // high screen: from the top they go a page back, a line back, a line forward and a page forward,
  // hence 5, 6, 5 and 0.
  struct {
    float x, y;
    int startLine;
  } cases[] = {{500, 700, 5}, {500, 500, 6}, {500, 300, 5}, {500, 100, 0}};
  for (auto& c : cases) {
    engine::Input::SetTouchPosition({c.x, c.y});
    view->OnTouchView();
    EXPECT_EQ(console.StartLine, c.startLine) << c.y;
  }
  engine::Input::SetTouchPosition({50, 100});
  view->OnTouchView();
  EXPECT_EQ(manager.ConsoleIndex, ConsoleManager::Flow);
}

TEST_F(ConsoleWindow, OpensAndCloses) {
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
  EXPECT_FALSE(manager.IsOpened());
  manager.Open();
  EXPECT_TRUE(manager.IsOpened());
  engine::Scenes::Run();
  SceneObject* window = engine::Scenes::Find("DevConsole");
  window->Find("Input")->GetComponent<InputField>()->text = "help";
  window->Find("Input")->GetComponent<InputField>()->Submit();
  EXPECT_EQ(window->Find("Lines/0")->GetComponent<Label>()->text, "[FF9900]>[-] [FFCC33]help[-]");
  EXPECT_EQ(window->Find("History/0")->GetComponent<Label>()->text, "help");
  EXPECT_TRUE(manager.Blackboard().GetVar("Math"));
  EXPECT_FALSE(manager.Blackboard().GetVar("Town"));
  manager.Exit();
  // Exit only leaves a mark; it is Close that shuts the console and clears the mark again.
  EXPECT_TRUE(manager.HasToExit());
  manager.Close();
  EXPECT_FALSE(manager.IsOpened());
  EXPECT_FALSE(manager.HasToExit());

  GameManager::CurrentScene = SceneType::Outdoor;
  GameManager::SetCurrentTownScenePhase(TownScenePhase::Loaded);
  // Opened anew because "Town" joins the variables only when the console opens in a loaded town;
  // "Math" was there without one.
  manager.Open();
  EXPECT_TRUE(manager.Blackboard().GetVar("Town"));
  manager.Close();
  // Scene, phase and asset source are global, so they are put back for the tests that follow.
  GameManager::CurrentScene = SceneType::None;
  GameManager::SetCurrentTownScenePhase(TownScenePhase::None);
  engine::Resources::SetLocal(nullptr);
}

TEST_F(ConsoleWindow, TellsOfTheGameUntilItIsTouched) {
  auto* view = Open<GameInfoConsole>();
  // Twenty pages are more than the text has, which brings the view to its first line.
  for (int i = 0; i < 20; i++) view->PageUp();
  EXPECT_TRUE(Rows().starts_with("[FF9900][Version][-]|Version=")) << Rows();
  // A Ref turns false once its object is destroyed, so it can still be asked after the touch, when
  // a plain pointer would dangle.
  engine::Ref<SceneObject> window = view->object;
  view->OnTouchView();
  engine::Scenes::Run(0.02);
  EXPECT_FALSE(window);
}

}  // namespace
