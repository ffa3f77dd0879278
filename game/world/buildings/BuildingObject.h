#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>
#include <string>

class BuildingController;
class BuildingData;

// The scene object of a building, which is finished or a construction site.
class BuildingObject final : public ModelHolder {
 public:
  // With `loadSocket`, an additional object marks the places before the door and above the roof. It is available before
  // the model.
  void SetResourceInfo(int bundle, std::string name, bool loadSocket, bool scaffolding, bool async);
  void LoadSocketObject(int bundle, const std::string& name, bool scaffolding);

  // Update the building at `buildAt`, when its construction ends, and the shop at `expireAt`, when it gets new goods.
  void SetBuildingStatus(engine::DateTime buildAt, InstanceID buildingID);
  void SetShopStatus(engine::DateTime expireAt, InstanceID buildingID);
  static void UpdateCtrlStatus(InstanceID buildingID);

  // Shows the building's workers, now or as soon as the object is active.
  void SpawnLemurs();

  void OnEnable() override;
  void OnDisable() override { EndUnveiling(); }

  std::string constructResName;  // the scaffold that is replaced with the model in an animation; empty if there is none
  bool delayUnderconstruct = false;  // whether a warehouse was upgraded while the player was indoors
  bool isScaffolding = false;

 private:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override { EndUnveiling(); }

  std::shared_ptr<BuildingController> Controller() const;
  void RunFX(BuildingData& data, bool isLarge);
  engine::Routine Unveil(bool shrinks);
  void EndUnveiling();
  engine::Routine RunCrane(bool isLarge);

  engine::Ref<engine::SceneObject> constructObject_;
  bool isHideLemur_ = false;
};
