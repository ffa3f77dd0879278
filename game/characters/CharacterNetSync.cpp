/*
 * Answers a spawn only by passing a label to engine::Pending().
 */
#include "game/characters/CharacterNetSync.h"

#include "engine/platform/Log.h"

void CharacterNetSync::NotifySpawn() { engine::Pending("CharacterNetSync.NotifySpawn"); }
