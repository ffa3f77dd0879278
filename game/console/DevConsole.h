#pragma once

#include "game/console/ConsoleView.h"

// The window of the developer's consoles, with a command line. It is used with the keyboard, or by touching its upper
// half, its lower half and its sides.
class DevConsole final : public ConsoleView {
 public:
  void Start() override;
  void Update() override;

  // OnSubmit() is called when the command line is submitted, OnClickSend() by the button beside it.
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
  int historyIndex_ = -1;  // -1 while no command of the history is shown
};
