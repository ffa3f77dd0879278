/*
 * Every function here calls engine::Pending with its own name and returns a constant: false,
 * except for true from UiMultiTown.
 */
#include "game/services/quests/ShortCutGuides.h"

#include "engine/platform/Log.h"

bool ShortCutHelper::ShowArrowAtWarp(bool) {
  engine::Pending("ShortCutHelper.ShowArrowAtWarp");
  return false;
}

bool ShortCutHelper::Npc(std::int32_t) {
  engine::Pending("ShortCutHelper.Npc");
  return false;
}

bool ShortCutHelper::UiMultiTown(std::int32_t, bool) {
  engine::Pending("ShortCutHelper.UiMultiTown");
  return true;
}
