#include "game/services/SoundManager.h"

#include "engine/platform/Log.h"

void SoundManager::PlayBgmAndAmbienceSound() { engine::Pending("SoundManager.PlayBgmAndAmbienceSound"); }
void SoundManager::StopAmbience() { engine::Pending("SoundManager.StopAmbience"); }
void SoundManager::PlayUI(int, std::string_view, float, bool) { engine::Pending("SoundManager.PlayUI"); }
