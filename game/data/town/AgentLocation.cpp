/*
 * Builds a text from place and target; outdoors without a target it is "Outdoor@".
 */
#include "game/data/town/AgentLocation.h"

#include "game/world/paths/TargetBase.h"

std::string AgentLocation::ToString() const {
  return (indoor ? interiorID.ToString() : "Outdoor") + "@" + (targetPos ? targetPos->ToString() : "");
}
