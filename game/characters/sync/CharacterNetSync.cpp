#include "game/characters/sync/CharacterNetSync.h"

#include "engine/platform/Log.h"

void CharacterNetSync::NotifySpawn() { engine::Pending("CharacterNetSync.NotifySpawn"); }
