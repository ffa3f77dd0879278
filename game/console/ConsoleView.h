#pragma once

#include "engine/scene/SceneObject.h"
#include "game/console/Console.h"

#include <vector>

namespace engine {
class InputField;
class Label;
}  // namespace engine

// Base of the developer console's windows: shows the lines of a console, which can be scrolled, and a line to type
// into. The window's template has the rows as children of "Lines", and two more labels in "History".
class ConsoleView : public engine::Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  void LineUp();
  void LineDown();
  void PageUp();
  void PageDown();

  engine::Ref<engine::InputField> commandLine;

 protected:
  // Finds the labels and places the rows below each other.
  void FindLabels();
  virtual void UpdateView();
  // HandleScrollKeys() handles page up and page down, HandleReturn() the return key. Both return false if no such key
  // is pressed.
  bool HandleScrollKeys();
  bool HandleReturn();
  bool HasNews() const;

  Console* current_ = nullptr;
  std::vector<engine::Label*> consoleLines_;  // from top to bottom
  std::vector<engine::Label*> historyLines_;

 private:
  int RowCount() const { return static_cast<int>(consoleLines_.size()); }
  int MessageCount() const;
  void ScrollTo(int startLine);

  engine::DateTime lastUpdatedAt_;
};
