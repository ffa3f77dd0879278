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
class GroundDeco;
class QualityController;
class Train;

// The roots of the town's scene, under which each kind of thing has its place, and the land of the map that is shown.
class CachedSceneObjects {
 public:
  // Gives the object that a manager's routines run on a place that outlives the scenes.
  void AttachRunner(engine::SceneObject* runner);
  // The same for a movie, which ends with the town.
  void AttachMovie(engine::SceneObject* movie);

  engine::Camera* MainCamera();
  void SetMainCamera(engine::Camera* camera);
  // Of the land that is shown. Its surroundings may come some frames later.
  ::Ground* GetGround() const { return cachedGround_.Get(); }
  ::GroundDeco* GetGroundDeco() const { return cachedGroundDeco_.Get(); }
  void SetGroundDecoInstance(engine::SceneObject* object, const std::string& name);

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

  engine::Ref<engine::SceneObject> Ground, GroundDeco;
  engine::Ref<::Train> Train;  // the one that came last
  engine::Ref<::CameraController> CameraController;
  engine::Ref<::EnvironmentController> EnvironmentController;
  engine::Ref<::QualityController> QualityController;
  engine::Ref<engine::SceneObject> TownCamera;
  engine::Ref<engine::SceneObject> World, FXGroup, CharacterGroup, AnimalGroup, FishGroup, PlantGroup, BuildingGroup,
      InteriorGroup, WildGroup, OutdoorPropGroup, IndoorPropGroup;
  engine::Ref<engine::SceneObject> FieldSlot;  // where things of the map may stand

 private:
  void PlaceInWorld(engine::SceneObject* object, const std::string& name);
  // Puts it aside for the next town.
  static void Keep(engine::Ref<engine::SceneObject>& object);

  engine::Ref<engine::SceneObject> objectRoot_, runnerRoot_, movieRoot_;
  engine::Ref<engine::Camera> mainCamera_;
  engine::Ref<::Ground> cachedGround_;
  engine::Ref<::GroundDeco> cachedGroundDeco_;
  std::int64_t groundDecoAsyncOpID_ = 0;
};
