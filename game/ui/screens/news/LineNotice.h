#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <memory>
#include <string>

// News in one line at the top of the town. It goes by itself. Only one line is seen at a time, and none over a screen
// or a pop-up, where it would cover what the player has just got or is asked.
class LineNotice : public PopupBaseTooltip {
 public:
  void Start() override;
  void Update() override;

 protected:
  static constexpr float kUsualSeconds = 5;

  // Some lines look in steps whether their time is up, and count the first look: five seconds end a little early.
  static float InSteps(float seconds);

  // The time of most lines runs on while they are not seen. News that are told nowhere else wait until they are.
  enum class Manners { RunsOn, Waits };
  // Shows another text, for so long from now on.
  void Tell(const std::string& text, float seconds = kUsualSeconds, Manners manners = Manners::RunsOn);

 private:
  engine::Routine Stay(float seconds, Manners manners);
  bool IsCovered() const;
  void ShowUnlessCovered();
};

// The name of a thing as players read it; empty for one that no table knows.
template <class Table>
std::string NameInNotice(const Table& table, std::int32_t id) {
  auto texts = table->Item(id);
  return texts ? texts->ExtName() : std::string();
}
