/*
 * Turns keys, touches and typed text into actions on the consoles that ConsoleManager holds.
 * OnSubmit() and OnClickSend() both end in EnterCommand(), which runs the command and then
 * refreshes the view and the history. UpdateView() fetches current_ anew each time, so a switch of
 * console takes effect there. The history methods share historyIndex_: ShowCommand() moves it, and
 * UpdateHistory() sets it back to -1.
 */
#include "game/console/DevConsole.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/console/ConsoleManager.h"

#include <fmt/format.h>

using engine::InputField;
using engine::Label;
using engine::SceneObject;
using engine::Input::Key;

static const engine::Declares<DevConsole> declaredDevConsole("DevConsole", [](auto& type) {
  type.Field("commandLine", &DevConsole::commandLine);
  type.Operation("OnSubmit", &DevConsole::OnSubmit);
  type.Operation("OnClickSend", &DevConsole::OnClickSend);
  type.Operation("OnTouchView", &DevConsole::OnTouchView);
  type.Operation("OnNavigateBack", &DevConsole::OnNavigateBack);
});

namespace {

Label* FindLabel(const SceneObject* window, std::string_view path) {
  SceneObject* found = window->Find(path);
  return found ? found->GetComponent<Label>() : nullptr;
}

ConsoleManager& Manager() { return ConsoleManager::Instance(); }

}  // namespace

void DevConsole::Start() {
  title_ = FindLabel(object, "Title/Label");
  error_ = FindLabel(object, "Error/Label");
  FindLabels();
  if (commandLine) commandLine->isSelected = true;
  // Only an empty Cmd console gets the help, so opening the window again does not repeat it while
  // lines are left.
  bool isNew = Manager().GetConsole(ConsoleManager::Cmd).Read([](auto& lines) { return lines.GetCount() == 0; });
  if (isNew) Manager().ExecuteCommand("help");
  UpdateView();
  UpdateHistory();
}

void DevConsole::Update() {
  // At most one of these keys is handled in a frame, and HasNews() is only asked when none was.
  if (HandleScrollKeys()) return;
  if (engine::Input::IsTyped(Key::Up)) return OlderCommand();
  if (engine::Input::IsTyped(Key::Down)) return NewerCommand();
  if (engine::Input::IsPressed(Key::Tab)) return NextConsole();
  if (!HandleReturn() && HasNews()) UpdateView();
}

void DevConsole::UpdateView() {
  current_ = &Manager().GetConsole();
  if (title_) title_->text = current_->name;
  if (error_) {
    int warnings = current_->WarningCount(), errors = current_->ErrorCount();
    // Two warnings and one error read "2/1". The label's parent is hidden while both counts are 0.
    error_->text = fmt::format("{}/{}", warnings, errors);
    error_->object->Parent()->SetActive(warnings + errors > 0);
  }
  ConsoleView::UpdateView();
}

// Age 0 goes to the first line. There can be more lines than commands, so Peek() has to accept
// ages past the end of the history.
void DevConsole::UpdateHistory() {
  int age = 0;
  for (Label* line : historyLines_) line->text = Manager().CommandHistory.Peek(age++);
  historyIndex_ = -1;
}

void DevConsole::OnSubmit() { EnterCommand(commandLine.Get()); }

void DevConsole::OnClickSend() {
  // If the object or its field is missing, EnterCommand() gets nullptr and ignores the click.
  SceneObject* input = object->Find("Input");
  EnterCommand(input ? input->GetComponent<InputField>() : nullptr);
}

void DevConsole::EnterCommand(InputField* field) {
  if (!field || field->text.empty()) return;
  // Takes the text and clears the field before the command runs, because afterwards the field may
  // be gone together with the window.
  std::string command = std::exchange(field->text, {});
  Manager().GetConsole(ConsoleManager::Cmd).Echo(fmt::format("[FF9900]>[-] [FFCC33]{}[-]", command));
  Manager().CommandHistory.Add(command);
  // Unlike a bare this, the reference can be tested after the command; no member may be used
  // before that test.
  engine::Ref<DevConsole> self = this;
  Manager().ExecuteCommand(command);
  if (!self) return;  // the command has closed the window
  UpdateView();
  UpdateHistory();
  if (commandLine) commandLine->isSelected = true;  // ready for the next command
}

void DevConsole::OlderCommand() {
  if (historyIndex_ < Manager().CommandHistory.GetCount()) ShowCommand(historyIndex_ + 1);
}

void DevConsole::NewerCommand() {
  // Index 2 goes to 1, but 0 and -1 stay, so this key never empties the command line.
  if (historyIndex_ > 0) ShowCommand(historyIndex_ - 1);
}

void DevConsole::ShowCommand(int historyIndex) {
  if (!commandLine || Manager().CommandHistory.GetCount() == 0) return;
  historyIndex_ = historyIndex;
  commandLine->text = Manager().CommandHistory.Peek(historyIndex);
  commandLine->isSelected = true;
}

void DevConsole::NextConsole() {
  // The last console, Count - 1, is followed by console 0.
  Manager().ConsoleIndex = (Manager().ConsoleIndex + 1) % ConsoleManager::Count;
  UpdateView();
}

void DevConsole::OnNavigateBack() { Manager().Close(); }

void DevConsole::OnTouchView() {
  auto [x, y] = engine::Input::TouchPosition();
  int width = engine::Screen::Width(), height = engine::Screen::Height();
  // On a screen of 1000 by 800, the sides are x below 100 or above 900. Between them, y from 600
  // is PageUp(), from 400 LineUp(), from 200 LineDown(), and below that PageDown(). At the sides,
  // y from 400 closes the window and a lower y shows the next console.
  int margin = static_cast<int>(static_cast<float>(width) * 0.1f);
  bool isAtSide = x < static_cast<float>(margin) || x > static_cast<float>(width - margin);
  if (y >= static_cast<float>(height / 2)) {
    if (isAtSide) return Manager().Close();
    y >= static_cast<float>(height - height / 4) ? PageUp() : LineUp();
  } else {
    if (isAtSide) return NextConsole();
    y >= static_cast<float>(height / 4) ? LineDown() : PageDown();
  }
}
