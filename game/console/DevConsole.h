#pragma once

#include "game/console/ConsoleView.h"

// The window of the developer's consoles, with a command line. It is used with the keys, or by touching its upper and
// lower half and its edges.
class DevConsole final : public ConsoleView {
 public:
  void Start() override;
  void Update() override;

  // The command line's submit, and a button that stands beside it.
  void OnSubmit();
  void OnClickSend();
  void OnTouchView();
  void OnNavigateBack();

 protected:
  void UpdateView() override;

 private:
  void EnterCommand(engine::InputField* field);
  void UpdateHistory();
  void OlderCommand();
  void NewerCommand();
  void ShowCommand(int historyIndex);
  void NextConsole();

  engine::Label* title_ = nullptr;
  engine::Label* error_ = nullptr;
  int historyIndex_ = -1;  // -1 while nobody looks through the history
};
