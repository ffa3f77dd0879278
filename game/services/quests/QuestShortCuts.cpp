#include "game/services/quests/QuestShortCuts.h"

#include "engine/platform/Log.h"

bool ShortCutHelper::DoShortCut(Kivra::Blueprint::QuestShortCutType, std::int32_t) {
  engine::Pending("ShortCutHelper.DoShortCut");
  return false;
}
