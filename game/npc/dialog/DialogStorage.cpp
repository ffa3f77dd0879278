#include "game/npc/dialog/DialogStorage.h"

#include "engine/platform/Log.h"

void DialogStorage::LoadAll() { engine::Pending("DialogStorage.LoadAll"); }
void DialogStorage::Reset() { engine::Pending("DialogStorage.Reset"); }
