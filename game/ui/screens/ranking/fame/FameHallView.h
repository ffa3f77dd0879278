#pragma once

#include "engine/scene/Component.h"

// The hall of fame, as a page of the rankings: the most famous of each grade, and what others have written on the wall
// for them. (The beginning of it.)
class FameHallView final : public engine::Component {
 public:
  // Its page has been opened: the first hall.
  void RefreshFameHall();
  // The player turns to another page, or closes the rankings.
  void Leave();
};
