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

// The root objects of the town's scene, with a group for each kind of thing, and the ground of the map that is shown.
class CachedSceneObjects {
 public:
  // Attaches the object that runs a manager's routines to a root that stays when scenes change.
  void AttachRunner(engine::SceneObject* runner);
  // Attaches a movie to a root that stays when scenes change. The movie is destroyed when the town is left.
  void AttachMovie(engine::SceneObject* movie);

  engine::Camera* MainCamera();
  void SetMainCamera(engine::Camera* camera);
  // The ground of the map that is shown. Its surroundings may be loaded some frames later.
  ::Ground* GetGround() const { return cachedGround_.Get(); }
  ::GroundDeco* GetGroundDeco() const { return cachedGroundDeco_.Get(); }
  void SetGroundDecoInstance(engine::SceneObject* object, const std::string& name);

  // Call InitWorldScene() when the town's scene begins. RebuildWorldScene() and UnloadWorldScene() load and remove the
  // map.
  void InitWorldScene();
  // Prepares only the camera, the light and the quality. Scenes with a camera and a light of their own call this
  // instead of InitWorldScene().
  void InitWorldEnvironment(engine::Camera* camera, engine::Light* light);
  void RebuildWorldScene(std::int32_t mapType);
  void UnloadWorldScene();
  // Indoors, hides the town and shows the rooms; outdoors, the other way round.
  void SetIndoorMode(bool indoor);
  void SetCameraOutdoor(bool outdoor);
  void DisableCamera();

  engine::Ref<engine::SceneObject> Ground, GroundDeco;
  engine::Ref<::Train> Train;  // the train that arrived last
  engine::Ref<::CameraController> CameraController;
  engine::Ref<::EnvironmentController> EnvironmentController;
  engine::Ref<::QualityController> QualityController;
  engine::Ref<engine::SceneObject> TownCamera;
  engine::Ref<engine::SceneObject> World, FXGroup, CharacterGroup, AnimalGroup, FishGroup, PlantGroup, BuildingGroup,
      InteriorGroup, WildGroup, OutdoorPropGroup, IndoorPropGroup;
  engine::Ref<engine::SceneObject> FieldSlot;  // the places where things of the map may stand

 private:
  void PlaceInWorld(engine::SceneObject* object, const std::string& name);
  // Returns the object to the pool, so that the next town can use it.
  static void Keep(engine::Ref<engine::SceneObject>& object);

  engine::Ref<engine::SceneObject> objectRoot_, runnerRoot_, movieRoot_;
  engine::Ref<engine::Camera> mainCamera_;
  engine::Ref<::Ground> cachedGround_;
  engine::Ref<::GroundDeco> cachedGroundDeco_;
  std::int64_t groundDecoAsyncOpID_ = 0;
};
