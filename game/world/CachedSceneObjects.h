#pragma once

#include "engine/scene/Ref.h"

#include <cstdint>
#include <string>

namespace engine {
class Camera;
class Light;
class SceneObject;
}  // namespace engine

class CameraController;
class EnvironmentController;
class Ground;
class QualityController;

// The roots of the town's scene, under which each kind of thing has its place, and the land of the map that is shown.
// (The camera's and the sky's own parts are the beginning of them.)
class CachedSceneObjects {
 public:
  // Gives the object that a manager's routines run on a place that outlives the scenes.
  void AttachRunner(engine::SceneObject* runner);

  // The town's scene has begun; its world is built for a map, and goes.
  void InitWorldScene();
  // The same for a scene that brings its own camera and light.
  void InitWorldEnvironment(engine::Camera* camera, engine::Light* light);
  void RebuildWorldScene(std::int32_t mapType);
  void UnloadWorldScene();
  // In a house nothing of the town is seen.
  void SetIndoorMode(bool indoor);
  void SetCameraOutdoor(bool outdoor);
  void DisableCamera();

  engine::Ref<::Ground> Ground;  // of the land that is shown
  engine::Ref<::CameraController> CameraController;
  engine::Ref<::EnvironmentController> EnvironmentController;
  engine::Ref<::QualityController> QualityController;
  engine::Ref<engine::SceneObject> MainCamera, TownCamera;
  engine::Ref<engine::SceneObject> World, FXGroup, CharacterGroup, AnimalGroup, FishGroup, PlantGroup, BuildingGroup,
      InteriorGroup, WildGroup, OutdoorPropGroup, IndoorPropGroup;
  engine::Ref<engine::SceneObject> FieldSlot;  // where things of the map may stand

 private:
  void PlaceInWorld(engine::SceneObject* object, const std::string& name);
  // Puts it aside for the next town.
  static void Keep(engine::Ref<engine::SceneObject>& object);

  engine::Ref<engine::SceneObject> runnerRoot_, land_, surroundings_;
  std::int64_t surroundingsAsyncOpID_ = 0;
};
