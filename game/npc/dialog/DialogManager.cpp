#include "game/npc/dialog/DialogManager.h"

#include "engine/platform/Log.h"

void DialogManager::ChattingNormal(std::int64_t, std::string_view, std::int16_t, std::string_view, ChatType,
                                   engine::DateTime, std::int32_t, std::int32_t) {
  engine::Pending("DialogManager.ChattingNormal");
}

void DialogManager::ResetRangeEvents() { engine::Pending("DialogManager.ResetRangeEvents"); }
