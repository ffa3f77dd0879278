#include "game/npc/dialog/DialogStorage.h"

#include "engine/platform/Log.h"

void DialogStorage::Reset() { engine::Pending("DialogStorage.Reset"); }
