/*
 * Loads dialogue scripts as text assets and hands their bytes to LoadFromString of the base class,
 * one at a time through Load or the whole folder through LoadAll.
 */
#include "game/npc/dialog/DialogStorage.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/TextAsset.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/Debug.h"

#include <filesystem>

std::shared_ptr<Verbosa::DialogResource> DialogStorage::Load(const std::string& key) {
  auto script = ResourceHelper::Load<engine::TextAsset>(E_BUNDLE_TYPE::GameData, -1, "Dialogs/" + key + ".xml");
  return script ? LoadFromString(*script->Bytes, key) : nullptr;
}

double DialogStorage::LoadAll() {
  loaded_ = true;
  double start = engine::Clock::RealTime();
  try {
    for (auto& asset : ResourceHelper::LoadAll(E_BUNDLE_TYPE::GameData, "Dialogs", typeid(engine::TextAsset))) {
      // The stem of the asset's name is the key, so Bob.xml is stored as Bob, which is also what
      // Load takes.
      LoadFromString(*static_cast<engine::TextAsset&>(*asset).Bytes, std::filesystem::path(asset->Name()).stem());
    }
  } catch (const std::exception& error) {
    QCon::LogError(error.what());
  }
  return engine::Clock::RealTime() - start;
}
