#pragma once

#include "engine/scene/Ref.h"

#include <cstdint>

namespace engine {
class Camera;
class Light;
class SceneObject;
}  // namespace engine

class CameraController;
class EnvironmentController;
class Ground;

// The roots of the town's scene, under which each kind of thing has its place. (The beginning of it.)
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
  void SetIndoorMode(bool indoor);
  void SetCameraOutdoor(bool outdoor);
  void DisableCamera();

  engine::Ref<::Ground> Ground;
  engine::Ref<::CameraController> CameraController;
  engine::Ref<engine::SceneObject> World, FXGroup, BuildingGroup, FieldSlot, MainCamera, TownCamera;
  engine::Ref<::EnvironmentController> EnvironmentController;

 private:
  engine::Ref<engine::SceneObject> runnerRoot_;
};
