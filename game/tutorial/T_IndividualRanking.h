#pragma once

#include "game/tutorial/TutorialBase.h"

// The lesson about the deliveries in which players compete. (The beginning of it.)
class T_IndividualRanking final : public TutorialBase {
 public:
  bool canOpenDeliverWidget = false;
};
