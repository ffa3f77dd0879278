#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <memory>
#include <string>

// News in one line at the top of the town. It goes by itself.
class LineNotice : public PopupBaseTooltip {
 public:
  void Start() override;

 protected:
  static constexpr float kUsualSeconds = 5;

  // Whoever gives way is not seen while somebody speaks through a megaphone; its time runs on.
  enum class Manners { Stays, GivesWay };
  // Shows another text, for so long from now on.
  void Tell(const std::string& text, float seconds = kUsualSeconds, Manners manners = Manners::Stays);

 private:
  engine::Routine Stay(float seconds);
  engine::Routine StayPolitely(float seconds);
};

// The name of a thing as players read it; empty for one that no table knows.
template <class Table>
std::string NameInNotice(const Table& table, std::int32_t id) {
  auto texts = table->Item(id);
  return texts ? texts->ExtName() : std::string();
}
