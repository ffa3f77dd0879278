#include "game/world/CachedSceneObjects.h"

#include "engine/audio/AudioListener.h"
#include "engine/platform/log/Log.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PsudoCameraInput.h"
#include "game/core/GameManager.h"
#include "game/core/QualityController.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/RunnerRoot.h"
#include "game/core/pools/ObjectPoolManager.h"
#include "game/foundation/scene/Discard.h"
#include "game/services/SoundManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/GroundDeco.h"
#include "game/world/sky/EnvironmentController.h"

#include <fmt/format.h>

using engine::SceneObject;

namespace {

// Names of the templates for a map's ground, its surroundings and the places for things on it.
struct MapNames {
  std::string ground, surroundings, slots;
};
MapNames NamesOf(std::int32_t mapType) {
  if (mapType < 1) return {"ground_alliance", "ground_deco_nft", "FieldSlot_nft"};
  constexpr std::int32_t kMapWithOwnSurroundings = 14;
  std::string ground = fmt::format("ground{:02}", mapType);
  if (mapType == kMapWithOwnSurroundings) return {ground, "ground_deco14", "FieldSlot14"};
  return {ground, "ground_deco_nft", fmt::format("FieldSlot_nft{:02}", mapType)};
}

// Creates the object at the position that its template has.
SceneObject* Spawn(const char* name) {
  auto original = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::UtilityObject, -1, name);
  if (!original) return nullptr;
  SceneObject* object = SceneObject::Instantiate(original->Root());
  object->SetName(name);
  return object;
}

void AttachLasting(SceneObject* object, engine::Ref<SceneObject>& root, const char* rootName) {
  if (!root) {
    root = SceneObject::New(rootName);
    root->AddComponent<RunnerRoot>();
  }
  object->SetParent(root.Get());
}

}  // namespace

void CachedSceneObjects::AttachRunner(SceneObject* runner) { AttachLasting(runner, runnerRoot_, "Runner Root"); }
void CachedSceneObjects::AttachMovie(SceneObject* movie) { AttachLasting(movie, movieRoot_, "Movie Root"); }

engine::Camera* CachedSceneObjects::MainCamera() {
  if (!mainCamera_) mainCamera_ = engine::Camera::Main();
  return mainCamera_.Get();
}

void CachedSceneObjects::SetMainCamera(engine::Camera* camera) { mainCamera_ = camera; }

void CachedSceneObjects::InitWorldScene() {
  TownCamera = Spawn("Town Camera");
  auto* camera = TownCamera ? TownCamera->GetComponentInChildren<engine::Camera>() : nullptr;
  mainCamera_ = camera;
  InitWorldEnvironment(camera, TownCamera ? TownCamera->GetComponentInChildren<engine::Light>() : nullptr);

  SceneObject* root = SceneObject::New("Object Root");
  objectRoot_ = root;
  World = SceneObject::New("World", root);
  FXGroup = SceneObject::New("FX", root);
  CharacterGroup = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, "Character Group", root);
  if (CharacterGroup) CharacterGroup->SetName("Character");
  constexpr std::pair<const char*, engine::Ref<SceneObject> CachedSceneObjects::*> kGroups[] = {
      {"Animal", &CachedSceneObjects::AnimalGroup},
      {"Fish", &CachedSceneObjects::FishGroup},
      {"Plant", &CachedSceneObjects::PlantGroup},
      {"Building", &CachedSceneObjects::BuildingGroup},
      {"Interior", &CachedSceneObjects::InteriorGroup},
      {"Wild", &CachedSceneObjects::WildGroup},
      {"Prop (Outdoor)", &CachedSceneObjects::OutdoorPropGroup},
      {"Prop (Indoor)", &CachedSceneObjects::IndoorPropGroup},
  };
  for (auto& [name, group] : kGroups) this->*group = SceneObject::New(name, root);
}

