#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>
#include <string>

class BuildingController;
class BuildingData;

// A building as it stands in the town: finished, or as a site that waits for its time or for the player.
class BuildingObject final : public ModelHolder {
 public:
  // The socket object has the places before its door and over its roof, and is there before the model.
  void SetResourceInfo(int bundle, std::string name, bool loadSocket, bool scaffolding, bool async);
  void LoadSocketObject(int bundle, const std::string& name, bool scaffolding);

  // At that time the site is finished; the shop has other goods.
  void SetBuildingStatus(engine::DateTime buildAt, InstanceID buildingID);
  void SetShopStatus(engine::DateTime expireAt, InstanceID buildingID);
  static void UpdateCtrlStatus(InstanceID buildingID);

  // Now, or as soon as it is active.
  void SpawnLemurs();

  void OnEnable() override;
  void OnDisable() override { EndUnveiling(); }

  std::string constructResName;      // the scaffold out of which the model is to grow, if any
  bool delayUnderconstruct = false;  // a warehouse has been upgraded while nobody saw it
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
