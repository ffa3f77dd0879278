#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <memory>
#include <string>

// Base of the one-line messages at the top of the town, which close by themselves. Only one of them is visible at a
// time, and none while a screen is open or a pop-up dims the town.
class LineNotice : public PopupBaseTooltip {
 public:
  void Start() override;
  void Update() override;

 protected:
  static constexpr float kUsualSeconds = 5;

  // Returns `seconds` as some notices count them: rounded up to steps of 0.3 seconds, less one step.
  static float InSteps(float seconds);

  // RunsOn: the time also runs while the message is hidden. Waits: the time begins when the message is first visible.
  enum class Manners { RunsOn, Waits };
  // Shows `text` for `seconds`. See Manners for when that time begins.
  void Tell(const std::string& text, float seconds = kUsualSeconds, Manners manners = Manners::RunsOn);

 private:
  engine::Routine Stay(float seconds, Manners manners);
  bool IsCovered() const;
  void ShowUnlessCovered();
};

// Returns the name in this row in the player's language, or an empty string if the table has no such row.
template <class Table>
std::string NameInNotice(const Table& table, std::int32_t id) {
  auto texts = table->Item(id);
  return texts ? texts->ExtName() : std::string();
}
