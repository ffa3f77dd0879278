/*
 * Calls engine::Pending with its own name, then returns false.
 */
#include "game/services/quests/ShortCutHelper.h"

#include "engine/platform/Log.h"

bool ShortCutHelper::Stuff(std::int32_t, bool) {
  engine::Pending("ShortCutHelper.Stuff");
  return false;
}
