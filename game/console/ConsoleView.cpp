/*
 * Fills a fixed set of row labels with a section of the current console's lines. FindLabels() must
 * run first, since the number of labels it collects is the page size for drawing and scrolling.
 * The scroll position is kept in the console itself, so each console has its own. `current_` must
 * be set before anything is drawn, scrolled or checked for news.
 */
#include "game/console/ConsoleView.h"

#include "engine/platform/device/Input.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"

#include <fmt/format.h>

using engine::Label;
using engine::SceneObject;
using engine::Input::Key;

namespace {

constexpr float kRowHeight = 20;

std::string TextOf(const ConsoleMessage& message, bool showTime) {
  // A message with a default time is shown without one. Otherwise 9:05:07 becomes "09:05:07| "
  // before the text.
  if (!showTime || message.time == engine::DateTime()) return message.message;
  auto& time = message.time;
  return fmt::format("{:02}:{:02}:{:02}| {}", time.Hour(), time.Minute(), time.Second(), message.message);
}

}  // namespace

void ConsoleView::OnEnable() {
  if (commandLine) commandLine->isSelected = true;
}
void ConsoleView::OnDisable() {
  if (commandLine) commandLine->isSelected = false;
}

void ConsoleView::FindLabels() {
  if (SceneObject* rows = object->Find("Lines")) {
    for (SceneObject* row : rows->Children()) {
      auto* label = row->GetComponent<Label>();
      if (!label) continue;
      // RowCount() is the number of labels found so far, so the label must be added last. The
      // third one gets the name "2" and reaches from -40 to -60.
      auto top = static_cast<float>(-kRowHeight * RowCount());
      row->SetName(std::to_string(RowCount()));
      label->AnchorRow(top, top - kRowHeight);
      consoleLines_.push_back(label);
    }
  }
  for (auto* path : {"History/0", "History/1"}) {
    SceneObject* line = object->Find(path);
    if (auto* label = line ? line->GetComponent<Label>() : nullptr) historyLines_.push_back(label);
  }
}

void ConsoleView::UpdateView() {
  // Read before the lines: if another thread writes in between, HasNews() stays true and the line
  // is not missed. It also cannot move into the callback, where Read() already holds the console's
  // lock.
  lastUpdatedAt_ = current_->UpdatedAt();
  current_->Read([&](const ConsoleBuffer<ConsoleMessage>& lines) {
    int rows = RowCount(), count = lines.GetCount();
    // Index of the line in the first row, counted back from the newest line. If the lines do not fill the window, they
    // stand at its top.
    int first = count < rows ? count - 1 : rows - 1 + current_->StartLine;
    for (int row = 0; row < rows; row++) {
      consoleLines_[row]->text = TextOf(lines.Peek(first - row), current_->showTime);
    }
  });
}

bool ConsoleView::HasNews() const { return current_->UpdatedAt() != lastUpdatedAt_; }

int ConsoleView::MessageCount() const {
  return current_->Read([](auto& lines) { return lines.GetCount(); });
}

void ConsoleView::ScrollTo(int startLine) {
  current_->StartLine = startLine;
  UpdateView();
}

void ConsoleView::LineUp() {
  // Stops when the oldest line is in the top row: with 50 lines and 10 rows, StartLine ends at 40.
  if (MessageCount() >= current_->StartLine + RowCount() + 1) ScrollTo(current_->StartLine + 1);
}

void ConsoleView::LineDown() {
  if (current_->StartLine > 0) ScrollTo(current_->StartLine - 1);
}

void ConsoleView::PageUp() {
  int count = MessageCount(), next = current_->StartLine + RowCount();
  // The last page may be a shorter step. With 50 lines, 10 rows and StartLine 35, the next
  // position would be 45, but is limited to 40.
  if (count >= next + 1) ScrollTo(std::min(next, count - RowCount()));
}

void ConsoleView::PageDown() {
  if (current_->StartLine > 0) ScrollTo(std::max(current_->StartLine - RowCount(), 0));
}

bool ConsoleView::HandleScrollKeys() {
  // The key counts as handled even if the view is already at the end and does not move.
  if (engine::Input::IsTyped(Key::PageUp)) return PageUp(), true;
  if (engine::Input::IsTyped(Key::PageDown)) return PageDown(), true;
  return false;
}

bool ConsoleView::HandleReturn() {
  if (!engine::Input::IsPressed(Key::Return)) return false;
  if (commandLine) commandLine->isSelected = true;
  return true;
}
