#include "game/services/SoundManager.h"

#include "engine/platform/Log.h"

void SoundManager::PlayBgmAndAmbienceSound() { engine::Pending("SoundManager.PlayBgmAndAmbienceSound"); }
void SoundManager::StopAmbience() { engine::Pending("SoundManager.StopAmbience"); }
