#include "game/world/sky/SkyManager.h"

#include "engine/platform/Log.h"

void SkyManager::UpdateSky() { engine::Pending("SkyManager.UpdateSky"); }
bool SkyManager::IsNight() const {
  engine::Pending("SkyManager.IsNight");
  return false;
}
void SkyManager::OnApplicationFocus(bool) { engine::Pending("SkyManager.OnApplicationFocus"); }
void SkyManager::OnApplicationPause(bool) { engine::Pending("SkyManager.OnApplicationPause"); }
