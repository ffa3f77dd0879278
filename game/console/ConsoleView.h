#pragma once

#include "engine/scene/SceneObject.h"
#include "game/console/Console.h"

#include <vector>

namespace engine {
class InputField;
class Label;
}  // namespace engine

// What the windows of the developer console have in common: lines of a console that can be scrolled, and a line to type
// into. Their template has the rows as children of "Lines", and two more labels in "History".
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
  // Finds the labels, one row below the other.
  void FindLabels();
  virtual void UpdateView();
  // The keys for scrolling and typing; false when none of them is pressed.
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