void CachedSceneObjects::InitWorldEnvironment(engine::Camera* camera, engine::Light* light) {
  if (SceneObject* object = Spawn("Quality Controller")) {
    QualityController = object->GetComponent<::QualityController>();
    QualityController->ApplyPreset(GameConfig::CurrentSetting::Quality);
  }
  if (SceneObject* object = Spawn("Camera Controller")) {
    engine::AudioListener* ears = SoundManager::Instance().GetAudioListener();
    CameraController = object->GetComponent<::CameraController>();
    CameraController->targetCamera = camera;
    CameraController->cameraTransform = camera ? camera->object : nullptr;
    CameraController->audioListenerTransform = ears ? ears->object : nullptr;
    CameraController->playerCameraEnabled = true;
    if (auto* keys = object->GetComponent<PsudoCameraInput>()) keys->SetEnabled(false);
  }
  if (SceneObject* object = Spawn("Environment Controller")) {
    EnvironmentController = object->GetComponent<::EnvironmentController>();
  }
  if (!EnvironmentController) return;
  EnvironmentController->light = light;
  EnvironmentController->dynamicSkyEnabled = true;
  EnvironmentController->keepUpdate = false;
  if (auto* weather = camera ? EnvironmentController->GetComponent<WeatherFXController>() : nullptr) {
    weather->fxParent = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Weather", camera->object);
    if (weather->fxParent) weather->fxParent->SetName("FX_Weather");
  }
}

void CachedSceneObjects::PlaceInWorld(SceneObject* object, const std::string& name) {
  object->SetName(name);
  object->SetParent(nullptr);
  object->SetPosition({});
  object->SetParent(World.Get());
}

void CachedSceneObjects::SetGroundDecoInstance(SceneObject* object, const std::string& name) {
  if (!object) return;
  PlaceInWorld(object, name);
  GroundDeco = object;
  cachedGroundDeco_ = object->GetComponent<::GroundDeco>();
}

void CachedSceneObjects::RebuildWorldScene(std::int32_t mapType) {
  auto [ground, surroundings, slots] = NamesOf(mapType);
  SceneObject* land = ResourceHelper::LoadPool(E_POOL_TYPE::World, ground);
  if (!land) land = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::World, ground, nullptr);
  if (land) {
    PlaceInWorld(land, ground);
    Ground = land;
    cachedGround_ = land->GetComponent<::Ground>();
  }

  auto surround = [this, surroundings](SceneObject* object) {
    groundDecoAsyncOpID_ = 0;
    SetGroundDecoInstance(object, surroundings);
  };
  if (groundDecoAsyncOpID_ != 0) AsyncLoaderManager::Instance().CancelAsyncOperation(groundDecoAsyncOpID_);
  if (SceneObject* kept = ResourceHelper::LoadPool(E_POOL_TYPE::World, surroundings)) {
    surround(kept);
  } else {
    groundDecoAsyncOpID_ =
        ResourceHelper::SpawnPrefabAsync(E_BUNDLE_TYPE::World, -1, surroundings, World.Get(), surround);
  }

  SceneObject* root = objectRoot_.Get();
  SceneObject* places = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::World, slots, root);
  if (!places) places = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::World, "FieldSlot_nft", root);
  if (places) places->SetName("Field Slot");
  FieldSlot = places;
}

void CachedSceneObjects::Keep(engine::Ref<SceneObject>& object) {
  if (object) ResourceHelper::FreePool(E_POOL_TYPE::World, object->Name(), object.Get());
  object = nullptr;
}

void CachedSceneObjects::UnloadWorldScene() {
  if (movieRoot_) {
    for (SceneObject* movie : movieRoot_->Children()) movie->Destroy();
  }
  Discard(FieldSlot);
  Keep(Ground);
  cachedGround_ = nullptr;
  Keep(GroundDeco);
  cachedGroundDeco_ = nullptr;
  if (groundDecoAsyncOpID_ != 0) AsyncLoaderManager::Instance().CancelAsyncOperation(groundDecoAsyncOpID_);
  GameManager::UnloadUnusedAssetsAfterUnloadWorld();
}

void CachedSceneObjects::SetIndoorMode(bool indoor) {
  for (auto* group : {&World, &PlantGroup, &BuildingGroup, &WildGroup, &OutdoorPropGroup, &FieldSlot}) {
    if (*group) (*group)->SetActive(!indoor);
  }
  for (auto* group : {&InteriorGroup, &IndoorPropGroup}) {
    if (*group) (*group)->SetActive(indoor);
  }
  if (AnimalGroup) AnimalGroup->SetActive(true);
}

void CachedSceneObjects::SetCameraOutdoor(bool outdoor) {
  if (CameraController) CameraController->isOutdoor = outdoor;
}

void CachedSceneObjects::DisableCamera() {
  if (CameraController) CameraController->DisableCamera();
}
