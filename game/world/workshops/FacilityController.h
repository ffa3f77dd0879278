#pragma once

#include "game/world/construction/Workers.h"
#include "game/world/objects/HolderController.h"
#include "game/world/workshops/FacilityObject.h"

#include <memory>
#include <string>

class FacilityConstruction;
class FacilityData;

// Shows a facility in the town, such as a swing, a bench or a tea house. A facility takes time to build and materials
// to finish, and produces nothing.
class FacilityController final : public HolderController {
 public:
  explicit FacilityController(std::shared_ptr<FacilityData> data);

  void SetData(std::shared_ptr<FacilityData> data);
  engine::SceneObject* GetSceneObject() const override;
  // Call this when the state of the facility has changed.
  void ChangeFacilityObject();

  // Hires as many workers as the size of the facility needs, unless it has some. With `forceSpawn` they appear at once,
  // else together with the next model.
  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs.All(); }

  // Returns the name of the scaffold's model for this size.
  static std::string ResouceNameCheck(const Kivra::GrSize& areaSize);

  void OnLoad() override;
  void OnFree() override;
  void Remove() override;

  std::shared_ptr<FacilityData> Data;
  engine::Ref<FacilityObject> Object;
  engine::Ref<FacilityConstruction> Scaffold;  // set only while the scaffold is put up, before Object

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
  // Returns false if there is no such scaffold.
  bool PutUpScaffold(const std::string& name);

  Workers lemurs;
};
